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
  const auto param = Arg<std::shared_ptr<OpenParam>>(args, 0);
  shown_ = param ? *param : OpenParam{.okTxt = "", .cancelTxt = ""};
  EnableButtons(true);
  m_LBTip->SetText(shown_.tip);
  if (shown_.item) GameObjectExtends::RefreshItemIconUI(m_GOItem, shown_.item->itemDefId, shown_.item->count);
  if (shown_.cost) GameObjectExtends::RefreshItemIconUI(m_GOCost, shown_.cost->itemDefId, shown_.cost->count);
  m_LBBtnOk->SetText(shown_.okTxt);
  m_LBBtnCancel->SetText(shown_.cancelTxt);
}

void FlowerStandBuyItemUI::EnableButtons(bool value)
{
  m_BtnOkColor->SetIsEnabled(value && !shown_.isOkGray);
  WhyNot::Set(m_BtnOkColor->object(), shown_.isOkGray ? "Common_Level_Too_Low" : "");
  m_BtnCancelColor->SetIsEnabled(value);
}

void FlowerStandBuyItemUI::__OnBtnOkClicked(Object*)
{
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
  const auto callback = shown_.selectCallback;
  Close();
  if (callback) callback(isBought);
}

bool FlowerStandBuyItemUI::__BuyItem()
{
  if (!shown_.item || !shown_.cost) return false;
  const int id = shown_.item->itemDefId;
  const auto* row = ConfigManager::Find(&Module_item_storeConfig::itemDefId, id);
  if (!row) return false;
  if (UserDataManager::Instance()->UserLevel() < row->level) {
    Tell::Message("Common_Level_Too_Low");
    return false;
  }
  auto* const entities = EntityManager::Instance();
  if (!entities->Check(*shown_.cost)) {
    FeatureAnswers::OpenRecharge(shown_.cost->itemDefId, true);
    return false;
  }
  if (!entities->Check(*shown_.item)) return false;  // without room for it, the player must not pay
  const auto param =
      EntityParam().SpecifyPos(m_BtnOk ? GameObjectExtends::GetScreenPosition(m_BtnOk->object()) : Vec3());
  entities->Do(*shown_.cost, param);
  entities->Do(*shown_.item, param);
  if (ID::ItemSubType(id) == CommonItemID::GoodsGift_SubType) {
    std::make_shared<GoodsBuyGiftReq>(id)->Do();
  } else if (ID::ItemSubType(id) == CommonItemID::GoodsPackage_SubType) {
    std::make_shared<GoodsBuyWrapperReq>(id)->SetImmediate(true).Do();
  }
  return true;
}
