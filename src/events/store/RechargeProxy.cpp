/*
 * Builds the product lists from the config tables and finishes purchases of both kinds. A payment
 * for real money arrives as a product id, and a purchase with gems arrives from the answer to
 * BuyTokenRequest. Both end in the NotifyGameContent that takes a RechargeInfoPtr, which gives the
 * things, opens the result window and then calls RechargeCallback.
 */
#include "events/store/RechargeProxy.h"

#include <algorithm>

#include "accounts/DIDAZIziz.h"
#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "core/time/TownStay.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "events/presents/ActivityProxy.h"
#include "events/store/BuyTokenRequest.h"
#include "items/goods/EntityManager.h"
#include "items/town/FeatureAnswers.h"
#include "platform/base/Log.h"

using Product = RechargeInfo::RechargeType;

REGISTER FeatureAnswers::Answer(DIDAZIziz::NotifyGameContent, [](const std::string& productId, bool isSuccess,
                                                                 int errorCode, const std::string& errorMsg) {
  RechargeProxy::Instance()->NotifyGameContent(productId, isSuccess, errorCode, errorMsg);
});

// The result closes the store. If the store lies over another window, that one stays open: the player wants
// to pay there. While pop-ups are shown, the result is the next of them, so that the others wait until the
// player has seen it.
static void ShowResult(const Args& args)
{
  auto* const windows = KelEngine::UI::UIModule::Instance();
  auto* const popups = PopupProxy::Instance();
  const std::string shown = popups->CurrentPanelName();
  if (popups->IsPopupStart && windows->IsOpen(shown) && shown != WindowName::RechargeResultPanel) {
    popups->AddPopUpPanel(WindowName::RechargeResultPanel, popups->CurrentPanelPriority(), args);
    // The store is closed if it is itself the current pop-up. Another pop-up stays open, and the
    // result waits behind it with the same priority.
    if (shown == WindowName::RechargePanel) windows->CloseWindow(shown);
    return;
  }
  const auto result = windows->GetWindow(WindowName::RechargeResultPanel);
  const auto store = windows->GetLoadState(WindowName::RechargePanel);
  // A store in another mode isn't closed here, and the result then opens in its own default mode.
  if (windows->IsOpen(WindowName::RechargePanel) && store->PanelParams->openMode == PanelMode::Cover) {
    windows->CloseWindow(WindowName::RechargePanel);
    result->SetPanelMode(PanelMode::Cover);
  }
  result->Open(args);
}

RechargeProxy::RechargeProxy()
{
  for (const Product type : {Product::Diamond, Product::Gold}) GetInfosByType(type);
}

const RechargeProxy::List& RechargeProxy::GetInfosByType(Product type)
{
  List& infos = type == Product::Diamond ? gemInfos : goldInfos;
  // The member list is rebuilt in place, so a reference from an earlier call shows the new
  // products, and iterators into it become invalid. Cards that hold a RechargeInfoPtr keep their
  // old object alive.
  infos.clear();
  if (type == Product::Diamond) {
    for (const auto* row : ConfigManager::FindAll<Vd_game_payConfig>()) {
      // Rows of the pay table must also match the type, while the gold table is filtered by
      // display alone.
      if (row->display && row->type == static_cast<int>(type))
        infos.push_back(std::make_shared<RechargeInfo>(row));
    }
  } else {
    for (const auto* row : ConfigManager::FindAll<Vd_game_goldConfig>()) {
      if (row->display) infos.push_back(std::make_shared<RechargeInfo>(row));
    }
  }
  // Stable, so products with the same Order stay in table order: rows A, B, C with the orders 2,
  // 1, 2 become B, A, C.
  std::ranges::stable_sort(infos, {}, [](const auto& info) { return info->Order; });
  return infos;
}

void RechargeProxy::NotifyGameContent(const std::string& productId, bool isSuccess, int errorCode,
                                      const std::string& errorMsg)
{
  const auto* row = ConfigManager::Find(&Vd_game_payConfig::productId, productId);
  // Without a row there is no product to give and RechargeCallback isn't called. The result window
  // gets a null product and shows no things for it.
  if (row) return NotifyGameContent(std::make_shared<RechargeInfo>(row), isSuccess, errorCode, errorMsg);
  Log::Write(Log::Level::Error, "nobody knows the product " + productId);
  ShowResult({RechargeInfoPtr(), isSuccess, errorCode, errorMsg});
}

void RechargeProxy::NotifyGameContent(const RechargeInfoPtr& info, bool isSuccess, int errorCode,
                                      const std::string& errorMsg)
{
  // The things are given before the result window opens and before the listeners of
  // RechargeCallback run, so both find the purchase already booked. On failure `info` is used just
  // for showing and for the callback.
  if (isSuccess) Give(*info);
  ShowResult({info, isSuccess, errorCode, errorMsg});
  RechargeCallback(info, isSuccess);
}

void RechargeProxy::Give(const RechargeInfo& info)
{
  EntityManager::Instance()->Do(info.RewardEDatas, EntityParam().AddAnyWay().WithoutAnim());
  ActivityProxy* const thanks = ActivityProxy::Same(mode);
  // Coins are bought with gems, so their price isn't money and doesn't count towards the recharge
  // events. For other products a price of 5 raises a total of 10 to 15 in each running record.
  if (info.Type != Product::Gold) {
    for (const auto& record : thanks->EnumerateRechargeReward()) record->extra->totalPrice += info.price;
  }
  // This comes after the totals have changed, as a higher total can make another step claimable.
  for (const auto& entry : thanks->Activies()) {
    if (entry->Type == ActivityType::RechargeRewards) thanks->UpdateHint(*entry);
  }
}

void RechargeProxy::BuyCoins(const RechargeInfoPtr& info, const Delegate<void()>& ended)
{
  // The gems are taken when the server has agreed, not when the request is sent. The lambda copies
  // `info`, so the product lives until the answer comes, even if the lists are rebuilt meanwhile.
  const auto bought = [=, this](const Value&) {
    EntityManager::Instance()->ChangeDiamond(-static_cast<int>(info->price), EntityParam().WithoutAnim());
    NotifyGameContent(info, true, 0, "");
  };
  const auto refused = [=, this](int, const std::string&) {
    NotifyGameContent(info, false, -1, TextOf("common_hint_txt3"));
  };
  // `ended` is handed to the request and not called in this method. The store view relies on it to
  // accept taps again.
  std::make_shared<BuyTokenRequest>(info->Id)->Finally(ended).Do({TownStay::Now(), bought},
                                                                 {TownStay::Now(), refused});
}
