// What happens when the player taps a shelf.

#include "collection/CollectorProxy.h"
#include "core/grid/CommonItemID.h"
#include "core/news/Messenger.h"
#include "core/time/ServerTime.h"
#include "engine/messages/Tell.h"
#include "engine/messages/WhyNot.h"
#include "engine/sounds/SoundFX.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ItemProxy.h"
#include "items/goods/PayTap.h"
#include "items/town/MissionReports.h"
#include "items/town/UserDataManager.h"
#include "market/TradingSystemOffShelveUI.h"
#include "market/TradingSystemRequests.h"
#include "market/TradingSystemSellGoodsUI.h"
#include "market/TradingSystemShopSlotUI.h"
#include "market/TradingSystemShopUI.h"
#include "net/AppData.h"
#include "platform/widgets/Ui.h"
#include "ui/tips/GameObjectExtends.h"

using KelEngine::UI::UIModule;

namespace {

// The server's failure code for a shelf whose goods already have a buyer. `OnBuyFailed` compares
// with it to tell this case from a shelf that no longer exists.
constexpr int hasBuyer = 20459;

}  // namespace

// Both the slot and the button to skip the wait lead here, and `button` is the one that was
// tapped. Without a shop, or in a cell set up as not clickable, a tap is dropped silently.
void TradingSystemShopSlotUI::OnClicked(Object* button)
{
  if (!m_ShopInfo || !m_CanClick) return;
  // `m_Clickable` is off while the shop window waits for the server, because the answer may still
  // change the shelf.
  if (!m_Clickable) return Tell::Message("common_hint_serverLoading");
  if (isMine()) {
    ClickMine(button);
  } else {
    ClickOthers();
  }
}

void TradingSystemShopSlotUI::ClickMine(Object* button)
{
  switch (__currentState) {
    case State::OnSaleNoSold:
    // For the owner, goods that the collection hasn't unlocked are still goods on sale, so they
    // can be taken back too.
    case State::CollectionUnlock:
      return TakeBack();
    case State::SoldNoGet:
      return TakeMoney();
    case State::Clearing:
      // Whoever taps the coins wants to collect them, not to pay. So only the button pays.
      if (m_BtnClearingSpeedUp && m_BtnClearingSpeedUp->object() != button)
        return WhyNot::Answer(m_BtnClearingSpeedUp->object().get());
      // Reached through the button itself, or through a tap anywhere on the cell if the cell has
      // no such button.
      return SpeedUp();
    case State::Empty:
      return Offer();
    case State::GemUnlock:
      return OpenPlace();
    case State::LevelUnlock:
      return Tell::Message("market_locked", {m_ShopInfo->shopLevel() + 1});
  }
}

void TradingSystemShopSlotUI::ClickOthers()
{
  switch (__currentState) {
    case State::OnSaleNoSold:
    case State::CollectionUnlock:
      return Buy();
    case State::SoldNoGet:
    case State::Clearing:
      return Tell::Message(m_SlotData && m_SlotData->bUid == AppData::USER_ID ? "market_bought"
                                                                              : "market_hint_txt6");
    default:
      return Tell::Message("market_hint_txt5");
  }
}

// Gives 0 when the shelf has no data or the item has no definition, which the comparisons with the
// player's level treat as no limit.
int TradingSystemShopSlotUI::UnlockLevel() const
{
  const auto item = m_SlotData ? ItemProxy::Instance()->GetItemInfo(m_SlotData->itemDefId) : nullptr;
  return item && item->itemDef ? item->itemDef->unlockLv : 0;
}

int TradingSystemShopSlotUI::CurrencyId() const
{
  constexpr int inCoins = 1, inGems = 2;
  const int type = m_ItemTradingConfig ? m_ItemTradingConfig->moneyType : 0;
  // -1 means that the item has no trade config, or one with another money type.
  return type == inCoins ? CommonItemID::Token : type == inGems ? CommonItemID::Gem : -1;
}

// Reads `m_SlotData` without a check, so callers must make sure that it is set. The owner asks for
// the price as a gain, the buyer as a consumption.
EntityData TradingSystemShopSlotUI::Money(EntityBehaviourType behaviour) const
{
  const auto module = CurrencyId() == CommonItemID::Gem ? EntityBehaviourModuleType::Diamond
                                                        : EntityBehaviourModuleType::Token;
  return EntityManager::GenerateEntity(m_SlotData->price, behaviour, module, CurrencyId());
}

Vec3 TradingSystemShopSlotUI::ScreenPosition() const
{
  return GameObjectExtends::GetScreenPosition(object());
}

// The cell keeps its own slot data and state, which are out of date once the shop has changed.
// This reads them again for the shelf that the cell shows now.
void TradingSystemShopSlotUI::Redraw()
{
  RefreshUI(m_ShopInfo, m_SlotNum, m_CanClick, m_GrayWhenDisable);
}

