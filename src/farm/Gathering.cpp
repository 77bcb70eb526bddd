/*
 * Replaces a harvested plant's pictures with one icon that rises and doubles in size, then removes
 * it. Gathering only starts the coroutine and returns at once. Both ways through the coroutine end
 * in the callback, also when there is no plant object to animate.
 */
#include <algorithm>

#include "items/goods/ID.h"
#include "map/things/ThingOnMap.h"
#include "platform/base/Text.h"
#include "platform/tween/ValueTween.h"
#include "render/tk2dMixedSprite.h"
#include "ui/tips/UIAnimationHelper.h"

// The animation of a harvested flower that leaves its bed.

void UIAnimationHelper::Gathering(const std::shared_ptr<ThingOnMap>& thing,
                                  const std::shared_ptr<BuildingInfo>& field,
                                  const Delegate<void()>& callback, bool autoDelete)
{
  Play(GathingCoroutine(thing, field, callback, autoDelete));
}

// The parameters are taken by value because the coroutine goes on after its caller has returned.
Routine UIAnimationHelper::GathingCoroutine(std::shared_ptr<ThingOnMap> thing, std::shared_ptr<BuildingInfo>,
                                            Delegate<void()> callback, bool autoDelete)
{
  constexpr float duration = 0.5f;
  if (!thing || !thing->Trans) {
    callback();
    co_return;
  }
  const Ref<Object> plant = thing->Trans;
  // Hide the plant's pictures. A new icon jumps up instead.
  std::string flower;
  for (const auto& stage : plant->GetInChildren<tk2dMixedSprite>(false)) {
    if (flower.empty()) flower = stage->CurrentSprite();
    stage->object()->SetActive(false);
  }
  // Skips the first character and reads the next eight as the id: "x12345678_2" gives 12345678. A
  // name of eight characters or fewer, or one without a number there, gives 0.
  const int id = flower.size() > 8 ? Text::ToNumber<int>(flower.substr(1, 8)).value_or(0) : 0;
  const Ref<Object> jumper = AddIcon(prefabtk2dItem(), plant);
  if (jumper) {
    if (const auto sprite = jumper->Get<tk2dMixedSprite>()) sprite->SetSprite(ID::AnimName(id, 3));
    jumper->localPosition = {0, 1, 0};
    ValueTween::Begin(*jumper, ValueTween::Kind::Position, duration, {0, 2, 0, 0});
    const Ref<Tween> growing = ValueTween::Begin(*jumper, ValueTween::Kind::Scale, duration, {2, 2, 1, 0});
    co_await WaitForTweenEnd(growing);
    // The icon may have been destroyed during the wait, so it is checked again, as is the plant
    // below.
    if (jumper) {
      std::erase(m_ListGOAll, jumper);
      jumper->Destroy();
    }
  }
  if (autoDelete && plant) plant->Destroy();
  callback();
}
