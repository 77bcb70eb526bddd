#pragma once

#include "ui/tips/UIAnimationHelper.h"

// Moves the icon of an item in a straight line between two points of the screen. The icon is a child of this
// object. If the window closes, the icon is destroyed and the callback isn't called. This is different from
// `UIAnimationHelper`.
class UIMoveItemAnimation : public Component {
  REFLECTED
 public:
  using Landed = UIAnimationHelper::Landed;

  // The curve isn't used. Without `autoDelete` the icon stays at the end.
  void Move(int itemDefId, int itemCount, Vec2 beginScreenPos, Vec2 endScreenPos, const Landed& callback = {},
            const Ref<UIAnimationCurve>& curve = {}, bool autoDelete = true);

 private:
  Routine __Move(int itemDefId, int itemCount, Vec2 begin, Vec2 end, Landed callback,
                 Ref<UIAnimationCurve> curve, bool autoDelete);
};
