#pragma once

#include "ui/UIAnimationHelper.h"

// Moves the icon of an item straight from one point of the screen to another, as a child of its own object.
// Unlike the flights of `UIAnimationHelper` it goes with its window, and nobody hears of its end then.
class UIMoveItemAnimation : public Component {
  REFLECTED
 public:
  using Landed = UIAnimationHelper::Landed;

  // The curve changes nothing. Without `autoDelete` the icon stays where it has arrived.
  void Move(int itemDefId, int itemCount, Vec2 beginScreenPos, Vec2 endScreenPos, const Landed& callback = {},
            const Ref<UIAnimationCurve>& curve = {}, bool autoDelete = true);

 private:
  Routine __Move(int itemDefId, int itemCount, Vec2 begin, Vec2 end, Landed callback, bool autoDelete);
};
