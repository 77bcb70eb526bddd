#pragma once

#include <map>
#include <optional>

#include "config/data/orders.h"
#include "core/news/Proxy.h"
#include "net/records/orders.h"
#include "net/records/profile.h"
#include "orders/letters/OrderBoardInfo.h"
#include "orders/letters/OrderBoardType.h"

// The boards of a town with their orders, and whether a reward waits at the truck. Rewards come only in the
// player's own town.
class OrderProxy : public Proxy<OrderProxy>, public IProxy {
 public:
  static constexpr int letterBoard = OrderBoardType::normal_order_board_id;

  bool IsInitGameWaitClickReward = false;  // a reward from an earlier login waits
  std::shared_ptr<Vo::OrderBoardReward> InitGameOrderBoardReward;
  bool IsGamingGetOrderReward = false;  // an order was delivered since the login
  NormalOrderInfoPtr GamingOrderReward;
  bool IsTrackRewardArrive = false;  // the truck is back with the reward of that order
  bool IsFirstCompletion = false;    // the first delivered order was celebrated

  void NewOrClear() override { mBoardDic.clear(); }
  void Init(const GameInitAck& ack) override;

  OrderBoardInfoPtr GetBoardById(int boardId, bool bCreateNew);  // none when the id isn't in the table
  int BuildingDefId2BoardId(int buildingDefId) const;            // 0 when the building isn't an order board
  // With a `boardId` of 0 it looks for the board that has this place.
  NormalOrderInfoPtr GetNormalOrderDataByPosition(int boardId, int position);
  static const Vd_order_boardConfig* BoardWithPosition(int position);

  // Puts an order from the server on its place. None when it has no place.
  NormalOrderInfoPtr ParseServerNormalOrder(const Vo::Order& record);
  void ParseOrderReward(const Vo::MapOf<Vo::OrderBoardReward>& records);
  // The reward for the order of this place, if one waits. The bonus isn't added yet.
  std::shared_ptr<Vo::OrderBoardReward> WaitingReward(int position) const;
  // If more rewards wait, the truck shows the next one.
  void OnRewardTaken(int position);
  void InitProfileInfo(const Vo::MapOf<Vo::ModuleProfileInfo>& profile);
  void SetFirstCompletion(bool isCelebrated) { IsFirstCompletion = isCelebrated; }

  bool HasRewardOnTruck() const;  // the truck is at home with it
  // Whether the player has ever sent a letter.
  bool HasSentLetter() const
  {
    return IsInitGameWaitClickReward || IsGamingGetOrderReward || IsFirstCompletion;
  }
  // Whether an order can be delivered or a reward waits on the truck.
  bool HasSomethingToDo(const OrderBoardInfo& board) const;

 private:
  std::map<int, OrderBoardInfoPtr> mBoardDic;
  Vo::MapOf<Vo::OrderBoardReward> left_;  // rewards of earlier deliveries, by the places of their orders
};
