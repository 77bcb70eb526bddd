/*
 * Holds the record of one market shop and works out from it what each shelf shows, what money is
 * ready and how the advert stands. Init finds the building's config rows and merges the server's
 * record into the one held; the queries combine both with the level table. The player's actions
 * write straight into the record, and Send passes them to the server. If that fails, Send corrects
 * the currency and sets isWrong_, so that the next record replaces this one instead of being
 * merged.
 */
#include "market/TradingSystemShopInfo.h"

#include <algorithm>

#include "collection/CollectorProxy.h"
#include "config/ConfigManager.h"
#include "core/news/Messenger.h"
#include "core/time/ServerTime.h"
#include "engine/messages/Tell.h"
#include "items/town/SentText.h"
#include "items/town/UserDataManager.h"
#include "market/TradingSystemEvent.h"
#include "market/TradingSystemExpHelper.h"
#include "market/TradingSystemShopInfoHelper.h"
#include "platform/base/Text.h"
#include "platform/widgets/Label.h"
#include "ui/parts/Utility.h"

namespace {

// The `state` of a slot after its sale. Until the money is taken the slot stays in columnList, and
// `cd` tells when the money is ready.
constexpr int isSold = 1;

// 30 of 120 gives 0.25. A total below 1, as when there is no config row, gives 0 instead of a
// division by zero.
float Part(int left, int all)
{
  return all < 1 ? 0 : static_cast<float>(left) / static_cast<float>(all);
}

const TradingSystemExpHelper& Levels()
{
  return *TradingSystemExpHelper::Instance();
}

}  // namespace

void TradingSystemShopInfo::Init(const std::shared_ptr<Vo::TransactionShops>& shopData, int buildingDefId)
{
  if (buildingDefId == -1) buildingDefId = TradingSystemShopInfoHelper::Instance()->GetDefaultBuildingDefId();
  m_BuildingConfig = ConfigManager::Find(&Vd_buildingConfig::buildingDefId, buildingDefId);
  m_BuildingTradingConfig = ConfigManager::Find(&Vd_building_tradeConfig::itemDefId, buildingDefId);
  if (m_BuildingTradingConfig)
    m_SpeedupInfo = GemSpeedupProxy::Instance()->GetGemSpeedupInfo(m_BuildingTradingConfig->coolDownId);
  // Comes before RefreshCanGetMoneyTime, which reads the merged shelves.
  TakeIn(shopData);
  newsCount_++;
  RefreshCanGetMoneyTime();
}

// Takes the shelves and the owner's name from the server's new record. Level, open shelves and adverts stay,
// as only the player changes them. A sale that is known already (the same `cd`) only gets the buyer's data.
void TradingSystemShopInfo::TakeIn(const std::shared_ptr<Vo::TransactionShops>& shopData)
{
  const bool isOther = !m_ShopData || !shopData || m_ShopData->userId != shopData->userId;
  // The exchange stands on the left so that it runs each time. On the right it would be skipped
  // for another owner's record, and the flag would stay set and throw away a later merge. The
  // record is then taken over as it is, not copied, so later changes write into the caller's
  // object.
  if (std::exchange(isWrong_, false) || isOther) {
    m_ShopData = shopData;
    return;
  }
  // A shelf that only the old record has is left alone, as the loop visits just the new one.
  for (const auto& [key, slot] : shopData->columnList) {
    const SlotPtr* held = m_ShopData->columnList.Get(key);
    // A `cd` of 0 means no sale yet, so two zeros don't count as the same sale. Held 0 and new 500
    // takes the new slot, which brings the sale in; held 500 and new 500 keeps the old slot
    // object.
    if (held && (*held)->cd != 0 && (*held)->cd == slot->cd) {
      (*held)->lvl = slot->lvl;
      (*held)->bName = slot->bName;
      (*held)->bHead = slot->bHead;
    } else {
      m_ShopData->columnList[key] = slot;
    }
  }
  m_ShopData->userName = shopData->userName;
  m_ShopData->userHead = shopData->userHead;
  m_ShopData->userLevel = shopData->userLevel;
}

int TradingSystemShopInfo::SpeedupCost(int seconds) const
{
  return m_SpeedupInfo ? m_SpeedupInfo->GetCost(std::max(seconds, 0)) : 0;
}

std::string TradingSystemShopInfo::townName() const
{
  return m_ShopData ? SentText::Name(m_ShopData->userName) : "";
}

bool TradingSystemShopInfo::IsMyShop() const
{
  const auto& user = UserDataManager::Instance()->user;
  return user && userId() == user->userId;
}

// Level

