#include "items/goods/PayTap.h"

#include "core/grid/CommonItemID.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/messages/Tell.h"
#include "items/goods/EntityManager.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Clock.h"
#include "platform/widgets/Ui.h"

namespace {

// The button that was tapped once, and until when the second tap pays.
struct FirstTap {
  Ref<Object> button;
  int price = 0;
  double end = 0;
};
FirstTap firstTap;

// Without a price or with too few gems the tap takes nothing: the store opens instead.
bool TakesGems(int price)
{
  return price > 0 && UserDataManager::Instance()->GetCurrency(CommonItemID::Gem) >= price;
}

}  // namespace

bool PayTap::CanPay(const Ref<Object>& button, int gems)
{
  if (UserDataManager::Instance()->GetCurrency(CommonItemID::Gem) >= gems) return IsMeant(button, gems);
  FeatureAnswers::OpenRecharge(CommonItemID::Gem, true);
  return false;
}

bool PayTap::CanPay(const Ref<Object>& button, const EntityData& price)
{
  if (EntityManager::Instance()->Check(price)) return IsMeant(button, price);
  FeatureAnswers::OpenRecharge(price.itemDefId, true);
  return false;
}

bool PayTap::IsMeant(const Ref<Object>& button, int price)
{
  constexpr double patience = 4;
  if (!TakesGems(price)) return true;
  const bool isAgain = firstTap.button == button && price <= firstTap.price && Clock::realTime < firstTap.end;
  const bool isMeant = !Ui::IsDoubleTap() && (price <= atOnce || isAgain);
  firstTap = isMeant ? FirstTap() : FirstTap{button, price, Clock::realTime + patience};
  if (!isMeant) Tell::Message("order_hurry_again");
  if (isMeant && isAgain && GlobalBubble::I) GlobalBubble::I->HideMessage();  // it asked for this tap
  return isMeant;
}

bool PayTap::IsMeant(const Ref<Object>& button, const EntityData& price)
{
  return IsMeant(button, price.itemDefId == CommonItemID::Gem ? price.count : 0);
}

bool PayTap::IsAnswer(int price)
{
  if (!TakesGems(price) || !Ui::IsDoubleTap()) return true;
  Tell::Message("order_hurry_again");
  return false;
}
