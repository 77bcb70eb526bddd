#include "items/goods/PayTap.h"

#include "core/grid/CommonItemID.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/messages/Tell.h"
#include "engine/messages/WhyNot.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ID.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Clock.h"
#include "platform/widgets/Ui.h"

namespace {

// The button that was tapped once, and when.
struct FirstTap {
  Ref<Object> button;
  int price = 0, thing = 0;
  double time = 0;
  bool wasEarly = false;  // the player may have meant what was there before
};
FirstTap firstTap;

// The button that was paid last, when it was tapped last, and whether the player has tapped on since then.
struct Paid {
  Ref<Object> button;
  double time = 0;
  bool isTappingOn = false;
};
Paid paid;

// Without a price or with too few gems the tap takes nothing: the store opens instead.
bool TakesGems(int price)
{
  return price > 0 && UserDataManager::Instance()->GetCurrency(CommonItemID::Gem) >= price;
}

bool TakesMuchOfTheCoins(int price)
{
  constexpr int much = 4;  // more than this part of the coins
  const int owned = UserDataManager::Instance()->GetCurrency(CommonItemID::Token);
  return owned >= price && price > owned / much;
}

void AskAgain(int thing)
{
  if (thing > 0) return Tell::Message("order_buy_again", {ID::ItemName(thing)});
  Tell::Message("order_hurry_again");
}

// Whether a price has come so late that the tap may be meant for what was there before. Somebody who taps on
// and on, for example to collect goods, still means that.
bool IsEarly(const Ref<Object>& button)
{
  constexpr double timeToAim = 1.2, calm = 0.7;
  const bool isTappingOn =
      firstTap.button == button && firstTap.wasEarly && Clock::realTime - firstTap.time < calm;
  return isTappingOn || Ui::SeenFor(button) < timeToAim;
}

// `needsTwo`: the first tap only asks. A price that has just come does this too.
bool IsTapMeant(const Ref<Object>& button, int price, int thing, bool needsTwo)
{
  constexpr double calm = 0.7, slowDoubleClick = 0.7, pause = 1;
  const bool isEarly = IsEarly(button);
  needsTwo = needsTwo || isEarly;
  const double sincePaid = paid.button == button ? Clock::realTime - paid.time : pause;
  if (sincePaid < slowDoubleClick && !needsTwo && !paid.isTappingOn) {
    paid = {button, Clock::realTime, true};
    WhyNot::Answer(button.get());  // it shakes
    return false;
  }
  // If the window was closed after the first tap, the price is new again, and the next tap only asks.
  const double sinceFirst = Clock::realTime - firstTap.time;
  const bool isAgain = PayTap::IsAsking() && sinceFirst < Ui::SeenFor(button) &&
                       (!firstTap.wasEarly || sinceFirst >= calm) && firstTap.button == button &&
                       firstTap.thing == thing && price <= firstTap.price;
  const bool isMeant = !Ui::IsHasty() && (!needsTwo || isAgain);
  firstTap = isMeant ? FirstTap() : FirstTap{button, price, thing, Clock::realTime, isEarly};
  if (isMeant) paid = {button, Clock::realTime, sincePaid < pause};
  if (!isMeant) AskAgain(thing);
  if (isMeant && isAgain && GlobalBubble::I) GlobalBubble::I->HideMessage();  // it asked for this tap
  return isMeant;
}

}  // namespace

bool PayTap::CanPay(const Ref<Object>& button, int gems)
{
  if (UserDataManager::Instance()->GetCurrency(CommonItemID::Gem) >= gems) return IsMeant(button, gems);
  FeatureAnswers::OpenRecharge(CommonItemID::Gem, true);
  return false;
}

bool PayTap::CanPay(const Ref<Object>& button, const EntityData& price, int thing)
{
  if (EntityManager::Instance()->Check(price)) return IsMeant(button, price, thing);
  FeatureAnswers::OpenRecharge(price.itemDefId, true);
  return false;
}

bool PayTap::IsMeant(const Ref<Object>& button, int gems)
{
  return IsMeant(button, EntityBehaviourUtil::GemPrice(gems));
}

bool PayTap::IsMeant(const Ref<Object>& button, const EntityData& price, int thing)
{
  switch (price.itemDefId) {
    case CommonItemID::Gem:
      return !TakesGems(price.count) || IsTapMeant(button, price.count, thing, price.count > atOnce);
    case CommonItemID::Token:
      return (!TakesMuchOfTheCoins(price.count) && (thing == 0 || !IsEarly(button))) ||
             IsTapMeant(button, price.count, thing, true);
    default:
      return true;
  }
}

bool PayTap::IsAnswer(int price)
{
  if (!TakesGems(price) || !Ui::IsHasty()) return true;
  Tell::Message("order_hurry_again");
  return false;
}

bool PayTap::IsAsking()
{
  constexpr double patience = 4;
  return firstTap.button && Clock::realTime - firstTap.time < patience;
}