// The own shelves

void TradingSystemShopSlotUI::Offer()
{
  const auto param = std::make_shared<TradingSystemSellGoodsUI::OpenParam>();
  param->slotNum = m_SlotNum;
  param->saleAnimStartPos = ScreenPosition();
  // Shop and place are captured when the window opens, so the goods land on the tapped shelf even
  // if the cell has moved on to another one. `Redraw` works on whatever the cell shows by then.
  param->onSaleCallback = {this,
                           [this, shop = m_ShopInfo, place = m_SlotNum](int item, int count, int price) {
                             SoundFX::Instance()->PlayFx(Sound::Sound_Button_Success_2);
                             shop->OnShelveSlot(place, item, count, price);
                             Redraw();
                             shelveOPCallback(this, true);
                           }};
  // Undoes what `onSaleCallback` has done to the shop, so that refused goods don't stay on the
  // shelf.
  param->refusedCallback = {this, [this, shop = m_ShopInfo, place = m_SlotNum] {
                              shop->OffShelveSlot(place);
                              Redraw();
                              shelveOPCallback(this, false);
                            }};
  TradingSystemSellGoodsUI::Open(param);
}

void TradingSystemShopSlotUI::TakeBack()
{
  if (!m_SlotData) return;
  const auto* building = m_ShopInfo->buildingTradeConfig();
  const auto param = std::make_shared<TradingSystemOffShelveUI::OpenParam>();
  param->slotNum = m_SlotNum;
  param->itemInfo = {.itemDefId = m_SlotData->itemDefId, .count = m_SlotData->count};
  param->priceInfo = {.itemDefId = CurrencyId(), .count = m_SlotData->price};
  param->costCount = building ? building->tearCost : 0;
  param->sendCallback = {this, [this] {
                           if (shopUI) shopUI->SetupdatingServerData(true);
                         }};
  param->callback = {this, [this, shop = m_ShopInfo, place = m_SlotNum](bool isGone) {
                       if (isGone) shop->OffShelveSlot(place);
                       // Unlocking the window refreshes its cells through `SetenableSlot`. The
                       // shelf must be emptied before that, and then it needs no `Redraw` here.
                       if (shopUI) shopUI->SetupdatingServerData(false);
                       shelveOPCallback(this, false);
                     }};
  UIModule::Instance()->GetWindow(WindowName::TradingSystemOffShelveUI)->Open({param});
}

void TradingSystemShopSlotUI::TakeMoney()
{
  EndSale(0, {});
  Ui::ShowsNew(*object());  // one quick tap too many must not begin another sale
}

void TradingSystemShopSlotUI::SpeedUp()
{
  if (!m_SlotData) return;
  // The time is read once, so the price that is checked, the gems taken and the seconds reported
  // to the server all belong together.
  const int left = ServerTime::Until(m_SlotData->cd), price = m_ShopInfo->SpeedupCost(left);
  if (!PayTap::CanPay(object(), EntityBehaviourUtil::GemPrice(price))) return;
  SoundFX::Instance()->PlayFx(Sound::Sound_SpeedUp);
  UserDataManager::Instance()->AddCurrency(CommonItemID::Gem, -price, true, ScreenPosition());
  // The wait may have run out since the last frame. Then `left` can be below 1, and the server
  // must not get a negative number of seconds.
  EndSale(std::max(left, 0), {EntityBehaviourUtil::GemPrice(price)});
}

// The player gets the money before the server answers. `money`: what was paid to skip the wait.
void TradingSystemShopSlotUI::EndSale(int skippedSeconds, EntityList money)
{
  if (!m_SlotData) return;
  // The gain is worked out while the slot data is still there. It joins `money`, so the request
  // goes out with both what was paid and what was earned.
  const EntityData gain = Money(EntityBehaviourType::Gain);
  money.push_back(gain);
  m_ShopInfo->Send(*std::make_shared<TransactionSpeedMoneyReq>(m_SlotNum, skippedSeconds), money,
                   [](FailResponse& response) {
                     response.handle = response.code == CommonItemID::TradingSystem_Shop_Column_NotExist ||
                                       response.code == CommonItemID::TradingSystem_Shop_Column_NotInState ||
                                       response.code == CommonItemID::TradingSystem_Shop_NotToTime;
                   });
  MissionReports::Send(MissionConditionType::GainCoinFromShop, 2);
  EntityManager::Instance()->Do(gain, EntityParam().SpecifyPos(ScreenPosition()));
  const int level = m_ShopInfo->shopLevel();
  // Experience counts for every piece: 5 for one item and 10 items sold give 50. The level from
  // before is kept to notice a rise, which has its own sound.
  if (m_ItemTradingConfig) m_ShopInfo->AddShopExp(m_ItemTradingConfig->tradeExp * m_SlotData->count);
  if (m_ShopInfo->shopLevel() > level) SoundFX::Instance()->PlayFx(Sound::Sound_LevelUp_02);
  // The shelf is cleared after the last use of the sold goods' price, id and count. `Redraw` then
  // fetches the new slot data.
  m_ShopInfo->OffShelveSlot(m_SlotNum);
  Redraw();
  // In the shop window this redraws the level and the page. The next callback refreshes the
  // advert, which depends on what is on the shelves.
  getMoneyCallback(this);
  shelveOPCallback(this, false);
}

