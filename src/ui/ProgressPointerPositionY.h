#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Object.h"
#include "platform/tween/Curve.h"

// Moves a pointer along a bar as a value grows, and up and down with a curve. The layout has it at the bar's
// left end, the bar's middle being its parent's.
class ProgressPointerPositionY : public Component {
  REFLECTED
 public:
  Curve cur;  // its height over the way, which goes from 0 to 1
  Ref<Object> pointer;

  void SetMinMax(int min, int max);
  void UpdateProgressByValue(int curValue);

 protected:
  void Awake() override;

 private:
  Vec3 mInitPosition;
  int xWidth = 0;
  int mMin = 0, mMax = 1;
};
