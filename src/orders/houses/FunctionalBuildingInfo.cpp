/*
 * Answers what a house's order needs, how far the friendship has come and which rewards are open,
 * by joining the configuration, the server's record and the counts kept in the proxy. Setting up
 * runs from `InitConfig` through `InitWithFriendshipId` and `InitData` to `InitOrder`, and the
 * later steps use what the earlier ones stored. Missing configuration or records give -1, 0, null
 * or an empty list, so callers have to test for these.
 */
#include "orders/houses/FunctionalBuildingInfo.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/data/constants.h"
#include "config/data/player.h"
#include "core/time/ServerTime.h"
#include "items/goods/GemSpeedupProxy.h"
#include "items/town/UserDataManager.h"
#include "orders/houses/FunctionalBuildingProxy.h"
#include "orders/letters/OrderProxy.h"
#include "platform/base/Text.h"

namespace {

// The numbers may come as text in quotation marks: "3" gives 3. Text without a number gives 0,
// which then counts as rank 0.
int NumberOf(const std::string& text)
{
  return Text::ToNumber<int>(Text::Trim(text, "\"")).value_or(0);
}

template <class List>
EntityList Entities(const List& entries)
{
  EntityList entities;
  for (const auto& [entityId, count] : entries) {
    if (!entityId.empty()) entities.emplace_back(entityId, count);
  }
  return entities;
}

EntityList RewardsOf(const Vd_building_specialConfig& row, int level)
{
  switch (level) {
    case 1:
      return Entities(row.friendLevelUpReward_1s);
    case 2:
      return Entities(row.friendLevelUpReward_2s);
    case 3:
      return Entities(row.friendLevelUpReward_3s);
    case 4:
      return Entities(row.friendLevelUpReward_4s);
    default:
      return Entities(row.friendLevelUpReward_5s);
  }
}

}  // namespace

// The order

FunctionalBuildingOrderInfo::FunctionalBuildingOrderInfo(int orderId, int position, EntityList require,
                                                         EntityList rewards, EntityList exRewards,
                                                         std::int64_t refreshTime)
    : m_OrderConfig(ConfigManager::Find(&Vd_orderConfig::orderId, orderId)),
      m_Position(position),
      m_ListRequire(std::move(require)),
      m_ListRewards(std::move(rewards)),
      m_ListExRewards(std::move(exRewards)),
      m_RefreshTime(refreshTime)
{
  // Goods without item data are dropped here, so neither the window nor `CanGetRewards` meets
  // them. If none is left, the order counts as ready to deliver, as `all_of` is true for an empty
  // list.
  std::erase_if(m_ListRequire, [](const EntityData& thing) { return !thing.itemInfo; });
}

EntityList FunctionalBuildingOrderInfo::allRewards() const
{
  EntityList all = m_ListRewards;
  all.insert(all.end(), m_ListExRewards.begin(), m_ListExRewards.end());
  return all;
}

bool FunctionalBuildingOrderInfo::isCooling() const
{
  // The refresh second itself still counts as cooling: with a refresh time of 1000 this is true at
  // 1000 and false at 1001. At the daily limit it is false, so the two kinds of wait exclude each
  // other.
  if (!m_OrderConfig || m_RefreshTime < ServerTime::Now()) return false;
  return !isReachCountUpperLimit();
}

bool FunctionalBuildingOrderInfo::CanGetRewards() const
{
  return std::all_of(m_ListRequire.begin(), m_ListRequire.end(),
                     [](const EntityData& thing) { return thing.currCount() >= thing.count; });
}

int FunctionalBuildingOrderInfo::Type() const
{
  return m_OrderConfig ? m_OrderConfig->orderType : -1;
}

int FunctionalBuildingOrderInfo::countUpperLimit() const
{
  // Like the two methods below, this asks the proxy on each call, so an order already held notices
  // a reset or a new day without being rebuilt.
  return FunctionalBuildingProxy::Automatic()->GetCountUpperLimit(Type());
}

