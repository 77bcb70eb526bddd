#pragma once

#include "platform/scene/Component.h"
#include "platform/tween/ValueTween.h"

// On the picture of a bouquet that flies into its slot. The picture is destroyed there.
class CloneFlowerFlyingAni : public Component {
  REFLECTED
 public:
  Ref<ValueTween> tweenPos, tweenSca;

  void Fly(Vec3 start, Vec3 end);
};
