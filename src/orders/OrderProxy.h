#pragma once

#include <map>
#include <optional>

#include "config/data/orders.h"
#include "core/Proxy.h"
#include "net/records/orders.h"
#include "net/records/profile.h"
#include "orders/OrderBoardInfo.h"

// The boards of a town with their letters, and whether the pay of a delivered one waits at the truck. Only
// the own town's truck brings any.
class OrderProxy : public Proxy<OrderProxy>, public IProxy {
 public:
  static constexpr int letterBoard = 16020001;

  bool IsInitGameWaitClickReward = false;  // some was left from before this login
  std::shared_ptr<Vo::OrderBoardReward> InitGameOrderBoardReward;
  bool IsGamingGetOrderReward = false;  // a letter was delivered since,
  NormalOrderInfoPtr GamingOrderReward;
  bool IsTrackRewardArrive = false;  // and the truck is back
  bool IsFirstCompletion = false;    // the first letter was celebrated

  void NewOrClear() override { mBoardDic.clear(); }
  void Init(const GameInitAck& ack) override;

  OrderBoardInfoPtr GetBoardById(int boardId, bool bCreateNew);  // none for an id that no table knows
  int BuildingDefId2BoardId(int buildingDefId) const;            // 0 for another building
  // On the board that has this place, unless one is named.
  NormalOrderInfoPtr GetNormalOrderDataByPosition(int boardId, int position);
  static const Vd_order_boardConfig* BoardWithPosition(int position);

  // Puts a letter of the server on its place. Nothing for one that has none.
  NormalOrderInfoPtr ParseServerNormalOrder(const Vo::Order& record);
  void ParseOrderReward(const Vo::MapOf<Vo::OrderBoardReward>& records);
  void InitProfileInfo(const Vo::MapOf<Vo::ModuleProfileInfo>& profile);
  void SetFirstCompletion(bool isCelebrated) { IsFirstCompletion = isCelebrated; }

  // A letter can be delivered, or the truck is back with the pay of one.
  bool HasSomethingToDo(const OrderBoardInfo& board) const;

 private:
  std::map<int, OrderBoardInfoPtr> mBoardDic;
};
