#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "config/data/buildings.h"
#include "config/data/orders.h"
#include "items/goods/EntityData.h"
#include "net/records/orders.h"

class SpeedupConfigInfo;

// The current order of a house.
class FunctionalBuildingOrderInfo {
 public:
  FunctionalBuildingOrderInfo(int orderId, int position, EntityList require, EntityList rewards,
                              EntityList exRewards, std::int64_t refreshTime);

  const Vd_orderConfig* orderConfig() const { return m_OrderConfig; }
  int position() const { return m_Position; }
  const EntityList& require() const { return m_ListRequire; }
  const EntityList& rewards() const { return m_ListRewards; }
  const EntityList& exRewards() const { return m_ListExRewards; }
  EntityList allRewards() const;
  // The order can be delivered from this second of the server's clock on.
  std::int64_t refreshTime() const { return m_RefreshTime; }
  void SetRefreshTime(std::int64_t time) { m_RefreshTime = time; }

  bool isCooling() const;
  bool CanGetRewards() const;  // whether all goods are there
  // The number of orders for one day. The player can pay to get more.
  int countUpperLimit() const;
  bool isReachCountUpperLimit() const;
  int costForOrderResetCount() const;

 private:
  int Type() const;

  const Vd_orderConfig* m_OrderConfig;
  int m_Position;
  EntityList m_ListRequire, m_ListRewards, m_ListExRewards;
  std::int64_t m_RefreshTime;
};

// One level of a friendship.
struct FunctionalBuildingFriendlyPointInfo {
  int level = -1;
  int maxPoints = 0;       // points to reach this level, counted from zero
  int increasePoints = 0;  // points from the level before
  int orderType = -1;
  EntityList rewards;
  int resource = -1;  // picture of the owner
  std::string iconResource;
};

// The progress of a friendship.
struct FunctionalBuildingFriendlyProgress {
  int currPoints = 0, nextPoints = 0;
  int currLevel = 0, maxLevel = 0;
  float currPointsRate = 0;  // progress to the next level, from 0 to 1
  int currResource = -1, nextResource = -1;
  std::string iconResource;
  EntityList currRewards, nextRewards;
};

// A house whose owner becomes the player's friend by orders. All objects for the same house share the records
// of `FunctionalBuildingProxy`.
class FunctionalBuildingInfo {
 public:
  static constexpr int MaxFriendshipLevel = 5;

  void InitConfig(int buildingDefId);
  void InitWithFriendshipId(int friendshipId);
  void InitOrder(int orderType);

  int buildingDefId() const { return m_BuildingDefId; }
  const Vd_building_specialConfig* config() const { return m_Config; }
  const std::shared_ptr<SpeedupConfigInfo>& gemSpeedupConfig() const { return m_GemSpeedupInfo; }
  const std::shared_ptr<FunctionalBuildingOrderInfo>& orderInfo() const { return m_OrderInfo; }
  const std::shared_ptr<Vo::OrderBuildingFriendship>& data() const { return m_Data; }
  // False while the server is asked for the next order.
  bool IsValid() const { return m_IsValid; }
  void SetIsValid(bool isValid) { m_IsValid = isValid; }

  int GetMaxFriendshipLevel() const { return MaxFriendshipLevel; }
  // For one level of the friendship; -1 means the current level.
  int GetOrderType(int level = -1) const;
  int GetFriendshipMax(int level = -1) const;
  int GetResourceId(int level) const;
  int GetBoarderId() const;
  int GetGemSpeedUpCost(int secondsLeft) const;  // -1 when the wait can't be ended for gems
  std::shared_ptr<FunctionalBuildingFriendlyProgress> GetCurrentProgress() const;
  int GetCurrentRewardLevel() const;  // the highest level whose reward was taken; -1 when all were taken
  bool CanGetRewards() const;
  EntityList GetPossibilityData() const;  // items that may come in addition to the reward

 private:
  void InitData(const std::shared_ptr<Vo::OrderBuildingFriendship>& record);
  void MakePoints();
  int Level(int level) const;

  int m_BuildingDefId = -1;
  const Vd_building_specialConfig* m_Config = nullptr;
  std::vector<FunctionalBuildingFriendlyPointInfo> m_ListFriendlyPoint;
  std::shared_ptr<SpeedupConfigInfo> m_GemSpeedupInfo;
  std::shared_ptr<FunctionalBuildingOrderInfo> m_OrderInfo;
  std::shared_ptr<Vo::OrderBuildingFriendship> m_Data;
  bool m_IsValid = false;
};
using FunctionalBuildingInfoPtr = std::shared_ptr<FunctionalBuildingInfo>;
