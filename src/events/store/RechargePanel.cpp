/*
 * Chooses between the store's coin and gem views and opens the window at once, after a question,
 * or through the queue of popups. The first Open turns a missing currency into a Type, and the
 * second passes that Type to the window as its argument. OnOpen reads it, and SwitchView shows the
 * right view and title. From then on GetCurrentView tells which view a refresh goes to.
 */
#include "events/store/RechargePanel.h"

#include "config/TextOf.h"
#include "core/grid/CommonItemID.h"
#include "engine/messages/DialogParam.h"
#include "engine/messages/Tell.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Panel.h"
#include "ui/parts/Utility.h"

REFLECT(RechargePanel, UIBasePanel, rechargeGoldView, rechargeGemView, Title,
        (RefreshBuyCurrencyCallBack, &RechargePanel::RefreshBuyCurrencyCallBack))

REGISTER FeatureAnswers::Answer(FeatureAnswers::OpenRecharge, [](int currencyDefId, bool showTip) {
  RechargePanel::Open(currencyDefId, showTip);
});

void RechargePanel::Open(int currencyDefId, bool showTip)
{
  // Scripts pass a `Type` as a plain number, so it can also come here.
  if (currencyDefId == static_cast<int>(Type::Gold)) return Open(Type::Gold, showTip);
  switch (static_cast<ItemType>(currencyDefId)) {
    // These two currencies don't lead to the store; the player only gets a message that there
    // isn't enough.
    case ItemType::CollectionCoin:
    case ItemType::CocMoney:
      return Tell::MessageAt({}, Utility::GetCurrentNotEnoughText(currencyDefId));
    case ItemType::Token:
      return Open(Type::Gold, showTip);
    default:
      return Open(Type::Diamond, showTip);
  }
}

void RechargePanel::Open(Type rechargeType, bool showTip)
{
  // When something costs too much, the store lies over that window. The player is back there after paying.
  const PanelMode mode = showTip ? PanelMode::Cover : PanelMode::PopUp;
  // This can run much later, when the player confirms, so it holds copies of the type and the
  // mode. Whether popups are running is also asked only then.
  const auto open = [rechargeType, mode] {
    auto* const popups = PopupProxy::Instance();
    if (popups->IsPopupStart) {
      // The store joins the running popups with the priority of the current one. The mode isn't
      // used on this way.
      popups->AddPopUpPanel(WindowName::RechargePanel, popups->CurrentPanelPriority(), {rechargeType});
    } else {
      const auto store = KelEngine::UI::UIModule::Instance()->GetWindow(WindowName::RechargePanel);
      store->SetPanelMode(mode)->Open({rechargeType});
    }
  };
  if (!showTip) return open();
  DialogParam question;
  question.msg = TextOf(rechargeType == Type::Gold ? "common_hint_txt2" : "common_hint_txt3");
  question.hasConfirmBtn = true;
  question.replaceConfirmTxtKey = "common_button_gopay";
  question.onConfirm = open;
  Tell::Dialog(question);
}

void RechargePanel::InitPanel()
{
  UIBasePanel::InitPanel();
  for (const auto& view : {rechargeGoldView, rechargeGemView}) view->parentPanel = this;
}

void RechargePanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  // Both views forget the index from the last opening, before SwitchView refreshes one of them.
  for (const auto& view : {rechargeGoldView, rechargeGemView}) view->curBuyIndex = -1;
  // Without an argument the coins are shown.
  SwitchView(Arg<Type>(args, 0, Type::Gold));
  IsOpen = true;
}

void RechargePanel::OnCalcDepth(int baseDepth)
{
  for (const auto& view : {rechargeGoldView, rechargeGemView}) {
    // The hidden view gets its depth too, so SwitchView needn't set it. A view without a Panel is
    // skipped.
    if (const auto panel = view->object()->Get<Panel>()) panel->depth = baseDepth + 1;
  }
}

void RechargePanel::onClose()
{
  UIBasePanel::onClose();
  IsOpen = false;
}

void RechargePanel::SwitchView(Type type)
{
  // The type must be set before the refresh below, because GetCurrentView reads it. RechargeProxy
  // gets the same value, so the two must change together.
  CurrentViewType = RechargeProxy::productType = type;
  rechargeGoldView->object()->SetActive(type == Type::Gold);
  rechargeGemView->object()->SetActive(type == Type::Diamond);
  Title->SetText(TextOf(type == Type::Diamond ? "recharge_gems" : "recharge_coins"));
  GetCurrentView()->RefreshAllItems();
}

Ref<RechargePanelView> RechargePanel::GetCurrentView() const
{
  return CurrentViewType == Type::Diamond ? rechargeGemView : rechargeGoldView;
}

void RechargePanel::RefreshBuyCurrencyCallBack(const Args&)
{
  // Only the current view is refreshed. The other one gets its turn when SwitchView shows it.
  GetCurrentView()->RefreshAllItems();
}