Vec2 TradingSystemShopInfo::shopExpRange() const
{
  // In a level that runs from 100 to 250, a shop with 160 gets {60, 150}.
  const int lower = Levels().GetShopLevelLowerExp(shopLevel());
  return {static_cast<float>(shopExp() - lower),
          static_cast<float>(Levels().GetShopLevelUpperExp(shopLevel()) - lower)};
}

int TradingSystemShopInfo::maxExpPerDay() const
{
  return m_BuildingTradingConfig ? m_BuildingTradingConfig->tradeExpLimitPerDay : 0;
}

void TradingSystemShopInfo::AddShopExp(int exp)
{
  TradingSystemDayExp& day = TradingSystemShopInfoHelper::Instance()->dayExp();
  // Brought up to date before the limit is tested. The sum belongs to the helper, so it is shared
  // by all shop objects.
  day.UpdateExp();
  // Without a config row the limit is 0, and a day's sum of 0 already stops here.
  if (!m_ShopData || day.exp >= maxExpPerDay()) return;
  day.exp += exp;
  m_ShopData->shopExp += exp;
  // The level follows from the total experience, so it is set after the gain has been added.
  m_ShopData->shopLevel = Levels().GetShopLevel(m_ShopData->shopExp);
}

TradingSystemShopLevelProgress TradingSystemShopInfo::GetLevelProgress() const
{
  // At the highest level `next` is the current level, so the last three values equal those of the
  // current level.
  const int next = std::min(shopLevel() + 1, Levels().GetMaxShopLevel());
  return {shopExp(),
          shopLevel(),
          Levels().GetShopLevelLowerExp(shopLevel()),
          Levels().GetShopLevelUpperExp(shopLevel()),
          next,
          Levels().GetShopLevelLowerExp(next),
          Levels().GetShopLevelUpperExp(next)};
}

// Places

int TradingSystemShopInfo::unlockSlotCountByLevel() const
{
  return Levels().GetSlotCountByLevel(shopLevel());
}

int TradingSystemShopInfo::maxUnlockSlotCountByLevel() const
{
  return Levels().GetSlotCountByLevel(Levels().GetMaxShopLevel());
}

int TradingSystemShopInfo::maxUnlockSlotCountByGem() const
{
  return m_BuildingTradingConfig ? m_BuildingTradingConfig->counterBuyLimit : 0;
}

int TradingSystemShopInfo::gemCountToUnlockSlot() const
{
  const int number = unlockSlotCountByGem();
  // The order of the tests matters: without a config row the maximum is 0, so the first test
  // returns before the pointer is used.
  if (number >= maxUnlockSlotCountByGem() || m_BuildingTradingConfig->counterBuyCosts.empty()) return 0;
  const auto& costs = m_BuildingTradingConfig->counterBuyCosts;
  // The number of places already bought is the index of the next price, and the last price goes on
  // for further ones. With costs 5, 10, 20, one bought place gives 10 and seven give 20.
  return costs[std::min(static_cast<size_t>(number), costs.size() - 1)];
}

TradingSystemShopInfo::SlotPtr TradingSystemShopInfo::GetSlotData(int slotNum) const
{
  // Null stands for a free shelf, a closed one or no record at all; callers that must tell these
  // apart use GetSlotState.
  const SlotPtr* slot = m_ShopData ? m_ShopData->columnList.Get(slotNum) : nullptr;
  return slot ? *slot : nullptr;
}

// After the open shelves come two closed ones: the next level opens the first, gems open the second.
TradingSystemShopSlotUnlockType TradingSystemShopInfo::GetUnlockType(int slotNum) const
{
  using enum TradingSystemShopSlotUnlockType;
  const bool isGrowing = shopLevel() < Levels().GetMaxShopLevel();
  const bool hasMoreForGems = unlockSlotCountByGem() < maxUnlockSlotCountByGem();
  const SlotPtr slot = GetSlotData(slotNum);
  // Goes first, so a filled shelf whose goods aren't collected shows this even if it is open.
  if (slot && !CollectorProxy::Instance()->IsCollected(slot->itemDefId)) return Collection;
  // With 6 open shelves and a level still to gain, shelf 7 is Level and shelf 8 is Gem, if more
  // can be bought. At the highest level there is no Level shelf, so 7 is Gem. None doesn't mean
  // open: shelf 9 gets it too.
  const int behind = slotNum - unlockSlotCount();
  if (behind == (isGrowing ? 2 : 1) && (hasMoreForGems || !isGrowing)) return Gem;
  return behind == 1 && isGrowing ? Level : None;
}

