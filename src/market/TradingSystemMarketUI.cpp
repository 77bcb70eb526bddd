/*
 * Fetches the list of shops, shows a row with the best shelves for each, and starts a visit when a
 * row is tapped. RefreshUI and Update both go through FetchList, where m_HasRequestedMarketData
 * lets one request run at a time. Answers are kept in m_MarketCacheData and drawn by ShowList. A
 * row's name holds the seller's id, which UpdateRedState reads back. Visit leaves its choice in
 * TradingSystemShopInfoHelper, because this window is closed before the other town appears.
 */
#include "market/TradingSystemMarketUI.h"

#include <algorithm>
#include <map>

#include "config/TextOf.h"
#include "core/news/DataStatusEvent.h"
#include "core/news/Messenger.h"
#include "core/time/Defer.h"
#include "core/time/TownStay.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/ItemProxy.h"
#include "items/town/FriendProxy.h"
#include "items/town/GuideEvent.h"
#include "items/town/UserDataManager.h"
#include "market/TradingSystemShopInfoHelper.h"
#include "market/TradingSystemShopSlotUI.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/scene/Show.h"
#include "platform/widgets/EventListener.h"
#include "session/DataManager.h"
#include "session/VisitInitReq.h"
#include "ui/parts/Utility.h"

REFLECT(TradingSystemMarketUI, Component, m_LBNoMarketData, m_GridBusiness, m_GridBusinessTemplate,
        m_GridSlotTemplate, m_GridSVBusiness)

using KelEngine::UI::UIModule;

namespace {

constexpr int mostShown = 3;

// Places with a higher weight are shown first. Most important is that the same thing wasn't shown before,
// then that it isn't sold yet, then its level.
int WeightOf(const TradingSystemShopInfo::Slot& slot, int occurrence)
{
  // The product stays below 1,000,000,000, which fits an int; much larger factors would overflow.
  // An unsold first thing of level 20 weighs 1000 * 999,999 + 20 = 999,999,020, and its second
  // copy 999,998,020. An unknown item counts as level 0.
  constexpr int m_MaxCategoryCount = 1'000'000, m_MaxUserLevel = 1000;
  const auto item = ItemProxy::Automatic()->GetItemInfo(slot.itemDefId);
  return m_MaxUserLevel * (m_MaxCategoryCount - occurrence) - (slot.state != 0 ? m_MaxUserLevel : 0) +
         (item && item->itemDef ? item->itemDef->unlockLv : 0);
}

}  // namespace

void TradingSystemMarketUI::Awake()
{
  // When the network status is reset, the flag must not stay set, or FetchList would refuse every
  // later request.
  On(DataStatusEvent::ResetNetworkStatus, &TradingSystemMarketUI::EndRequest, Hears::Always);
}

void TradingSystemMarketUI::RefreshUI(int buildingDefId)
{
  m_BuildingDefId = buildingDefId;
  if (m_HasRequestedMarketData) return;
  // Removes the old rows before the text for loading appears. The empty grid also tells the error
  // function below that it has to replace this text.
  Utility::ResizeByTemplate(m_GridBusiness, m_GridBusinessTemplate, 0);
  m_LBNoMarketData->SetText(TextOf("common_hint_serverLoading"));
  FetchList(false);
}

void TradingSystemMarketUI::Update()
{
  if (m_MarketCacheData.isExpired()) FetchList(true);
}

// Shows the last list again for some minutes, unless everything in it is sold.
void TradingSystemMarketUI::FetchList(bool force)
{
  if (m_HasRequestedMarketData) return;
  const Shops* known = m_MarketCacheData.marketData();
  const auto hasGoods = [](const auto& shop) { return shop->slotsCountCanBuy() >= 1; };
  if (known && !force && std::ranges::any_of(*known, hasGoods)) return ShowList(*known);
  // Set before the request goes out, as Update may call this again before the answer comes.
  m_HasRequestedMarketData = true;
  TradingSystemShopInfoHelper::Instance()->GetMarketList(
      {this,
       [this](const Shops& shops) {
         EndRequest();
         m_MarketCacheData.SetmarketData(shops);
         ShowList(shops);
       }},
      m_BuildingDefId, {this, [this](int, const std::string&) {
                          // Drops the stored offers, so that the next call finds nothing to buy in
                          // them and asks the server again.
                          m_MarketCacheData.SetmarketData({});
                          EndRequest();
                          // Instead of "loading". An older list stays.
                          if (m_GridBusiness->GetChildList().empty())
                            m_LBNoMarketData->SetText(TextOf("market_hint_noList"));
                        }});
}

void TradingSystemMarketUI::EndRequest()
{
  m_HasRequestedMarketData = false;
}

