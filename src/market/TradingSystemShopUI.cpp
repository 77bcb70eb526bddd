/*
 * Runs the window of one market shop: its level, its pages of shelves and its advert. `RefreshUI`
 * takes the shop, and `ShowPage` binds a cell to each visible shelf. In the player's own shop the
 * cells report back through callbacks, which redraw the parts that a sale or a new shelf affects.
 * The advert goes from none to running to a pause, and its buttons follow the state that the shop
 * gives. While a cell waits for the server, a shared flag blocks the shelves, the arrows and the
 * advert.
 */
#include "market/TradingSystemShopUI.h"

#include <algorithm>

#include "config/TextOf.h"
#include "core/time/ServerTime.h"
#include "core/time/TimeStringFormat.h"
#include "engine/messages/Tell.h"
#include "engine/sounds/SoundFX.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/EntityManager.h"
#include "items/goods/PayTap.h"
#include "market/TradingSystemExpHelper.h"
#include "market/TradingSystemRequests.h"
#include "market/TradingSystemShopSlotUI.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Show.h"
#include "ui/parts/Utility.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(TradingSystemShopUI, Component, m_GOShopLevelRoot, m_LBShopLevelProgress, m_PBShopLevel, m_GOAdRoot,
        m_GOAdBtnsRoot, m_GOBtnAdRoot, m_GOBtnAdCdRoot, m_GOBtnAdDurationRoot, m_GOAdPicture,
        m_GOVisitPicture, m_BtnAd, m_BtnAdCd, m_BtnAdDuration, m_LBAd, m_LBAdCd, m_LBAdCdCost,
        m_LBAdCdLeftTimeTip, m_LBAdCdLeftTime, m_LBAdDuration, m_LBAdDurationCost, m_LBAdDurationLeftTimeTip,
        m_LBAdDurationLeftTime, m_GridSlots, m_GridTemplate, m_BtnPrevPage, m_BtnNextPage, m_BtnColorPrevPage,
        m_BtnColorNextPage)

namespace {

void WriteText(const Ref<Label>& label, const std::string& text)
{
  if (label) label->SetText(TextOf(text));
}

std::string Countdown(int seconds)
{
  return TimeStringFormat::Format(std::max(seconds, 0), TimeStringFormat::Mode_Simple);
}

// Takes the cost at once, before any request is sent. On false nothing has been taken, and the
// caller must stop.
bool Pay(const Ref<Object>& button, const EntityData& cost)
{
  if (!PayTap::CanPay(button, cost)) return false;
  EntityManager::Instance()->Do(cost);
  return true;
}

}  // namespace

void TradingSystemShopUI::Awake()
{
  for (const auto& button : {m_BtnAd, m_BtnAdCd, m_BtnAdDuration})
    if (button) button->onClick = {this, &TradingSystemShopUI::OnAdClicked};
  // May ask for page 0 or one past the end, because `ShowPage` brings the number back into range.
  m_BtnPrevPage->onClick = {this, [this](Object*) { TurnTo(m_CurrPage - 1); }};
  m_BtnNextPage->onClick = {this, [this](Object*) { TurnTo(m_CurrPage + 1); }};
}

void TradingSystemShopUI::RefreshUI(const TradingSystemShopInfoPtr& shopInfo)
{
  m_ShopInfo = shopInfo;
  seenNews_ = shopInfo ? shopInfo->newsCount() : 0;
  RefreshLevel();
  ShowPage(1);
  RefreshAd();
  // Called through a copy, so a listener can replace `OnUIRefreshed` while it runs.
  const auto told = OnUIRefreshed;
  told();
}

// Cells call this with true before they send a request and with false after the answer, so the two
// calls must stay paired or the window remains blocked.
void TradingSystemShopUI::SetupdatingServerData(bool value)
{
  m_UpdatingServerData = value;
  UpdateButtonsClickable();
}

