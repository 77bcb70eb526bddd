/*
 * Holds the server's record of the stall beside its config and works out counters, prices and
 * times from the two. A missing record or config counts as 0 in these sums, so callers need no
 * null checks. InitShopData takes an answer and rebuilds the slot list from it, while lastTime
 * tells one sale from the next.
 */
#include "stall/FlowerLittleShopData.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "core/time/ServerTime.h"
#include "items/town/FriendProxy.h"
#include "net/AppData.h"
#include "platform/device/Preferences.h"

namespace {

// After the end of the list its last value is used.
int StepAt(const std::vector<int>& steps, int place)
{
  // With steps 10, 20, 30, place 1 gives 20 and place 5 gives 30. An empty list must be caught
  // first, or the upper bound would be -1.
  if (steps.empty()) return 0;
  return steps[std::clamp(place, 0, static_cast<int>(steps.size()) - 1)];
}

}  // namespace

// The argument isn't used, as there is only one kind of stall.
void FlowerLittleShopData::InitShopConfig(int)
{
  m_ShopConfig = ConfigManager::Find<Vd_building_stallConfig>();
}

void FlowerLittleShopData::InitShopData(const std::shared_ptr<Vo::FlowerShop>& shopData)
{
  // An equal lastTime means the same sale: the counts are taken over, but the goods go through
  // MergeGoods. A null answer empties the record.
  if (!m_ShopData || !shopData || m_ShopData->lastTime != shopData->lastTime) {
    m_ShopData = shopData;
  } else {
    m_ShopData->costCount = shopData->costCount;
    m_ShopData->friendCount = shopData->friendCount;
    MergeGoods(*shopData);
  }
  // References into goodsList() are invalid after this.
  m_ListSlotData.clear();
  if (!m_ShopData) return;
  for (const auto& entry : m_ShopData->flowerItemList) {
    const int index = static_cast<int>(m_ListSlotData.size());
    m_ListSlotData.emplace_back().Init(entry.second, index);
  }
}

// If the answer brings the same goods, keep the known ones: the player may have bought some since the
// request.
void FlowerLittleShopData::MergeGoods(const Vo::FlowerShop& shop)
{
  auto& known = m_ShopData->flowerItemList;
  const auto isKnown = [&](const auto& entry) {
    const auto* old = known.Get(entry.first);
    if (!old || !*old || !entry.second) return false;
    return (*old)->id == entry.second->id && (*old)->type == entry.second->type;
  };
  const auto& offered = shop.flowerItemList;
  // One differing entry replaces the whole list. An empty offer counts as known and changes
  // nothing.
  if (!std::all_of(offered.begin(), offered.end(), isKnown)) known = offered;
}

void FlowerLittleShopData::Clear()
{
  m_ShopData = nullptr;
  m_ListSlotData.clear();
}

int FlowerLittleShopData::leftDiamondUnlockSlotCount() const
{
  return m_ShopConfig ? m_ShopConfig->counterBuyLimit - diamondUnlockSlotCount() : 0;
}

int FlowerLittleShopData::currentDiamondCountForUnlock() const
{
  // The number already bought is the index, so the first counter costs entry 0.
  return m_ShopConfig ? StepAt(m_ShopConfig->counterBuyCosts, diamondUnlockSlotCount()) : 0;
}

int FlowerLittleShopData::leftFriendUnlockSlotCount() const
{
  return m_ShopConfig ? m_ShopConfig->counterFriendLimit - friendUnlcokSlotCount() : 0;
}

int FlowerLittleShopData::currentFriendCountForUnlock() const
{
  return m_ShopConfig ? StepAt(m_ShopConfig->counterFriendRequires, friendUnlcokSlotCount()) : 0;
}

int FlowerLittleShopData::leftNeedFriendCountForUnlock() const
{
  // Zero or less when there are enough friends: 5 required and 7 present give -2.
  return m_ShopConfig ? currentFriendCountForUnlock() - FriendProxy::Instance()->allFriendCount() : 0;
}

int FlowerLittleShopData::totalUnlockSlotCount() const
{
  return defaultSlotCount() + diamondUnlockSlotCount() + friendUnlcokSlotCount();
}

std::int64_t FlowerLittleShopData::shopEndRefreshTime() const
{
  // Widened before the addition so that a late time plus refreshCd can't overflow an int.
  return std::int64_t(shopBeginRefreshTime()) + (m_ShopConfig ? m_ShopConfig->refreshCd : 0);
}

int FlowerLittleShopData::leftRefreshTime() const
{
  // For a sale begun at 1000 with refreshCd 600, at 1200 this is -200 + 600 = 400.
  return ServerTime::Until(shopBeginRefreshTime()) + (m_ShopConfig ? m_ShopConfig->refreshCd : 0);
}

void FlowerLittleShopData::ResetRefreshCd()
{
  if (m_ShopData) m_ShopData->lastTime = ServerTime::Now();
}

std::string FlowerLittleShopData::__keyForCurrentSale() const
{
  // The end time gives each sale its own key, so an old mark doesn't hide a new sale. It depends
  // on refreshCd, so InitShopConfig must run before the mark is read or set.
  return ms_KeyForCurrentSale + std::to_string(AppData::USER_ID) + std::to_string(shopEndRefreshTime());
}

bool FlowerLittleShopData::hasClickedForCurrentSale() const
{
  return Preferences::Has(__keyForCurrentSale());
}

void FlowerLittleShopData::ClickForCurrentSale()
{
  Preferences::SetInt(__keyForCurrentSale(), 1);
}