TradingSystemSlotState TradingSystemShopInfo::GetSlotState(int slotNum) const
{
  using enum TradingSystemSlotState;
  switch (GetUnlockType(slotNum)) {
    case TradingSystemShopSlotUnlockType::Level:
      return LevelUnlock;
    case TradingSystemShopSlotUnlockType::Gem:
      return GemUnlock;
    case TradingSystemShopSlotUnlockType::Collection:
      return CollectionUnlock;
    default:
      break;
  }
  const SlotPtr slot = GetSlotData(slotNum);
  if (!slot) return Empty;
  if (slot->state != isSold) return OnSaleNoSold;
  // With a `cd` of 1000 the shelf is Clearing at 990 and SoldNoGet at 1001.
  return slot->cd < ServerTime::Now() ? SoldNoGet : Clearing;
}

int TradingSystemShopInfo::slotsCountOnShelve() const
{
  return m_ShopData ? static_cast<int>(m_ShopData->columnList.size()) : 0;
}

int TradingSystemShopInfo::slotsCountCanBuy() const
{
  if (!m_ShopData) return 0;
  return static_cast<int>(std::ranges::count_if(m_ShopData->columnList,
                                                [](const auto& entry) { return entry.second->state == 0; }));
}

int TradingSystemShopInfo::allMoneyCanGet() const
{
  int money = 0;
  if (!m_ShopData) return money;
  for (const auto& [key, slot] : m_ShopData->columnList) {
    if (slot->state == isSold && slot->cd <= ServerTime::Now()) money += slot->price;
  }
  return money;
}

void TradingSystemShopInfo::RefreshCanGetMoneyTime()
{
  if (!m_ShopData) return;
  m_CanGetMontyTime = 0;
  for (const auto& [key, slot] : m_ShopData->columnList) {
    if (slot->state != isSold) continue;
    // While nothing has been found 0 is only a marker, so the first time is taken as it is; min
    // with 0 would stay 0. Times 900 and 700 give 900, then 700. The result is stored, so code
    // that changes a sold shelf must call this method again.
    m_CanGetMontyTime = m_CanGetMontyTime == 0 ? slot->cd : std::min(m_CanGetMontyTime, slot->cd);
  }
}

TradingSystemShopInfo::SlotPtr TradingSystemShopInfo::GetFirstSlotCanGet() const
{
  SlotPtr first;
  int firstNumber = 0;
  if (!m_ShopData) return first;
  for (const auto& [key, slot] : m_ShopData->columnList) {
    // The keys are text, so the order of the map needn't be that of the numbers. With "10" and "2"
    // both ready, shelf 2 is returned; a key that isn't a number is skipped.
    const auto number = Text::ToNumber<int>(key);
    // An unsold slot has `cd` 0, which is always in the past, so there the state has to decide.
    const bool isCounted = slot->cd == 0 ? slot->state == isSold : slot->cd <= ServerTime::Now();
    if (!number || !isCounted || (first && *number > firstNumber)) continue;
    first = slot;
    firstNumber = *number;
  }
  return first;
}

TradingSystemShopInfo::SlotPtr TradingSystemShopInfo::OnShelveSlot(int slotNum, int itemDefId, int itemCount,
                                                                   int itemPrice)
{
  if (GetSlotData(slotNum)) {
    Tell::Dialog("store_hint_noempty");
    return nullptr;
  }
  if (!m_ShopData) return nullptr;
  const auto slot = std::make_shared<Slot>();
  slot->itemDefId = itemDefId;
  slot->count = itemCount;
  slot->price = itemPrice;
  m_ShopData->columnList[slotNum] = slot;
  // GetShopInfo in the helper compares this count to find answers that were asked for before the
  // change. A new method that changes shelves must raise it too.
  changeCount_++;
  return slot;
}

void TradingSystemShopInfo::OffShelveSlot(int slotNum)
{
  if (m_ShopData) m_ShopData->columnList.erase(slotNum);
  changeCount_++;
  // The removed shelf may have been the one with the earliest time.
  RefreshCanGetMoneyTime();
}

void TradingSystemShopInfo::OpenPlace()
{
  if (m_ShopData) m_ShopData->unlockNum++;
  changeCount_++;
}

void TradingSystemShopInfo::Send(StatusRequest& request, const EntityList& money, const ServiceFail2& failed)
{
  // Holding `self` keeps the shop alive until the answer comes. shared_from_this needs an owner,
  // so the shop must have been made as a shared_ptr.
  const auto undo = [self = shared_from_this(), money] {
    for (const EntityData& sum : money) {
      // Reverses each sum: 5 gems paid are added again, 20 tokens gained are taken off.
      const bool wasPaid = sum.behaviourType == EntityBehaviourType::Consume;
      UserDataManager::Instance()->AddCurrency(sum.itemDefId, wasPaid ? sum.count : -sum.count, false);
    }
    // Set before the broadcast, since a listener may fetch the shop at once and that record must
    // already find the flag.
    self->isWrong_ = true;
    Messenger::Broadcast(TradingSystemEvent::UpdateShopInfo, {true});
  };
  request.DoWithFailHandle(
      [undo](bool isDone) {
        if (!isDone) undo();
      },
      [undo, failed](FailResponse& response) {
        failed(response);
        undo();
      });
}

