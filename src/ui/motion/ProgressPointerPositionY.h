#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Object.h"
#include "platform/tween/Curve.h"

// Moves a pointer along a bar when a value grows, and up and down with a curve. In the layout the pointer
// stands at the left end of the bar, and its parent in the middle.
class ProgressPointerPositionY : public Component {
  REFLECTED
 public:
  Curve cur;  // the pointer's height for a value from 0 to 1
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
