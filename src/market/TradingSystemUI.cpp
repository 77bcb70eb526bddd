/*
 * Runs a window with two tabs, one shop and the list of other shops. Opening the window or
 * choosing the shop tab leads to ShowShop, which sends a request and returns; the answer comes
 * later to OnShopArrived, while a failure or a network reset just ends the wait through EndUpdate.
 * m_CurrSelRoot holds the chosen tab, so a late answer can't bring up the shop over the market.
 * ShowWait works out the hint and the retry button from that root and m_IsUpdatingShopData, so it
 * has to run after a change of either.
 */
#include "market/TradingSystemUI.h"

#include "config/TextOf.h"
#include "core/news/DataStatusEvent.h"
#include "core/news/Messenger.h"
#include "core/news/Session.h"
#include "items/town/GuideEvent.h"
#include "items/town/SentText.h"
#include "items/town/StatisticsSaveLogReq.h"
#include "items/town/UserDataManager.h"
#include "market/TradingSystemShopInfoHelper.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"

REFLECT(TradingSystemUI, UIBasePanel, m_LBTitle, m_ToggleTabShop, m_ToggleTabMarket, m_BtnTabShop,
        m_BtnTabMarket, m_GOShopRoot, m_GOMarketRoot, m_ShopUI, m_MarketUI, m_LBWait, m_BtnAgain, OnShopTab)

void TradingSystemUI::InitPanel()
{
  UIBasePanel::InitPanel();
  On(DataStatusEvent::ResetNetworkStatus, &TradingSystemUI::OnResetNetworkStatus, Hears::Always);
  m_BtnTabShop->onClick.AddOnce({this, &TradingSystemUI::OnShopTab});
  m_BtnTabMarket->onClick.AddOnce({this, &TradingSystemUI::OnMarketTab});
}

void TradingSystemUI::OnResetNetworkStatus()
{
  EndUpdate();
}

void TradingSystemUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  const auto given = Arg<std::shared_ptr<OpenParam>>(args, 0);
  // A window opened without an OpenParam uses the struct's defaults, so the building id is looked
  // up in the helper and the request is forced.
  const OpenParam param = given ? *given : OpenParam();
  const UserDataManager& owner = *UserDataManager::Automatic();
  // Read once for each opening. ShowShop asks for this id, and OnShopArrived compares the answer
  // with it.
  m_ShopOwnerId = owner.user ? owner.user->userId : -1;
  m_BuildingDefId = param.buildingDefId == -1
                        ? TradingSystemShopInfoHelper::Instance()->GetDefaultBuildingDefId()
                        : param.buildingDefId;
  m_ShopUI->getMoneyCallback = param.getMoneyCallback;
  m_LBTitle->SetText(owner.verdaniaInfo ? SentText::Name(owner.verdaniaInfo->info) : "");
  // Both pages are hidden first, so a shop left from an earlier opening isn't seen and ShowWait
  // counts the page as missing until the answer comes.
  m_GOShopRoot->SetActive(false);
  m_GOMarketRoot->SetActive(false);
  m_ToggleTabShop->SetValue(true);
  ShowShop(param.forceUpdate);
  Log("click", "1");
}

void TradingSystemUI::onClose()
{
  UIBasePanel::onClose();
  Log("close", "1");
}

void TradingSystemUI::Log(const std::string& action, const std::string& value)
{
  if (!Session::Available()) return;
  std::make_shared<StatisticsSaveLogReq>("userorbit", "Module:FarmersMarket|action:" + action + "|", "",
                                         value)
      ->Do();
}

// Tabs

void TradingSystemUI::OnShopTab(Object*)
{
  m_GOMarketRoot->SetActive(false);
  ShowShop(true);
  Log("own");
}

void TradingSystemUI::OnMarketTab(Object*)
{
  // A shop request that is under way goes on. Its answer is dropped in OnShopArrived because the
  // chosen root is now the market.
  m_GOShopRoot->SetActive(false);
  m_CurrSelRoot = m_GOMarketRoot;
  ShowOwner(false);
  m_GOMarketRoot->SetActive(true);
  m_MarketUI->RefreshUI(m_BuildingDefId);
  ShowWait();
  Log("market");
}

// The name of the town belongs only to its own shop.
void TradingSystemUI::ShowOwner(bool isShown)
{
  m_LBTitle->object()->parent()->SetActive(isShown);
}

void TradingSystemUI::ShowShop(bool force)
{
  m_CurrSelRoot = m_GOShopRoot;
  ShowOwner(true);
  // Reads the old flag and raises it in one step, so a second press during a request sends
  // nothing. If the player goes from the shop to the market and back before the answer, the first
  // request still fills the page.
  const bool isAsked = std::exchange(m_IsUpdatingShopData, true);
  ShowWait();
  if (isAsked) return;
  m_ShopUI->SetupdatingServerData(true);
  TradingSystemShopInfoHelper::Instance()->GetShopInfo(m_ShopOwnerId, {this, &TradingSystemUI::OnShopArrived},
                                                       -1, force,
                                                       {this, [this](FailResponse&) { EndUpdate(); }});
}

void TradingSystemUI::OnShopArrived(const TradingSystemShopInfoPtr& shop)
{
  // Ends the wait even for an answer that is dropped below. Otherwise the flag would stay raised
  // and ShowShop would send no more requests.
  EndUpdate();
  if (m_CurrSelRoot != m_GOShopRoot || !shop || shop->userId() != m_ShopOwnerId) return;
  m_GOShopRoot->SetActive(true);
  if (!shop->IsMyShop()) Ui::ShowsNew(*m_GOShopRoot);
  // Needed again after EndUpdate, which ran while the page was still hidden and so may have
  // switched the hint on.
  ShowWait();
  m_ShopUI->RefreshUI(shop);
  Messenger::Broadcast(Session::Available() ? GuideEvent::TradingSaleListLoad
                                            : GuideEvent::TradingSaleListOtherLoad);
}

void TradingSystemUI::EndUpdate()
{
  m_IsUpdatingShopData = false;
  m_ShopUI->SetupdatingServerData(false);
  ShowWait();
}

void TradingSystemUI::ShowWait()
{
  const bool isMissing = m_CurrSelRoot == m_GOShopRoot && !m_GOShopRoot->activeSelf();
  m_LBWait->object()->SetActive(isMissing);
  m_LBWait->SetText(TextOf(m_IsUpdatingShopData ? "common_hint_serverLoading" : "market_hint_closed"));
  m_BtnAgain->SetActive(isMissing && !m_IsUpdatingShopData);
}