bool FunctionalBuildingOrderInfo::isReachCountUpperLimit() const
{
  return FunctionalBuildingProxy::Automatic()->IsReachCountUpperLimit(Type());
}

int FunctionalBuildingOrderInfo::costForOrderResetCount() const
{
  return FunctionalBuildingProxy::Automatic()->GetCostForOrderResetCount(Type());
}

// The house

void FunctionalBuildingInfo::InitConfig(int buildingDefId)
{
  m_BuildingDefId = buildingDefId;
  const auto* row = ConfigManager::Find<Vd_building_specialConfig>([=](const auto& other) {
    const auto& ids = other.buildingDefIds;
    return std::find(ids.begin(), ids.end(), buildingDefId) != ids.end();
  });
  if (row) InitWithFriendshipId(row->friendlyType);
}

void FunctionalBuildingInfo::InitWithFriendshipId(int friendshipId)
{
  m_GemSpeedupInfo = nullptr;
  m_Config = ConfigManager::Find(&Vd_building_specialConfig::friendlyType, friendshipId);
  if (!m_Config) return;
  MakePoints();
  if (m_Config->coolDownId != -1)
    m_GemSpeedupInfo = GemSpeedupProxy::Instance()->GetGemSpeedupInfo(m_Config->coolDownId);
  InitData(FunctionalBuildingProxy::Automatic()->GetBuildingFriendship(m_Config->friendlyType));
}

void FunctionalBuildingInfo::InitData(const std::shared_ptr<Vo::OrderBuildingFriendship>& record)
{
  if (!record) return;
  // Has to come before `InitOrder`, because `GetOrderType` without a level reads the level from
  // this record. A null record leaves the previous one in place.
  m_Data = record;
  InitOrder(GetOrderType());
}

void FunctionalBuildingInfo::InitOrder(int orderType)
{
  m_OrderInfo = FunctionalBuildingProxy::Automatic()->GetFunctionBuildingOrderInfo(orderType);
  // Also set when the proxy has no order. The controller takes valid without an order as the sign
  // to ask again at the next tap.
  m_IsValid = true;
}

void FunctionalBuildingInfo::MakePoints()
{
  constexpr int notThere = -1;
  m_ListFriendlyPoint.clear();
  int before = 0;
  for (int level = 1; level <= MaxFriendshipLevel; level++) {
    const int points = GetFriendshipMax(level);
    if (points == notThere) continue;
    // `points` is the total for a level, and the increase is counted from the level before: totals
    // of 10, 30 and 60 give steps of 10, 20 and 30. A configured -1 leaves the level out.
    m_ListFriendlyPoint.push_back({level, points, points - before, GetOrderType(level),
                                   RewardsOf(*m_Config, level), GetResourceId(level), m_Config->npcIcon});
    before = points;
  }
}

int FunctionalBuildingInfo::Level(int level) const
{
  if (level != -1) return level;
  return m_Data ? m_Data->friendshipLevel : -1;
}

int FunctionalBuildingInfo::GetOrderType(int level) const
{
  if (!m_Config) return -1;
  for (const auto& type : m_Config->orderTypes) {
    if (NumberOf(type.rank) == Level(level)) return type.orderType;
  }
  return -1;
}

int FunctionalBuildingInfo::GetFriendshipMax(int level) const
{
  if (!m_Config) return 0;
  for (const auto& step : m_Config->friendLevels) {
    if (NumberOf(step.rank) == Level(level)) return step.value;
  }
  return 0;
}

int FunctionalBuildingInfo::GetResourceId(int level) const
{
  if (!m_Config) return -1;
  const std::string* const pictures[] = {&m_Config->ResourceBase, &m_Config->Resource_1,
                                         &m_Config->Resource_2,   &m_Config->Resource_3,
                                         &m_Config->Resource_4,   &m_Config->Resource_5};
  // Level 0 is the picture before the first friendship level. The array ends at 5, so
  // `MaxFriendshipLevel` must not exceed that.
  return level >= 0 && level <= MaxFriendshipLevel ? NumberOf(*pictures[level]) : 0;
}