void TradingSystemShopUI::UpdateButtonsClickable()
{
  const bool isClickable = !m_UpdatingServerData;
  GameObjectExtends::SetButtonClickable(m_GOAdBtnsRoot, isClickable);
  GameObjectExtends::SetButtonClickable(m_GOBtnAdRoot, isClickable);
  if (m_BtnPrevPage) GameObjectExtends::SetButtonClickable(m_BtnPrevPage->object(), isClickable);
  if (m_BtnNextPage) GameObjectExtends::SetButtonClickable(m_BtnNextPage->object(), isClickable);
  // This refreshes the cells as well, so changes made to the shop before the call become visible.
  for (const auto& slot : m_ListSlotsUI) {
    if (slot) slot->SetenableSlot(isClickable);
  }
  // The lines above treat both arrows alike, whatever the page. This applies the limits of the
  // first and last page again.
  if (isClickable) RefreshArrows();
}

// Level

void TradingSystemShopUI::RefreshLevel()
{
  if (!m_ShopInfo) return;
  m_ShopInfo->RefreshHeadUI(m_GOShopLevelRoot);
  const Vec2 exp = m_ShopInfo->shopExpRange();
  const bool isHighest = m_ShopInfo->shopLevel() >= TradingSystemExpHelper::Instance()->GetMaxShopLevel();
  if (m_LBShopLevelProgress)
    m_LBShopLevelProgress->SetText(
        isHighest ? "" : Format("{0}/{1}", {static_cast<int>(exp.x), static_cast<int>(exp.y)}));
  // Experience 30 of 120 fills a quarter of the bar. At the highest level, or when no experience
  // is needed, the bar is full, which also avoids a division by zero.
  if (m_PBShopLevel) m_PBShopLevel->SetValue(isHighest || exp.y < 1 ? 1 : exp.x / exp.y);
}

// Shelves

// The owner also sees the next shelf that a level opens and the next one for gems.
int TradingSystemShopUI::SlotCount() const
{
  if (!m_ShopInfo) return 0;
  const int open = m_ShopInfo->unlockSlotCount();
  if (!m_ShopInfo->IsMyShop()) return open;
  // Each comparison adds 0 or 1. With 6 open shelves, more to come by level and none left for
  // gems, the owner sees 6 + 1 + 0 = 7 and a visitor sees 6.
  return open + (m_ShopInfo->unlockSlotCountByLevel() < m_ShopInfo->maxUnlockSlotCountByLevel()) +
         (m_ShopInfo->unlockSlotCountByGem() < m_ShopInfo->maxUnlockSlotCountByGem());
}

int TradingSystemShopUI::PageCount() const
{
  const int onPage = std::max(m_CountPerPage, 1);  // a script can change it
  // Rounds up: 7 shelves at 6 on a page give (7 + 5) / 6 = 2 pages. A shop without shelves gives
  // 0, so `ShowPage` has its own lower limit.
  return (SlotCount() + onPage - 1) / onPage;
}

void TradingSystemShopUI::ShowPage(int page)
{
  // The inner `max` keeps the upper limit from falling below 1, which `clamp` doesn't allow. A
  // page that no longer exists becomes the last one.
  m_CurrPage = std::clamp(page, 1, std::max(PageCount(), 1));
  m_ListSlotsUI.clear();
  // Counts the shelves on the pages before this one. With 6 on a page, page 2 starts at 6; of 7
  // shelves, min(7 - 6, 6) = 1 is shown there.
  int place = (m_CurrPage - 1) * m_CountPerPage;
  const int shown = std::min(SlotCount() - place, m_CountPerPage);
  for (const auto& cell : Utility::ResizeByTemplate(m_GridSlots, m_GridTemplate, std::max(shown, 0))) {
    const auto slot = cell->Get<TradingSystemShopSlotUI>();
    if (!slot) break;
    const bool isMine = m_ShopInfo->IsMyShop();
    slot->shopUI = this;
    // A cell that has served the player's own shop must not keep its callbacks in another one.
    // Buying doesn't use them, so they can stay empty there.
    slot->unlockSlotCallback = {};
    slot->shelveOPCallback = {};
    slot->getMoneyCallback = {};
    if (isMine) {
      slot->unlockSlotCallback = {this, &TradingSystemShopUI::OnSlotOpened};
      slot->shelveOPCallback = {this, &TradingSystemShopUI::OnShelvesChanged};
      slot->getMoneyCallback = {this, &TradingSystemShopUI::OnMoneyTaken};
    }
    // Slot numbers start at 1, so `place` is raised before use: the first cell of page 2 gets 7
    // when a page holds 6.
    slot->RefreshUI(m_ShopInfo, ++place, true, true);
    m_ListSlotsUI.push_back(slot);
  }
  RefreshArrows();
}

