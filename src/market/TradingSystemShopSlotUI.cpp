/*
 * Draws one shelf from the data of its shop. `RefreshUI` stores the shop and the place, looks up
 * the slot data, trade config and state, and then `Draw` hides the parts and shows those that the
 * state needs. The drawing methods rely on these members, so the lookup has to come first. While a
 * sale is clearing, `Update` steps the countdown in every frame, and at its end the cell changes
 * its own state and tells the rest of the game. Tap handlers change the shop and come back through
 * `RefreshUI`.
 */
#include "market/TradingSystemShopSlotUI.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "core/grid/CommonItemID.h"
#include "core/news/Messenger.h"
#include "core/time/ServerTime.h"
#include "core/time/TimeStringFormat.h"
#include "items/town/SentText.h"
#include "items/town/UserDataManager.h"
#include "market/TradingSystemEvent.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Show.h"
#include "platform/widgets/Ui.h"
#include "ui/parts/Utility.h"
#include "ui/tips/GameObjectExtends.h"

// What a shelf looks like. What a tap does is in TradingSystemShopSlotTaps.cpp.

REFLECT(TradingSystemShopSlotUI, Component,
        OPTIONAL(m_BtnSlot, m_GOEmptyRoot, m_GOLevelUnlockRoot, m_GOGemUnlockRoot, m_LBEmpty, m_LBLevelUnlock,
                 m_LBGemUnlock, m_LBGemUnlockCount, m_GOUserHeadRoot, m_GOItemRoot, m_GOBuyLimitRoot,
                 m_LBBuyLimit, m_GOPriceRoot, m_GOPriceBG, m_GOPriceWithBGRoot, m_GOPriceNoBGRoot, m_GOSold,
                 m_GOUserMask, m_GOPriceMask, m_GOAdd, m_GOMoney, m_GOClearingRoot, m_SpriteClearingCD,
                 m_LBClearingTip, m_LBClearingCD, m_LBClearingSpeedUp, m_BtnClearingSpeedUp))

namespace {

// The parts are optional in the layout, so a missing label is skipped.
void Write(const Ref<Label>& label, const std::string& text, const Args& args = {})
{
  if (label) label->SetText(TextOf(text, args));
}

}  // namespace

void TradingSystemShopSlotUI::Awake()
{
  for (const auto& button : {m_BtnSlot, m_BtnClearingSpeedUp})
    if (button) button->onClick.AddOnce({this, &TradingSystemShopSlotUI::OnClicked});
}

void TradingSystemShopSlotUI::RefreshUI(const TradingSystemShopInfoPtr& shopInfo, int slotNum, bool canClick,
                                        bool grayWhenDisable)
{
  m_ShopInfo = shopInfo;
  m_SlotNum = slotNum;
  m_CanClick = canClick;
  m_GrayWhenDisable = grayWhenDisable;
  // Cleared before the early return below, so that a cell without a shop doesn't keep the goods of
  // its former shelf.
  m_SlotData = nullptr;
  m_ItemTradingConfig = nullptr;
  GameObjectExtends::SetButtonClickable(object(), canClick, grayWhenDisable);
  if (!m_ShopInfo) return;
  // Set up before `Draw`, which may start this countdown through `ShowSale`.
  if (const auto* building = m_ShopInfo->buildingTradeConfig())
    m_SmoothClearingCD.Init(building->dealFinishTime);
  m_SlotData = m_ShopInfo->GetSlotData(slotNum);
  if (m_SlotData)
    m_ItemTradingConfig = ConfigManager::Find(&Vd_item_tradeConfig::itemDefId, m_SlotData->itemDefId);
  // `before` belongs to whatever the cell showed last. So turning the page to a shelf that is
  // clearing counts as a change too, as does the first drawing of a new cell, which begins as
  // `Empty`.
  const State before = std::exchange(__currentState, m_ShopInfo->GetSlotState(slotNum));
  // Somebody has just bought the goods. A tap to take them back could now pay for the wait.
  if (__currentState == State::Clearing && before != State::Clearing) Ui::ShowsNew(*object());
  Draw();
}

// The flag isn't passed on to the button, so a locked cell still receives taps and `OnClicked` can
// answer them. The refresh also brings in what has changed in the shop meanwhile.
void TradingSystemShopSlotUI::SetenableSlot(bool isClickable)
{
  m_Clickable = isClickable;
  RefreshUI(m_ShopInfo, m_SlotNum, m_CanClick, m_GrayWhenDisable);
}

// `m_GOAdd` and the parts inside the price aren't listed, because the code that shows their roots
// sets them on or off each time.
void TradingSystemShopSlotUI::HideAll()
{
  for (const auto& part :
       {m_GOEmptyRoot, m_GOLevelUnlockRoot, m_GOGemUnlockRoot, m_GOUserHeadRoot, m_GOItemRoot,
        m_GOBuyLimitRoot, m_GOPriceRoot, m_GOSold, m_GOUserMask, m_GOPriceMask, m_GOMoney, m_GOClearingRoot})
    Show(part, false);
}

