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

// The last tap on a price that had an effect: it was paid, or the game has asked for another tap.
struct {
  Ref<Object> button;
  int price = 0, thing = 0;
  bool isAsking = false;
  double time = 0;
} last;

bool IsHigh(const EntityData& price, int owned)
{
  constexpr int much = 4;  // more than this part of the coins
  return price.count > (price.itemDefId == CommonItemID::Gem ? PayTap::atOnce : owned / much);
}

void AskAgain(int thing)
{
  if (thing > 0) return Tell::Message("order_buy_again", {ID::ItemName(thing)});
  Tell::Message("order_hurry_again");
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
  const bool isForGems = price.itemDefId == CommonItemID::Gem;
  if (!isForGems && price.itemDefId != CommonItemID::Token) return true;
  // Without a price or with too little money the tap takes nothing: the store opens instead.
  const int owned = UserDataManager::Instance()->GetCurrency(price.itemDefId);
  if (price.count <= 0 || owned < price.count) return true;
  const bool isHigh = IsHigh(price, owned);
  if (!isForGems && !isHigh && thing == 0) return true;

  constexpr double timeToAim = 1.2, slowDoubleClick = 0.7;
  const double since = Clock::realTime - last.time, seen = Ui::SeenFor(button);
  const bool isAgain = last.button == button && since < seen;  // if its window was closed, the price is new
  if (isAgain && since < slowDoubleClick) {
    WhyNot::Answer(button.get());                                               // it shakes
    if (since - Clock::delta < Ui::doubleTapTime) last.time = Clock::realTime;  // the player taps on and on
    return false;
  }
  const bool isNew = seen < timeToAim;
  const bool isAnswer = isAgain && IsAsking() && last.thing == thing && price.count <= last.price;
  const bool isMeant = isAnswer || (!isHigh && !isNew);
  last = {button, price.count, thing, !isMeant, Clock::realTime};
  if (!isMeant) AskAgain(thing);
  if (isAnswer && GlobalBubble::I) GlobalBubble::I->HideMessage();  // it asked for this tap
  return isMeant;
}

bool PayTap::IsAsking()
{
  constexpr double patience = 4;
  return last.isAsking && last.button && Clock::realTime - last.time < patience;
}
