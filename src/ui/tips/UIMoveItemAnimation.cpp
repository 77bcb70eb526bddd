/*
 * Move starts a routine on this component, which clones the item prefab under this object, lets
 * the clone glide to the goal and then reports the landing.
 */
#include "ui/tips/UIMoveItemAnimation.h"

#include "platform/base/Reflection.h"
#include "platform/tween/ValueTween.h"
#include "platform/widgets/Ui.h"
#include "ui/motion/UIAnimationCurve.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(UIMoveItemAnimation, Component)

void UIMoveItemAnimation::Move(int itemDefId, int itemCount, Vec2 beginScreenPos, Vec2 endScreenPos,
                               const Landed& callback, const Ref<UIAnimationCurve>& curve, bool autoDelete)
{
  StartRoutine(__Move(itemDefId, itemCount, beginScreenPos, endScreenPos, callback, curve, autoDelete));
}

// The callback is a copy, as the routine lives longer than the call of Move and its arguments.
Routine UIMoveItemAnimation::__Move(int itemDefId, int itemCount, Vec2 begin, Vec2 end, Landed callback,
                                    Ref<UIAnimationCurve>, bool autoDelete)
{
  constexpr float duration = 1.5f;
  const Ref<Object> prefab = UIAnimationHelper::Instance()->prefabUIItem();
  const Ref<Object> icon = prefab ? prefab->Clone(object()) : Ref<Object>();
  if (icon) {
    icon->SetActive(true);
    GameObjectExtends::RefreshItemIconUI(icon, itemDefId, itemCount, -1, "+{0}");
    icon->localPosition = Ui::ScreenToLocal(begin, *object());
    const Vec3 goal = Ui::ScreenToLocal(end, *object());
    const Ref<Tween> way =
        ValueTween::Begin(*icon, ValueTween::Kind::Position, duration, {goal.x, goal.y, goal.z, 0});
    co_await UIAnimationHelper::WaitForTweenEnd(way);
    // The icon may be gone after the wait, so it is tested again.
    if (icon && autoDelete) icon->Destroy();
  }
  // Without an icon there is no flight and no wait, but the callback still runs.
  if (callback) callback(itemDefId, itemCount);
}