void TradingSystemShopSlotUI::Draw()
{
  HideAll();
  // The beginner guidance finds a free shelf by this name.
  object()->name = __currentState == State::Empty ? "TradingSlotEmpty" : "TradingSlotGotSth";
  switch (__currentState) {
    case State::Empty:
      Show(m_GOEmptyRoot, true);
      Show(m_GOAdd, isMine());
      return Write(m_LBEmpty, "market_empty");
    case State::LevelUnlock:
      Show(m_GOLevelUnlockRoot, true);
      return Write(m_LBLevelUnlock, "market_hint_txt2", {m_ShopInfo->shopLevel() + 1});
    case State::GemUnlock:
      Show(m_GOGemUnlockRoot, true);
      Write(m_LBGemUnlockCount, std::to_string(m_ShopInfo->gemCountToUnlockSlot()));
      return Write(m_LBGemUnlock, "market_hint_txt3", {m_ShopInfo->gemCountToUnlockSlot()});
    case State::CollectionUnlock:
      // No price is shown here, just the grey goods and the reason.
      ShowGoods(true);
      return ShowLimit("unlock_collect");
    case State::OnSaleNoSold:
      return ShowOnSale();
    case State::SoldNoGet:
    case State::Clearing:
      return ShowSale();
  }
}

void TradingSystemShopSlotUI::ShowGoods(bool isGray)
{
  Show(m_GOItemRoot, true);
  GameObjectExtends::RefreshItemIconUI(m_GOItemRoot, m_SlotData->itemDefId, m_SlotData->count, -1, "", false,
                                       true);
  const auto icon = Utility::FindGameObject(m_GOItemRoot, "item_icon");
  if (!icon) return;
  // Both cases must be set, since the same cell may have shown grey goods before.
  if (isGray) {
    GameObjectExtends::SetGray(icon);
  } else {
    GameObjectExtends::SetNormal(icon);
  }
}

// With `hasGround` the price stands on a label, otherwise there are only the numbers.
void TradingSystemShopSlotUI::ShowPrice(bool hasGround)
{
  Show(m_GOPriceRoot, true);
  Show(m_GOPriceBG, hasGround);
  Show(m_GOPriceWithBGRoot, hasGround);
  Show(m_GOPriceNoBGRoot, !hasGround);
  // The two price roots exclude each other, and the one that is visible gets the currency and the
  // number.
  GameObjectExtends::RefreshItemIconUI(hasGround ? m_GOPriceWithBGRoot : m_GOPriceNoBGRoot, CurrencyId(),
                                       m_SlotData->price, -1, "", false, true);
}

void TradingSystemShopSlotUI::ShowLimit(const std::string& text, const Args& args)
{
  Show(m_GOBuyLimitRoot, true);
  Write(m_LBBuyLimit, text, args);
}

void TradingSystemShopSlotUI::ShowOnSale()
{
  // Without a trade config there is no currency for the price, so the cell stays as `HideAll` left
  // it.
  if (!m_SlotData || !m_ItemTradingConfig) return;
  const int level = UnlockLevel();
  // The owner is exempt. For a visitor of level 9, goods that need level 12 are grey and the limit
  // names 12; `Buy` refuses them with the same text.
  const bool isTooYoung = !isMine() && UserDataManager::Instance()->UserLevel() < level;
  ShowGoods(isTooYoung);
  ShowPrice(true);
  if (isTooYoung) ShowLimit("market_hint_txt4", {level});
}

// The owner sees who bought the things. Other players see that they are sold.
void TradingSystemShopSlotUI::ShowSale()
{
  ShowPrice(false);
  // Visitors get the same picture whether the owner can take the money yet or not.
  if (!isMine()) {
    ShowGoods(false);
    Show(m_GOSold, true);
    return Show(m_GOUserMask, true);
  }
  Show(m_GOUserHeadRoot, true);
  Utility::RefreshUserHeadUI(m_GOUserHeadRoot, m_SlotData->bHead, m_SlotData->lvl,
                             SentText::Name(m_SlotData->bName), "");
  if (__currentState == State::SoldNoGet) {
    Show(m_GOMoney, true);
    Utility::SetPicture(m_GOMoney, "", CurrencyId() == CommonItemID::Gem ? "gems_2" : "coins_2");
    return;
  }
  Show(m_GOClearingRoot, true);
  Write(m_LBClearingTip, "market_hint_txt1");
  // Started before `StepClearing`, which reads the percentage from it.
  m_SmoothClearingCD.Start(ServerTime::Until(m_SlotData->cd));
  // Fills in the numbers at once instead of in the next frame. If the time is already over, this
  // draws the cell again as `SoldNoGet`, and that branch returns above, so it doesn't go round
  // twice.
  StepClearing();
}

void TradingSystemShopSlotUI::Update()
{
  // The state alone isn't enough: a refresh without a shop clears the slot data but leaves the
  // state as it was.
  if (__currentState == State::Clearing && m_SlotData) StepClearing();
}

void TradingSystemShopSlotUI::StepClearing()
{
  const int left = ServerTime::Until(m_SlotData->cd);
  if (left < 1) {
    // Changed here without asking the shop again. It must happen before `Draw`, which would
    // otherwise start the countdown once more.
    __currentState = State::SoldNoGet;
    m_ShopInfo->RefreshCanGetMoneyTime();
    Draw();
    // The building must show it too.
    return Messenger::Broadcast(TradingSystemEvent::UpdateShopInfo);
  }
  Write(m_LBClearingCD, TimeStringFormat::Format(left, TimeStringFormat::Mode_Simple));
  // Uses the same formula as `SpeedUp`, so the button shows what a tap costs at this moment.
  Write(m_LBClearingSpeedUp, std::to_string(m_ShopInfo->SpeedupCost(left)));
  if (m_SpriteClearingCD)
    m_SpriteClearingCD->fillAmount = std::clamp(m_SmoothClearingCD.leftCDPercent(), 0.0f, 1.0f);
}