void TradingSystemShopUI::RefreshArrows()
{
  m_BtnColorPrevPage->SetIsEnabled(m_CurrPage > 1);
  m_BtnColorNextPage->SetIsEnabled(m_CurrPage < PageCount());
}

void TradingSystemShopUI::TurnTo(int page)
{
  ShowPage(page);
  SoundFX::Instance()->PlayFx(Sound::Sound_Button_ClickDefault);
}

void TradingSystemShopUI::OnSlotOpened(TradingSystemShopSlotUI*)
{
  // Opening a shelf can bring up the next locked one or even another page, so drawing the tapped
  // cell alone wouldn't do.
  ShowPage(m_CurrPage);
}

void TradingSystemShopUI::OnShelvesChanged(TradingSystemShopSlotUI*, bool)
{
  // Whether an advert can be offered depends on the number of goods on the shelves.
  RefreshAd();
}

void TradingSystemShopUI::OnMoneyTaken(TradingSystemShopSlotUI* slot)
{
  // A sale brings shop experience. A new level can open shelves, so the page is built again along
  // with the level.
  RefreshLevel();
  ShowPage(m_CurrPage);
  getMoneyCallback(slot);
}

// The advert

TradingSystemShopUI::AdState TradingSystemShopUI::CurrentAdState() const
{
  if (!m_ShopInfo) return AdState::NoAd;
  m_ShopInfo->UpdateAd();
  if (m_ShopInfo->isInAdTime()) return AdState::AdDuration;
  // A pause that ends in this very second still counts as a pause.
  return m_ShopInfo->adCDEndTime() < ServerTime::Now() ? AdState::NoAd : AdState::AdCd;
}

void TradingSystemShopUI::RefreshAd()
{
  const bool isMine = m_ShopInfo && m_ShopInfo->IsMyShop();
  // Read once, so that at most one of the three advert buttons is visible. Visitors see none of
  // them.
  const AdState state = CurrentAdState();
  Show(m_GOAdPicture, isMine);
  Show(m_GOVisitPicture, !isMine);
  Show(m_GOAdRoot, isMine && state == AdState::AdDuration);
  // An advert needs something on the shelves.
  Show(m_GOBtnAdRoot, isMine && state == AdState::NoAd && m_ShopInfo->slotsCountOnShelve() >= 1);
  Show(m_GOBtnAdDurationRoot, isMine && state == AdState::AdDuration);
  Show(m_GOBtnAdCdRoot, isMine && state == AdState::AdCd);
  WriteText(m_LBAd, "market_button_3");
  WriteText(m_LBAdCd, "market_button_3");
  WriteText(m_LBAdDuration, "market_button_4");
  // Writes the times at once, so a button that has just appeared doesn't show old numbers.
  StepAd();
}

// Another player may buy while the window is open.
void TradingSystemShopUI::Update()
{
  if (m_ShopInfo && std::exchange(seenNews_, m_ShopInfo->newsCount()) != seenNews_) {
    RefreshLevel();
    ShowPage(m_CurrPage);
    RefreshAd();
  }
  StepAd();
}

