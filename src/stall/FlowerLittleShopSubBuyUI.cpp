/*
 * Shows the stall's counters in pages and lets the player buy goods, another counter or a new set
 * of goods. Open and the button handlers change the page or the data, and __UpdateSlots then
 * redraws the cells from m_ShopData. Goods are handed over at once and the server is told as part
 * of the trade, while a counter or a refresh is paid for only after the server's answer. During
 * those two requests m_IsUpdatingServerData blocks further purchases, and __EnableAllButtons
 * switches it and redraws.
 */
#include "stall/FlowerLittleShopSubBuyUI.h"

#include <algorithm>

#include "config/TextOf.h"
#include "core/grid/CommonItemID.h"
#include "core/news/DataStatusEvent.h"
#include "core/news/Messenger.h"
#include "core/time/TimeStringFormat.h"
#include "engine/messages/Tell.h"
#include "engine/sounds/SoundFX.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/EntityManager.h"
#include "items/goods/PayTap.h"
#include "items/town/FeatureProxy.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"
#include "stall/FlowerLittleShopEvent.h"
#include "stall/FlowerLittleShopNetManager.h"
#include "stall/FlowerLittleShopUI.h"
#include "ui/parts/Utility.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(FlowerLittleShopSubBuyUI, Component, m_LBTitle, m_GridSlots, m_GridSlotsTemplate, m_BtnLeft,
        m_BtnRight, m_BtnRefresh, m_BtnColorLeft, m_BtnColorRight, m_LBBtnRefresh, m_LBRefreshCost,
        m_LBRefreshCD, m_BtnPartner, __OnBtnPartnerClicked)

namespace {

Ref<Object> Part(const Ref<Object>& cell, const char* name)
{
  const Ref<Object> part = Utility::FindGameObject(cell, name);
  // Showing a part is included here because __UpdateSlot hides all the parts before it fills a
  // cell.
  if (part) part->SetActive(true);
  return part;
}

}  // namespace

void FlowerLittleShopSubBuyUI::Awake()
{
  On(DataStatusEvent::ResetNetworkStatus, &FlowerLittleShopSubBuyUI::__OnResetNetworkStatusEvent,
     Hears::Always);
  // Open also serves as the refresh, so it has to work while the panel is already showing.
  On(FlowerLittleShopEvent::RefreshShopData, &FlowerLittleShopSubBuyUI::Open);
  m_BtnRefresh->onClick.AddOnce({this, &FlowerLittleShopSubBuyUI::OnBtnRefreshClicked});
  m_BtnLeft->onClick.AddOnce({this, &FlowerLittleShopSubBuyUI::OnBtnLeftClicked});
  m_BtnRight->onClick.AddOnce({this, &FlowerLittleShopSubBuyUI::OnBtnRightClicked});
}

void FlowerLittleShopSubBuyUI::OnEnable()
{
  m_CurrShowPage = 1;
}

void FlowerLittleShopSubBuyUI::Open()
{
  object()->SetActive(true);
  m_ShopData = FlowerLittleShopProxy::Instance()->shopData;
  m_LBTitle->SetText(TextOf("variety_title_store"));
  m_BtnPartner->SetActive(FeatureProxy::Instance()->IsAvailable(FeatureCategory::SYS_ID_17000042));
  // On a refresh the player stays on the page, unless there are now fewer pages.
  m_CurrShowPage = std::min(m_CurrShowPage, LastPage());
  UpdateArrows();
  __UpdateSlots();
  __UpdateRefreshButton();
}

// The game knows what he will bring as soon as he leaves. The player can buy it when he is back.
void FlowerLittleShopSubBuyUI::UpdatePartnerButton()
{
  const bool isAway = FlowerLittleShopProxy::Instance()->partnerData->isWalking();
  // The button is touched only when the state changes, although this runs on each Update.
  if (std::exchange(isPartnerAway_, isAway) != isAway)
    GameObjectExtends::SetUsable(m_BtnPartner, isAway ? "flowerlittleshop_away" : "");
}