TradingSystemShopInfo::SlotPtr TradingSystemShopInfo::BuySlotItem(int slotNum)
{
  const SlotPtr slot = GetSlotData(slotNum);
  if (!slot) return nullptr;
  const UserDataManager& me = *UserDataManager::Instance();
  // `slot` is the object in the record itself, so these lines change the shop directly.
  slot->state = isSold;
  slot->bUid = me.user ? me.user->userId : 0;
  slot->lvl = me.UserLevel();
  slot->bName = me.verdaniaInfo ? SentText::Name(me.verdaniaInfo->info) : "";
  slot->bHead = me.personalInfo.playerIconId;
  // At time 1000 with a dealFinishTime of 60 the money is ready at 1060. Without a config row it
  // is ready at once.
  slot->cd = ServerTime::Now() + (m_BuildingTradingConfig ? m_BuildingTradingConfig->dealFinishTime : 0);
  changeCount_++;
  RefreshCanGetMoneyTime();
  return slot;
}

// Adverts

bool TradingSystemShopInfo::isInAdTime() const
{
  const int now = ServerTime::Now();
  // Both ends count: an advert begun at 1000 with a duration of 300 runs from 1000 to 1300.
  return m_ShopData && m_ShopData->advertise == 1 && adBeginTime() <= now && now <= adEndTime();
}

int TradingSystemShopInfo::adEndTime() const
{
  return adBeginTime() + (m_BuildingTradingConfig ? m_BuildingTradingConfig->adDuration : 0);
}

int TradingSystemShopInfo::leftAdTime() const
{
  return ServerTime::Until(adEndTime());
}

float TradingSystemShopInfo::leftAdTimePercent() const
{
  return Part(leftAdTime(), adEndTime() - adBeginTime());
}

int TradingSystemShopInfo::adCDBeginTime() const
{
  // The record holds only the end of the pause, so its beginning is counted back: end 5000 and
  // adCooldown 600 give 4400.
  return m_BuildingTradingConfig ? adCDEndTime() - m_BuildingTradingConfig->adCooldown : 0;
}

int TradingSystemShopInfo::leftAdCdTime() const
{
  return ServerTime::Until(adCDEndTime());
}

float TradingSystemShopInfo::leftAdCdTimePercent() const
{
  return Part(leftAdCdTime(), adCDEndTime() - adCDBeginTime());
}

void TradingSystemShopInfo::PutAd()
{
  if (!m_ShopData) return;
  m_ShopData->beginAd = ServerTime::Now();
  m_ShopData->advertise = 1;
  changeCount_++;
}

void TradingSystemShopInfo::CloseAd()
{
  if (m_ShopData) m_ShopData->beginAd = m_ShopData->advertise = 0;
  changeCount_++;
}

void TradingSystemShopInfo::BeginAdCd()
{
  if (m_ShopData && m_BuildingTradingConfig)
    m_ShopData->nextCD = ServerTime::Now() + m_BuildingTradingConfig->adCooldown;
}

void TradingSystemShopInfo::EndAdCd()
{
  if (m_ShopData) m_ShopData->nextCD = 0;
}

void TradingSystemShopInfo::UpdateAd()
{
  // Can be called again and again: CloseAd sets `advertise` to 0, so the next call returns here.
  if (!m_ShopData || !m_BuildingTradingConfig || m_ShopData->advertise != 1 || leftAdTime() > 0) return;
  // Must come before CloseAd, which sets beginAd to 0 and so changes adEndTime(). An advert that
  // ended at 1300 with a pause of 600 gives 1900, even if this runs at 1500.
  m_ShopData->nextCD = adEndTime() + m_BuildingTradingConfig->adCooldown;
  CloseAd();
}

void TradingSystemShopInfo::RefreshHeadUI(const Ref<Object>& go) const
{
  if (!go) return;
  Utility::RefreshUserHeadUI(go, headId(), userLevel(), "", townName());
  Utility::SetPicture(go, "sprite_shop_level_bg", Levels().GetShopLevelIcon(shopLevel()));
  const auto level = Utility::FindComponent<Label>(go, "lb_shop_level");
  // Widgets without this label still get the head and the level's picture.
  if (!level) return;
  level->SetText(std::to_string(shopLevel()));
  level->outline = Levels().GetShopLevelOutlineColor(shopLevel());
}
