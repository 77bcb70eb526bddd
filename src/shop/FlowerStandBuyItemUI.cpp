/*
 * Runs the window that confirms a purchase. Open passes an OpenParam along, OnOpen copies it into
 * members, and the ok button lets __BuyItem check level, money and room before anything changes
 * hands. The goods are booked here at once and the server is told afterwards. A purchase that
 * fails leaves the window open and the caller without an answer, while success and cancel both end
 * in Answer.
 */
#include "shop/FlowerStandBuyItemUI.h"

#include "config/ConfigManager.h"
#include "config/data/items.h"
#include "core/grid/CommonItemID.h"
#include "engine/messages/Tell.h"
#include "engine/messages/WhyNot.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ID.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"
#include "shop/GoodsRequests.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(FlowerStandBuyItemUI, UIBasePanel, m_LBTip, m_LBBtnOk, m_LBBtnCancel, m_GOItem, m_GOCost, m_BtnOk,
        m_BtnCancel, m_BtnOkColor, m_BtnCancelColor)

using KelEngine::UI::UIModule;

void FlowerStandBuyItemUI::Open(const std::shared_ptr<OpenParam>& param)
{
  UIModule::Instance()
      ->GetWindow(WindowName::FlowerStandBuyItemUI)
      ->SetPanelMode(PanelMode::Cover, true, true)
      ->Open({param});
}

void FlowerStandBuyItemUI::InitPanel()
{
  UIBasePanel::InitPanel();
  m_BtnOk->onClick.AddOnce({this, &FlowerStandBuyItemUI::__OnBtnOkClicked});
  m_BtnCancel->onClick.AddOnce({this, &FlowerStandBuyItemUI::__OnBtnCancelClicked});
}

void FlowerStandBuyItemUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  Ui::ShowsNew(*m_BtnOk->object());
  const auto given = Arg<std::shared_ptr<OpenParam>>(args, 0);
  // Opened without a parameter, the window has empty texts and neither item nor cost, so that
  // __BuyItem refuses.
  const OpenParam param = given ? *given : OpenParam{.okTxt = "", .cancelTxt = ""};
  m_StrTip = param.tip;
  m_Item = param.item;
  m_Cost = param.cost;
  m_IsOkGray = param.isOkGray;
  m_StrOkTxt = param.okTxt;
  m_StrCancelTxt = param.cancelTxt;
  m_SelectCallback = param.selectCallback;
  // Reads m_IsOkGray, so it has to come after the copying above.
  EnableButtons(true);
  m_LBTip->SetText(m_StrTip);
  if (m_Item) GameObjectExtends::RefreshItemIconUI(m_GOItem, m_Item->itemDefId, m_Item->count);
  if (m_Cost) GameObjectExtends::RefreshItemIconUI(m_GOCost, m_Cost->itemDefId, m_Cost->count);
  m_LBBtnOk->SetText(m_StrOkTxt);
  m_LBBtnCancel->SetText(m_StrCancelTxt);
}

void FlowerStandBuyItemUI::EnableButtons(bool value)
{
  m_BtnOkColor->SetIsEnabled(value && !m_IsOkGray);
  WhyNot::Set(m_BtnOkColor->object(), m_IsOkGray ? "Common_Level_Too_Low" : "");
  m_BtnCancelColor->SetIsEnabled(value);
}

void FlowerStandBuyItemUI::__OnBtnOkClicked(Object*)
{
  // Both buttons rest while the purchase runs, so that a second tap cannot pay twice. They are
  // enabled again before the answer, as the window stays open after a failure.
  EnableButtons(false);
  const bool isBought = __BuyItem();
  EnableButtons(true);
  if (isBought) Answer(true);
}

void FlowerStandBuyItemUI::__OnBtnCancelClicked(Object*)
{
  Answer(false);
}

void FlowerStandBuyItemUI::Answer(bool isBought)
{
  // Copied before closing, so that the answer does not depend on what Close leaves of the members.
  // The caller is called last and may open another window.
  const auto callback = m_SelectCallback;
  Close();
  if (callback) callback(isBought);
}

bool FlowerStandBuyItemUI::__BuyItem()
{
  if (!m_Item || !m_Cost) return false;
  const int id = m_Item->itemDefId;
  // Only what has a row in the store can be bought. The same row holds the level, which is tested
  // here again and not left to the grey button.
  const auto* row = ConfigManager::Find(&Module_item_storeConfig::itemDefId, id);
  if (!row) return false;
  if (UserDataManager::Instance()->UserLevel() < row->level) {
    Tell::Message("Common_Level_Too_Low");
    return false;
  }
  auto* const entities = EntityManager::Instance();
  // A player who is short of money is led to the recharge for that very currency, and nothing has
  // been taken yet.
  if (!entities->Check(*m_Cost)) {
    FeatureAnswers::OpenRecharge(m_Cost->itemDefId, true);
    return false;
  }
  if (!entities->Check(*m_Item)) return false;  // without room for it, the player must not pay
  const auto param =
      EntityParam().SpecifyPos(m_BtnOk ? GameObjectExtends::GetScreenPosition(m_BtnOk->object()) : Vec3());
  // Both checks are done by now, so price and goods change together. Gifts and wrappings have
  // requests of their own, and for other subtypes none is sent from here.
  entities->Do(*m_Cost, param);
  entities->Do(*m_Item, param);
  if (ID::ItemSubType(id) == CommonItemID::GoodsGift_SubType) {
    std::make_shared<GoodsBuyGiftReq>(id)->Do();
  } else if (ID::ItemSubType(id) == CommonItemID::GoodsPackage_SubType) {
    std::make_shared<GoodsBuyWrapperReq>(id)->SetImmediate(true).Do();
  }
  return true;
}