int FunctionalBuildingInfo::GetBoarderId() const
{
  const auto* board = OrderProxy::BoardWithPosition(GetOrderType());
  return board ? board->orderBoardId : -1;
}

int FunctionalBuildingInfo::GetGemSpeedUpCost(int secondsLeft) const
{
  return m_GemSpeedupInfo ? m_GemSpeedupInfo->GetCost(secondsLeft) : -1;
}

// Calculated from the points, as the level in the record may be too low.
std::shared_ptr<FunctionalBuildingFriendlyProgress> FunctionalBuildingInfo::GetCurrentProgress() const
{
  if (!m_Data) return nullptr;
  const auto& steps = m_ListFriendlyPoint;
  const auto progress = std::make_shared<FunctionalBuildingFriendlyProgress>();
  progress->currPoints = m_Data->friendshipExp;
  progress->maxLevel = static_cast<int>(steps.size());
  // Goes down from the top until the points suffice, so the totals must rise from step to step.
  // With steps at 10, 30 and 60, 35 points give level 2, the next goal 60 and a rate of (35 - 30)
  // / 30, about 0.17.
  size_t reached = steps.size();
  while (reached > 0 && progress->currPoints < steps[reached - 1].maxPoints) reached--;
  progress->currLevel = static_cast<int>(reached);
  int from = 0;
  if (reached > 0) {
    const auto& now = steps[reached - 1];
    from = now.maxPoints;
    progress->currResource = now.resource;
    progress->currRewards = now.rewards;
    progress->iconResource = now.iconResource;
  } else {
    progress->currResource = GetResourceId(0);
  }
  // Without steps there is no next one, and `steps.size() - 1` below would wrap around to a huge
  // index.
  if (steps.empty()) return progress;
  const auto& next = steps[std::min(reached, steps.size() - 1)];
  progress->nextPoints = next.maxPoints;
  progress->nextResource = next.resource;
  progress->nextRewards = next.rewards;
  if (reached < steps.size() && next.increasePoints > 0)
    progress->currPointsRate =
        static_cast<float>(progress->currPoints - from) / static_cast<float>(next.increasePoints);
  return progress;
}

int FunctionalBuildingInfo::GetCurrentRewardLevel() const
{
  int highest = 0;
  if (!m_Data) return highest;
  for (const auto& [level, time] : m_Data->rewardRecord) highest = std::max(highest, NumberOf(level));
  return highest == MaxFriendshipLevel ? -1 : highest;
}

bool FunctionalBuildingInfo::CanGetRewards() const
{
  const int claimed = GetCurrentRewardLevel();
  // Claimed 2 and level 3 gives true, claimed 3 gives false. Without the test for -1, a house
  // whose top reward has been claimed would seem to have another one.
  return m_Data && claimed != -1 && claimed < m_Data->friendshipLevel;
}

EntityList FunctionalBuildingInfo::GetPossibilityData() const
{
  EntityList drops;
  const auto* constants = ConfigManager::Find<Vd_gameConfig>();
  if (!constants) return drops;
  const int level = UserDataManager::Automatic()->UserLevel();
  for (const auto& extra : constants->orderExtraDrops) {
    if (extra.type != std::to_string(GetOrderType())) continue;
    // A player at level 12 can get a row for level 10, but not one for level 15.
    const auto* row = ConfigManager::Find<Vd_game_global_dropConfig>(
        [&](const auto& drop) { return drop.dropType == extra.extraDropId && drop.level <= level; });
    if (!row) continue;
    for (const auto& item : row->dropItems) {
      const EntityData drop(item.itemId, row->time);
      if (drop.moduleType != EntityBehaviourModuleType::None) drops.push_back(drop);
    }
  }
  return drops;
}