void FlowerLittleShopSubBuyUI::Close()
{
  object()->SetActive(false);
}

void FlowerLittleShopSubBuyUI::__OnBtnPartnerClicked(Object*)
{
  FlowerLittleShopUI::Open(FlowerLittleShopUI::SubUIType::Partner);
}

// Pages

int FlowerLittleShopSubBuyUI::LockCount() const
{
  // Each kind of lock takes one cell, however many counters it still covers, so the result is 0, 1
  // or 2.
  return (m_ShopData->leftDiamondUnlockSlotCount() > 0) + (m_ShopData->leftFriendUnlockSlotCount() > 0);
}

int FlowerLittleShopSubBuyUI::LastPage() const
{
  if (!m_ShopData) return 1;
  const int cells = m_ShopData->totalUnlockSlotCount() + LockCount();
  // Rounds up to whole pages. If CountPerPage were 8, 9 cells would give (9 + 7) / 8 = 2. An empty
  // stall still has one page.
  return std::max((cells + CountPerPage - 1) / CountPerPage, 1);
}

void FlowerLittleShopSubBuyUI::UpdateArrows()
{
  m_BtnColorLeft->SetIsEnabled(m_CurrShowPage > 1);
  m_BtnColorRight->SetIsEnabled(m_CurrShowPage < LastPage());
}

void FlowerLittleShopSubBuyUI::TurnTo(int page)
{
  // Pulls a page outside the range back, so the arrow handlers needn't check for the ends.
  m_CurrShowPage = std::clamp(page, 1, LastPage());
  UpdateArrows();
  __UpdateSlots();
  SoundFX::Instance()->PlayFx(Sound::Sound_Button_ClickDefault);
}

void FlowerLittleShopSubBuyUI::OnBtnLeftClicked(Object*)
{
  TurnTo(m_CurrShowPage - 1);
}

void FlowerLittleShopSubBuyUI::OnBtnRightClicked(Object*)
{
  TurnTo(m_CurrShowPage + 1);
}

// Counters

void FlowerLittleShopSubBuyUI::__UpdateSlots()
{
  if (!m_ShopData) return;
  const int since = m_ShopData->shopBeginRefreshTime();
  // The start time of the refresh identifies a set of goods. Only a changed time counts as new
  // goods, so turning pages or redrawing after a purchase doesn't.
  if (std::exchange(goodsSince_, since) != since) {
    Ui::ShowsNew(*object());  // a tap on a counter buys it
    // The player sees the new goods, so the stall needn't call. If the window was closed before the server's
    // answer, the stall must call the player.
    if (object()->activeInScene()) m_ShopData->ClickForCurrentSale();
  }
  auto& goods = m_ShopData->goodsList();
  const int count = static_cast<int>(goods.size()), cells = count + LockCount();
  // If CountPerPage were 8, page 2 of 10 cells would start at 8 and show 2. The lower limit of 0
  // covers a page that lies beyond the last cell.
  const int first = CountPerPage * (m_CurrShowPage - 1), shown = std::clamp(cells - first, 0, CountPerPage);
  int place = first;
  for (const auto& cell : Utility::ResizeByTemplate(m_GridSlots, m_GridSlotsTemplate, shown)) {
    // Goods come first, then the diamond lock, then the friend lock. With 6 goods and both locks,
    // cell 6 is the diamond lock and cell 7 the friend lock. Without a diamond lock, cell 6 is the
    // friend lock.
    const bool isDiamondLock = place == count && m_ShopData->leftDiamondUnlockSlotCount() > 0;
    __UpdateSlot(cell, place < count ? &goods[place] : nullptr, isDiamondLock,
                 place >= count && !isDiamondLock);
    place++;
  }
}