void TradingSystemShopSlotUI::OpenPlace()
{
  // The price is fixed before `OpenPlace` changes the shop, so the check, the payment and the
  // request use the same amount.
  const EntityData cost = EntityBehaviourUtil::GemPrice(m_ShopInfo->gemCountToUnlockSlot());
  if (!PayTap::CanPay(object(), cost)) return;
  EntityManager::Instance()->Do(cost, EntityParam().SpecifyPos(ScreenPosition()));
  m_ShopInfo->OpenPlace();
  // Built after `OpenPlace`, so it reports the count of places for gems as the shop gives it from
  // then on.
  m_ShopInfo->Send(*std::make_shared<TransactionBuyUnlockColumnReq>(m_ShopInfo->unlockSlotCountByGem()),
                   {cost});
  // No `Redraw` here: the window's handler shows the whole page again, as the number of shelves
  // may have changed too.
  unlockSlotCallback(this);
}

// Other players' shelves

void TradingSystemShopSlotUI::Buy()
{
  // Unlike taking money, buying waits for the server: nothing is paid or received until
  // `OnBought`. The checks before it go from the player's level to the collection, then the goods
  // and at last the money.
  if (!m_SlotData || !m_ItemTradingConfig) return;
  const int level = UnlockLevel();
  if (UserDataManager::Instance()->UserLevel() < level) return Tell::Message("market_hint_txt4", {level});
  if (!CollectorProxy::Instance()->IsCollected(m_SlotData->itemDefId)) return Tell::Message("unlock_collect");
  const EntityData goods(EntityBehaviourType::Gain, m_SlotData->itemDefId, m_SlotData->count);
  const EntityData cost = Money(EntityBehaviourType::Consume);
  if (!EntityManager::Instance()->Check(goods) || !PayTap::CanPay(object(), cost, goods.itemDefId)) return;
  if (shopUI) shopUI->SetupdatingServerData(true);
  // The answer is handled with these copies and not with the members, which a refresh may replace
  // in the meantime.
  const Purchase purchase{m_ShopInfo, m_SlotNum, cost, goods};
  std::make_shared<TransactionBuyItemDefIdReq>(m_SlotNum, m_SlotData->itemDefId, m_SlotData->count,
                                               m_SlotData->price)
      ->Finally({this,
                 [this] {
                   if (shopUI) shopUI->SetupdatingServerData(false);
                 }})
      .DoWithFailHandle({this,
                         [=, this](bool isDone) {
                           if (isDone) OnBought(purchase);
                         }},
                        {this, [=, this](FailResponse& response) { OnBuyFailed(purchase, response); }});
}

void TradingSystemShopSlotUI::OnBought(const Purchase& purchase)
{
  MissionReports::Send(MissionConditionType::BuyFlowerInTransaction, 2);
  EntityManager* const books = EntityManager::Instance();
  books->Do(purchase.cost, EntityParam().SpecifyPos(ScreenPosition()));
  books->Do(purchase.goods, EntityParam().SpecifyPos(ScreenPosition()).AddAnyWay());
  // Marks the shelf in the shop where the purchase was made, which needn't be `m_ShopInfo` any
  // more.
  purchase.shop->BuySlotItem(purchase.place);
  Redraw();
}

// Another player bought it first, or the owner took it back.
void TradingSystemShopSlotUI::OnBuyFailed(const Purchase& purchase, FailResponse& response)
{
  const bool isGone = response.code == CommonItemID::TradingSystem_Shop_Column_NotExist;
  const bool isSold = response.code == hasBuyer;
  // A locked server cache is marked as handled too, but it says nothing about the goods. So the
  // shelf stays as it is and the player can try again.
  response.handle = isGone || isSold || response.code == CommonItemID::ServerCacheLock;
  if (isGone) Tell::Message("market_hint_txt8");
  if (isSold) Tell::Dialog("market_hint_txt6");
  if (!isGone && !isSold) return;
  purchase.shop->OffShelveSlot(purchase.place);
  Redraw();
}
