#pragma once

#include <map>

#include "core/news/Proxy.h"
#include "net/records/orders.h"
#include "orders/houses/FunctionalBuildingInfo.h"

// The orders of the houses, the friendships with their owners, and how many orders of each kind were
// delivered today.
class FunctionalBuildingProxy : public Proxy<FunctionalBuildingProxy>, public IProxy {
 public:
  void NewOrClear() override {}  // `Init` replaces everything
  void Init(const GameInitAck& ack) override;

  std::shared_ptr<Vo::Order> GetUserOrderByOrderType(int orderType) const;
  void RefreshOrderInfo(const std::shared_ptr<Vo::Order>& order);
  std::shared_ptr<Vo::OrderBuildingFriendship> GetBuildingFriendship(int friendshipId) const;
  void AddFriendshipExp(int friendshipId, int points);

  // Makes new objects from the current records.
  FunctionalBuildingInfoPtr GetFunctionalBuildingInfo(int buildingDefId) const;
  FunctionalBuildingInfoPtr GetInfoByFriendshipId(int friendshipId) const;
  std::shared_ptr<FunctionalBuildingOrderInfo> GetFunctionBuildingOrderInfo(int orderType) const;

  // Today's numbers, by the kind of order. The player pays for a reset to get more orders after the limit.
  void AddOrderFinishedCount(int orderType) { m_DicFinishedOrderCount[orderType]++; }
  void AddOrderFinishedResetCount(int orderType) { m_DicFinishedOrderResetCount[orderType]++; }
  void ResetOrderFinishedCount(int orderType) { m_DicFinishedOrderCount.erase(orderType); }
  void ResetOrderFinishedResetCount(int orderType) { m_DicFinishedOrderResetCount.erase(orderType); }
  int GetCurrentOrderFinishCount(int orderType) const { return Of(m_DicFinishedOrderCount, orderType); }
  int GetCurrentOrderFinishResetCount(int orderType) const
  {
    return Of(m_DicFinishedOrderResetCount, orderType);
  }
  int GetCountUpperLimit(int orderType) const;
  bool IsReachCountUpperLimit(int orderType) const;
  int GetCostForOrderResetCount(int orderType) const;
  static int NextDay();  // when all counts start again, in the server's seconds

 private:
  using Counts = std::map<int, int>;
  static int Of(const Counts& counts, int orderType);
  static Counts Read(const GameInitAck& ack, const char* entry);

  Vo::MapOf<Vo::Order> m_DicUserAllOrders;
  Vo::MapOf<Vo::OrderBuildingFriendship> m_DicAllBuildingFriendship;
  Counts m_DicFinishedOrderCount, m_DicFinishedOrderResetCount;
};