void FlowerLittleShopSubBuyUI::__UpdateSlot(const Ref<Object>& cell, const FlowerLittleShopSlotData* slot,
                                            bool isDiamondLock, bool isFriendLock)
{
  // A cell may have shown something else before, so everything is hidden first and each case turns
  // on only what it needs.
  for (const char* name : {"item", "price", "soldout", "off", "lock", "diamond_lock", "friend_lock"}) {
    if (const auto part = Utility::FindGameObject(cell, name)) part->SetActive(false);
  }
  Utility::SetPicture(cell, "btn_slot", slot ? "trade_column_shelf" : "trade_column_shelf2");
  if (slot) {
    ShowGoods(cell, *slot);
  } else if (isDiamondLock) {
    const int price = m_ShopData->currentDiamondCountForUnlock();
    Utility::SetText(Part(cell, "diamond_lock"), "", std::to_string(price));
    // The price is captured with the click, so the player pays the price that the cell shows.
    SetClick(cell, {this, [this, cell, price](Object*) { BuyCounter(cell, price); }});
  } else if (isFriendLock) {
    Utility::SetText(Part(cell, "friend_lock"), "",
                     TextOf("flowerShop_txt_need", {m_ShopData->leftNeedFriendCountForUnlock()}));
    // An empty click removes the one that an earlier use of the cell may have left.
    SetClick(cell, {});
  }
  // Needed on each redraw, because this is how __EnableAllButtons locks and unlocks the cells.
  GameObjectExtends::SetButtonClickable(Utility::FindGameObject(cell, "btn_slot"), !m_IsUpdatingServerData);
}

void FlowerLittleShopSubBuyUI::ShowGoods(const Ref<Object>& cell, const FlowerLittleShopSlotData& slot)
{
  GameObjectExtends::RefreshItemIconUI(Part(cell, "item"), slot.itemDefId(), slot.itemCount(), -1, "", true);
  GameObjectExtends::RefreshItemIconUI(Utility::FindGameObject(Part(cell, "price"), "bg"), slot.costId(),
                                       slot.costCount());
  if (slot.isSold()) {
    // Called only to make the part visible; it needs no text.
    Part(cell, "soldout");
    return SetClick(cell, {});
  }
  if (slot.discount() > 0)
    Utility::SetText(Part(cell, "off"), "", FlowerLittleShopUI::SaleOff(slot.discount()));
  // Captures the place and not the slot, because an answer from the server can rebuild the list.
  // BuyGoods looks the slot up again when the cell is tapped.
  SetClick(cell, {this, [this, cell, place = slot.index()](Object*) { BuyGoods(cell, place); }});
}

void FlowerLittleShopSubBuyUI::SetClick(const Ref<Object>& cell, const Delegate<void(Object*)>& click) const
{
  const Ref<Object> button = Utility::FindGameObject(cell, "btn_slot");
  // Assigned, not added, so that repeated redraws don't pile up handlers and buy twice.
  if (button) EventListener::Get(*button)->onClick = click;
}

// Gives the player the goods at once, then tells the server.
void FlowerLittleShopSubBuyUI::BuyGoods(const Ref<Object>& cell, int place)
{
  auto& goods = m_ShopData->goodsList();
  // The cell may be older than the list, so the place and the sold state are checked again at the
  // tap.
  if (m_IsUpdatingServerData || place >= static_cast<int>(goods.size()) || goods[place].isSold()) return;
  // New goods are being loaded. They may have another price.
  if (m_ShopData->leftRefreshTime() < 1) return Tell::Message("common_hint_serverLoading");
  FlowerLittleShopSlotData& slot = goods[place];
  // Both are copies, so the trade below doesn't depend on the slot keeping its values.
  const auto cost = slot.cost(), item = slot.item();
  if (!cost || !item) return;
  // Room matters only if the player can afford the goods. If not, CanPay below deals with the
  // missing money.
  if (EntityManager::Instance()->Check(*cost) && !FlowerLittleShopUI::HasRoom(*cost, *item)) return;
  if (!PayTap::CanPay(cell, *cost, item->itemDefId)) return;
  const auto tellServer = [&] {
    // The goods were already handed over here and are shown as sold, so an answer that they are
    // sold out is marked as handled. Other failures are left unmarked.
    FlowerLittleShopNetManager::Instance()->SendBuyItem(slot.index(), {}, [](FailResponse& response) {
      if (response.code == CommonItemID::FlowerLittleShopAlreadySoldOut) response.handle = true;
    });
  };
  FlowerLittleShopUI::Trade(*cost, *item, tellServer);
  // Marked in the shared record without waiting for the answer, so a second tap on the same goods
  // ends at the check above. Only this cell needs a redraw.
  slot.SoldOut();
  __UpdateSlot(cell, &slot, false, false);
}

