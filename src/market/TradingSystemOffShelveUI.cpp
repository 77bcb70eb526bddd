/*
 * Takes goods off a shelf for gems once the player agrees. OnOpen copies the caller's OpenParam
 * into the fields and draws the goods, their price and the cost. TakeOff checks the goods and the
 * gems, then sends one request with its own copy of these values, and OnTakenOff or OnFailed
 * reports the result to the caller. While m_IsSending is set, the close button does nothing and no
 * second request goes out.
 */
#include "market/TradingSystemOffShelveUI.h"

#include "config/TextOf.h"
#include "core/grid/CommonItemID.h"
#include "core/news/Messenger.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/EntityManager.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/UserDataManager.h"
#include "market/TradingSystemEvent.h"
#include "market/TradingSystemRequests.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(TradingSystemOffShelveUI, UIBasePanel, m_BtnClose, m_BtnOffShelve, m_GOItemRoot, m_GOPriceRoot,
        m_LBCost, m_LBOffShelve)

using KelEngine::UI::UIModule;

namespace {

constexpr int wasSold = 20466;

void CloseThis()
{
  UIModule::Instance()->CloseWindow(WindowName::TradingSystemOffShelveUI);
}

}  // namespace

void TradingSystemOffShelveUI::InitPanel()
{
  UIBasePanel::InitPanel();
  m_BtnClose->onClick.AddOnce({this, &TradingSystemOffShelveUI::OnCloseClicked});
  m_BtnOffShelve->onClick.AddOnce({this, &TradingSystemOffShelveUI::TakeOff});
}

void TradingSystemOffShelveUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  Ui::ShowsNew(*m_BtnOffShelve->object());
  const auto param = Arg<std::shared_ptr<OpenParam>>(args, 0);
  // Without a parameter the values of the last opening stay and are drawn again.
  if (param) {
    m_SlotNum = param->slotNum;
    m_ItemInfo = param->itemInfo;
    m_PriceInfo = param->priceInfo;
    m_CostCount = param->costCount;
    m_SendCallback = param->sendCallback;
    m_Callback = param->callback;
    m_CloseCallback = param->closeCallback;
  }
  const auto& [item, price] = std::tie(m_ItemInfo, m_PriceInfo);
  GameObjectExtends::RefreshItemIconUI(m_GOItemRoot, item.itemDefId, item.count, -1, "", false, true);
  GameObjectExtends::RefreshItemIconUI(m_GOPriceRoot, price.itemDefId, price.count, -1, "", false, true);
  m_LBCost->SetText(std::to_string(m_CostCount));
  m_LBOffShelve->SetText(TextOf("market_button_2"));
}

void TradingSystemOffShelveUI::OnCloseClicked(Object*)
{
  // The result of a running request is still open, so the caller must not be told yet that the
  // window was closed.
  if (m_IsSending) return;
  m_CloseCallback();
  CloseThis();
}

void TradingSystemOffShelveUI::TakeOff(Object*)
{
  const EntityData goods(EntityBehaviourType::Gain, m_ItemInfo.itemDefId, m_ItemInfo.count);
  if (!EntityManager::Instance()->Check(goods)) return;
  if (!UserDataManager::Instance()->CheckEnoughCurrency(CommonItemID::Gem, m_CostCount))
    return FeatureAnswers::OpenRecharge(CommonItemID::Gem, true);
  // Sets the flag and returns its old value, so a second tap stops here. It comes after both
  // checks: if one of them returned with the flag already set, no request would ever clear it.
  if (std::exchange(m_IsSending, true)) return;
  // The window may be opened for another shelf before the server answers.
  const OpenParam param{m_SlotNum,      m_ItemInfo, m_PriceInfo,    m_CostCount,
                        m_SendCallback, m_Callback, m_CloseCallback};
  param.sendCallback();
  std::make_shared<TransactionDownColumnReq>(param.slotNum)
      ->Finally({this, [this] { m_IsSending = false; }})
      .DoWithFailHandle({this,
                         [=, this](bool isDone) {
                           // An answer without success leaves the window open, and the caller
                           // learns that the goods are still on the shelf.
                           if (isDone) return OnTakenOff(param);
                           param.callback(false);
                         }},
                        {this, [=, this](FailResponse& response) { OnFailed(param, response); }});
}

// Repeats on the player's side what the server has done: the gems are paid and the goods come
// back. AddAnyWay is used because the shelf is already empty by now, so the goods have to go
// somewhere.
void TradingSystemOffShelveUI::OnTakenOff(const OpenParam& param)
{
  UserDataManager::Instance()->AddCurrency(CommonItemID::Gem, -param.costCount, true);
  EntityManager::Instance()->Do({EntityBehaviourType::Gain, param.itemInfo.itemDefId, param.itemInfo.count},
                                EntityParam().AddAnyWay().WithoutAnim());
  CloseThis();
  param.callback(true);
}

// When the things were sold or are gone, close the window. After other errors the player can try again.
void TradingSystemOffShelveUI::OnFailed(const OpenParam& param, FailResponse& response)
{
  const bool isGone = response.code == CommonItemID::TradingSystem_Shop_Column_NotExist;
  // These three codes are marked as handled here. For ServerCacheLock no message follows and the
  // window stays open.
  response.handle = isGone || response.code == wasSold || response.code == CommonItemID::ServerCacheLock;
  param.callback(isGone);
  if (!isGone && response.code != wasSold) return;
  if (isGone) {
    Tell::Message("market_hint_txt5");
  } else {
    Tell::Dialog("market_hint_txt6");
  }
  CloseThis();
  // The known shop no longer matches the server's, so it is asked for again. The caller's function
  // then runs a second time, after the new shop has arrived.
  Messenger::Broadcast(TradingSystemEvent::UpdateShopInfo,
                       {true, Delegate<void()>([param] { param.callback(false); })});
}