void TradingSystemShopUI::StepAd()
{
  if (!m_ShopInfo || !m_ShopInfo->IsMyShop()) return;
  // The visible button serves as the state here, so `RefreshAd` must have set the buttons before.
  // If neither of these two is visible, there is nothing to count.
  const bool isShown = m_GOBtnAdDurationRoot && m_GOBtnAdDurationRoot->activeSelf();
  const bool isResting = m_GOBtnAdCdRoot && m_GOBtnAdCdRoot->activeSelf();
  const int left = isShown ? m_ShopInfo->leftAdTime() : m_ShopInfo->leftAdCdTime();
  if (!isShown && !isResting) return;
  if (left <= 0) {
    if (isShown) {
      // The time ran out by itself, so nothing is paid and no request is sent from here, unlike in
      // `CloseAd` below. The pause follows as it does there.
      m_ShopInfo->CloseAd();
      m_ShopInfo->BeginAdCd();
    } else {
      m_ShopInfo->EndAdCd();
    }
    // Swaps the buttons to match the new state. The texts below belong to the old one, so they are
    // skipped.
    return RefreshAd();
  }
  WriteText(isShown ? m_LBAdDurationLeftTimeTip : m_LBAdCdLeftTimeTip,
            isShown ? "TradingSystem_Ad_Left_Time" : "TradingSystem_Ad_Left_Cooldown_Time");
  WriteText(isShown ? m_LBAdDurationCost : m_LBAdCdCost, std::to_string(m_ShopInfo->SpeedupCost(left)));
  WriteText(isShown ? m_LBAdDurationLeftTime : m_LBAdCdLeftTime, Countdown(left));
}

void TradingSystemShopUI::OnAdClicked(Object*)
{
  if (!m_ShopInfo || m_UpdatingServerData) return;
  // All three advert buttons come here, and the state decides what happens, not the button.
  const AdState state = CurrentAdState();
  // An advert that shows nothing would only start the long pause.
  const bool begins = state != AdState::AdDuration;
  // The button appears as soon as something is on the shelves, but beginning needs something that
  // can still be bought. A running advert can be ended even when everything is sold.
  if (begins && m_ShopInfo->slotsCountCanBuy() == 0) return Tell::Message("market_nothingToBuy");
  switch (state) {
    case AdState::NoAd:
      BeginAd(0);
      break;
    case AdState::AdDuration:
      CloseAd(m_ShopInfo->leftAdTime());
      break;
    case AdState::AdCd:
      // If the pause has just run out, this gives 0 and the advert begins without payment.
      BeginAd(std::max(m_ShopInfo->leftAdCdTime(), 0));
      break;
  }
  RefreshAd();
}

// Starts an advert. `skippedSeconds` of the pause are paid with gems.
void TradingSystemShopUI::BeginAd(int skippedSeconds)
{
  EntityList money;
  if (skippedSeconds > 0) {
    money = {EntityBehaviourUtil::GemPrice(m_ShopInfo->SpeedupCost(skippedSeconds))};
    // Refused payment leaves before the request, so neither the server nor the shop hears of an
    // advert.
    if (!Pay(m_BtnAdCd->object(), money[0])) return;
    SoundFX::Instance()->PlayFx(Sound::Sound_SpeedUp);
  }
  m_ShopInfo->Send(*std::make_shared<TransactionOpenAdvertiseReq>(skippedSeconds), money);
  m_ShopInfo->EndAdCd();
  m_ShopInfo->PutAd();
}

void TradingSystemShopUI::CloseAd(int leftSeconds)
{
  // Ending an advert early costs gems for the remaining time, by the same formula as the number
  // that `StepAd` writes on the button.
  const EntityData cost = EntityBehaviourUtil::GemPrice(m_ShopInfo->SpeedupCost(leftSeconds));
  if (!Pay(m_BtnAdDuration->object(), cost)) return;
  m_ShopInfo->Send(*std::make_shared<TransactionCloseAdvertiseReq>(leftSeconds), {cost});
  m_ShopInfo->CloseAd();
  m_ShopInfo->BeginAdCd();
}