void FlowerLittleShopSubBuyUI::BuyCounter(const Ref<Object>& cell, int price)
{
  if (m_IsUpdatingServerData || !PayTap::CanPay(cell, price)) return;
  // Locks the panel before sending, so that a second tap can't order another counter.
  __EnableAllButtons(true);
  FlowerLittleShopNetManager::Instance()->SendBuyCounter(
      [this, price, self = Ref<Component>(this)](const FlowerLittleShopDataPtr&) {
        // The gems are taken before the check of `self`, because the server has already sold the
        // counter even if the panel is gone by now.
        EntityManager::Instance()->Do(EntityBehaviourUtil::GemPrice(price));
        if (!self) return;
        // Unlocking also redraws the cells, which shows the new counter. The arrows come after it,
        // since the extra cell can add a page.
        __EnableAllButtons(false);
        UpdateArrows();
      },
      [this, self = Ref<Component>(this)](FailResponse& response) {
        if (response.code == CommonItemID::FlowerLittleShopDiamondSlotUnlockLimit) response.handle = true;
        // No gems were taken yet, so a failure only has to unlock the panel.
        if (self) __EnableAllButtons(false);
      });
}

// New goods

void FlowerLittleShopSubBuyUI::OnBtnRefreshClicked(Object*)
{
  if (m_IsUpdatingServerData || !m_ShopData) return;
  // Read before the request, because the answer refills m_ShopData and the next refresh may have
  // another price.
  const int price = m_ShopData->refreshCost();
  if (!PayTap::CanPay(m_BtnRefresh->object(), price)) return;
  __EnableAllButtons(true);
  FlowerLittleShopNetManager::Instance()->SendFlushCounter(
      [this, price, self = Ref<Component>(this)](const FlowerLittleShopDataPtr&) {
        EntityManager::Instance()->Do(EntityBehaviourUtil::GemPrice(price));
        if (!self) return;
        // Set before the unlocking below, which redraws the cells of the current page.
        m_CurrShowPage = 1;
        __EnableAllButtons(false);
        UpdateArrows();
        __UpdateRefreshButton();
      },
      {this, [this](int, const std::string&) { __EnableAllButtons(false); }});
}

void FlowerLittleShopSubBuyUI::__UpdateRefreshButton()
{
  m_LBBtnRefresh->SetText(TextOf("common_button_refresh"));
  m_LBRefreshCost->SetText(std::to_string(m_ShopData ? m_ShopData->refreshCost() : 0));
  __UpdateRefreshCD();
}

void FlowerLittleShopSubBuyUI::__UpdateRefreshCD()
{
  if (m_ShopData)
    m_LBRefreshCD->SetText(
        TimeStringFormat::Format(std::max(m_ShopData->leftRefreshTime(), 0), TimeStringFormat::Mode_Simple));
}

void FlowerLittleShopSubBuyUI::Update()
{
  __UpdateRefreshCD();
  UpdatePartnerButton();
}

// Despite its name, true locks the buttons while the server is asked.
void FlowerLittleShopSubBuyUI::__EnableAllButtons(bool enable)
{
  // Has to change before the redraw, because __UpdateSlot reads it to decide whether a cell can be
  // clicked.
  m_IsUpdatingServerData = enable;
  __UpdateSlots();
  GameObjectExtends::SetButtonClickable(m_BtnRefresh->object(), !enable);
}

void FlowerLittleShopSubBuyUI::__OnResetNetworkStatusEvent()
{
  m_IsUpdatingServerData = false;
  GameObjectExtends::SetNormal(m_BtnRefresh->object());
}
