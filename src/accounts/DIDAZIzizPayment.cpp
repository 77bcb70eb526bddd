// Purchases for real money.

#include "accounts/DIDAZIziz.h"
#include "core/time/Defer.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIManager.h"
#include "sdk/KitScreen.h"
#include "sdk/QbSDK.h"
#include "sdk/ZEVediziZizare.h"

namespace {

constexpr float patience = 120;  // seconds

}  // namespace

bool DIDAZIziz::Pay_Buy(const std::string& productId)
{
  if (!CheckSDK()) return false;
  payProductId = productId;
  purchase_++;
  ShowLoading();
  Pay(productId, isGooglePlay ? QbPayType::GooglePay : QbPayType::ApplePay);
  WaitForPayment(patience);
  return true;
}

void DIDAZIziz::Pay(const std::string& productId, QbPayType payType)
{
  QbSDK::pay(productId, payType);
}

// The kit may never answer, and the waiting sign blocks the game. So stop waiting after some time. If the
// player has paid, the next `CheckOrder` finds the order. Nothing is late while the player is still being
// asked.
void DIDAZIziz::WaitForPayment(float seconds)
{
  Defer::Seconds(seconds, [this, mine = purchase_] {
    if (!IsPaying() || mine != purchase_) return;
    const auto rest = static_cast<float>(patience - KitScreen::SecondsSinceAnswer());
    if (rest > 0) return WaitForPayment(rest);
    StopWaitingForPayment();
    Tell::Dialog("recharge_late");
  });
}

void DIDAZIziz::StopWaitingForPayment()
{
  if (!IsPaying()) return;
  payProductId.clear();
  needCheckOrder = true;
  HideLoading();
}

void DIDAZIziz::PayHandler(const std::string& text)
{
  constexpr int isCancelled = 605, hasNoOpenOrder = 834;
  const std::string bought = std::exchange(payProductId, "");
  HideLoading();
  auto ack = GetSdkAck<SDKPayAck>(text, true);
  if (ack.game_product_id.empty()) ack.game_product_id = bought;
  if (ack.code == 0) return TakePaid(ack);
  if (ack.code == isCancelled) return;
  needCheckOrder = ack.code != hasNoOpenOrder;
  if (!needCheckOrder || bought.empty()) return;
  NotifyGameContent(ack.game_product_id, false, ack.code, ack.msg);
}

// Gives the player what was paid for, also for an order that is found later. The kit may tell an order twice,
// but the player gets the things only once. Without an id, each answer is an order of its own.
void DIDAZIziz::TakePaid(const SDKPayAck& ack)
{
  PayData* const known = ack.qb_order_id.empty() ? nullptr : PayDataDict.Get(ack.qb_order_id);
  if (known) return known->CopyFormPayAck(ack);
  PayDataDict[ack.qb_order_id] = PayData(ack);
  ZEVediziZizare::LogPurchase(ack.currency, ack.amount, ack.game_product_id);
  Tell::EndDialog("recharge_late");
  NotifyGameContent(ack.game_product_id, true, 0, "");
}

// Not during a payment, as each answer of the kit ends it.
void DIDAZIziz::CheckOrder()
{
  if (isInited && needCheckOrder && !IsPaying()) QbSDK::checkOrder();
}

// Shows the waiting sign above all windows, so that the player can't touch them. It has no tip, because the
// payment's own question may stand above it.
void DIDAZIziz::ShowLoading()
{
  Kel::UIManager::Instance()->LoadingMum(true, false);
  Kel::UIManager::Instance()->CoverWindows(true);
  Instance()->isCovered_ = true;
}

void DIDAZIziz::HideLoading()
{
  if (!std::exchange(Instance()->isCovered_, false)) return;
  Kel::UIManager::Instance()->CoverWindows(false);
  Kel::UIManager::Instance()->CloseMum();
}