// Leaves out the shop of the town that the player is in.
void TradingSystemMarketUI::ShowList(const Shops& shops)
{
  const auto& owner = UserDataManager::Automatic()->user;
  Shops others;
  // While the owner isn't known, no shop is left out.
  std::ranges::copy_if(shops, std::back_inserter(others),
                       [&](const auto& shop) { return !owner || shop->userId() != owner->userId; });
  m_LBNoMarketData->SetText(others.empty() ? TextOf("market_hint_txt7") : "");
  // Moves along with the rows. The grid is resized to exactly the number of shops, so it can't run
  // past the end.
  auto shop = others.begin();
  for (const auto& row :
       Utility::ResizeByTemplate(m_GridBusiness, m_GridBusinessTemplate, static_cast<int>(others.size())))
    ShowRow(row, *shop++);
  m_GridSVBusiness->ResetPosition();
  UpdateRedState();
  Messenger::Broadcast(GuideEvent::TradingMarketLoad);
}

void TradingSystemMarketUI::ShowRow(const Ref<Object>& row, const TradingSystemShopInfoPtr& shop)
{
  row->name = std::to_string(shop->userId());
  shop->RefreshHeadUI(row);
  Utility::SetText(row, "lb_btn_visit", TextOf("coc_button_visitPlayer"));
  // Both the background and the button start the visit. The id is copied into the function, so a
  // tap doesn't depend on the list that was current when the row was drawn.
  for (const char* part : {"background", "btn_visit"}) {
    if (const auto button = Utility::FindComponent<EventListener>(row, part))
      button->onClick = {this, [this, userId = shop->userId()](Object*) { Visit(userId); }};
  }
  const std::vector<int> slots = BestSlots(*shop);
  auto place = slots.begin();
  for (const auto& cell : Utility::ResizeByTemplate(Utility::FindComponent<GridLayout>(row),
                                                    m_GridSlotTemplate, static_cast<int>(slots.size()))) {
    if (const auto slot = cell->Get<TradingSystemShopSlotUI>()) slot->RefreshUI(shop, *place++, false, false);
  }
}

// The map puts the highest weight first and keeps equal weights in the order of the shelves. Take
// unsold things of one level: wheat on 1 and 2, nothing on 3, bread on 4. First copies win, so the
// result is 4 after 1, then 2. The empty shelf weighs 0 and drops out.
std::vector<int> TradingSystemMarketUI::BestSlots(const TradingSystemShopInfo& shop)
{
  std::multimap<int, int, std::greater<>> places;  // by weight
  std::map<int, int> seen;
  for (int place = 1; place <= shop.unlockSlotCount(); place++) {
    const auto slot = shop.GetSlotData(place);
    // A new entry in `seen` starts at 0, so the first copy of a thing counts as 1.
    places.emplace(slot ? WeightOf(*slot, ++seen[slot->itemDefId]) : 0, place);
  }
  std::vector<int> best;
  for (const auto& [weight, place] : places) {
    if (static_cast<int>(best.size()) < mostShown) best.push_back(place);
  }
  return best;
}

// In the other town the market building opens this window again. The player's own town is never visited this
// way.
void TradingSystemMarketUI::Visit(int userId)
{
  if (userId == AppData::USER_ID) return;
  UIModule::Instance()->CloseWindow(WindowName::TradingSystemUI);
  TradingSystemShopInfoHelper::Instance()->AutoOpenShop = true;
  TradingSystemShopInfoHelper::Instance()->chosenIn = TownStay::Now();
  // If the player is still in this town after this time, the visit has failed. Then the window must not open
  // by itself later.
  constexpr float longestWay = 60;
  // Bound to the present stay in this town, so that it doesn't clear the flag after the player has
  // arrived elsewhere.
  Defer::Seconds(longestWay,
                 {TownStay::Now(), [] { TradingSystemShopInfoHelper::Instance()->AutoOpenShop = false; }});
  DataManager::Instance()->EnterVisit(userId, VisitInitReq::Trigger_SJ);
}

void TradingSystemMarketUI::UpdateRedState()
{
  const Shops* known = m_MarketCacheData.marketData();
  if (!known) return;
  std::vector<int> userIds;
  for (const auto& shop : *known) {
    if (shop->userId() > 0) userIds.push_back(shop->userId());
  }
  FriendProxy::Instance()->AskWhoNeedsHelp(
      userIds, {this, [this] {
                  // The answer comes later, when the grid may hold other rows. So each row's own
                  // name decides whose mark it gets; a name that isn't a number counts as 0.
                  for (const auto& row : m_GridBusiness->GetChildList()) {
                    const int userId = Text::ToNumber<int>(row->name).value_or(0);
                    Show(row->Find("user/RedImg"), FriendProxy::Instance()->IsNeedHelp(userId));
                  }
                }});
}
