/*
 * Sends things from one place to their counters in turn, as long as the component is enabled. Send
 * picks the kind of flight by the thing's main type, and each flight calls Land on arrival, which
 * raises the number and bumps the icon.
 */
#include "gallery/SampleFlights.h"

#include "core/grid/CommonItemID.h"
#include "items/goods/ID.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/tween/ValueTween.h"
#include "platform/widgets/Label.h"
#include "ui/motion/EFX.h"
#include "ui/tips/GameObjectExtends.h"
#include "ui/tips/UIAnimationHelper.h"

REFLECT(SampleFlights, Component, things, counters, from)

void SampleFlights::OnDisable()
{
  // Flights still under way would call back into this component.
  UIAnimationHelper::Instance()->ClearAll(true);
}

Routine SampleFlights::Send()
{
  co_await Frame();
  for (size_t i = 0; from && !things.empty(); i++) {
    // With three things, the fourth flight takes the first thing again, with a count of 8. Each
    // thing needs a counter at the same index, or at() throws.
    Send(things[i % things.size()], 5 + static_cast<int>(i), counters.at(i % things.size()));
    co_await Seconds(0.15f);
  }
}

void SampleFlights::Send(int thing, int count, const Ref<Object>& counter)
{
  auto* const flights = UIAnimationHelper::Instance();
  const Vec2 begin = GameObjectExtends::GetScreenPosition(from).xy();
  const Vec2 end = GameObjectExtends::GetScreenPosition(counter->Find("Icon")).xy();
  const UIAnimationHelper::Landed land = {this, [this, counter](int, int landed) { Land(counter, landed); }};
  const int kind = ID::ItemMainType(thing);
  // Debris is tested first, so it goes its own way on whichever side of the flower limit its type
  // lies. It always flies as a single piece.
  if (kind == CommonItemID::Debris_MainType) return flights->MoveDebris(thing, 1, begin, end, land);
  if (kind >= CommonItemID::Flower_MainType) return flights->MoveItem(thing, count, begin, end, land);
  flights->MoveCurrency(
      thing, count, begin, end, land, true,
      {this, [](Object* icon) { EFX::Instance()->Attach(Ref<Object>(icon), FX::EF_jingyanhuoqu); }});
}

void SampleFlights::Land(const Ref<Object>& counter, int count)
{
  const auto label = counter->Find("Count")->Get<Label>();
  // A text of 12 and a landing of 5 give 17. A text that isn't a number counts as 0.
  label->SetText(std::to_string(Text::ToNumber<int>(label->text()).value_or(0) + count));
  if (const auto bump = counter->Find("Icon")->Get<ValueTween>()) {
    // Rewinds first, so that a bump still running starts again with each landing.
    bump->ResetToBeginning();
    bump->PlayForward();
  }
}
