#pragma once

#include <memory>
#include <vector>

#include "config/data/orders.h"
#include "config/data/player.h"
#include "items/goods/EntityData.h"

class OrderBoardInfo;
class SpeedupConfigInfo;

// An order on its place of the board: the goods, the rewards, and the wait after it. A new order from the
// server for this place makes a new object.
class NormalOrderInfo {
 public:
  NormalOrderInfo(const Vd_orderConfig* config, const std::shared_ptr<OrderBoardInfo>& board,
                  EntityList materials, EntityList reward, int coolDown);

  const Vd_orderConfig* orderConfig;
  EntityList needMaterialEntitys, serverCompleteRewardEntitys;
  int coolDown;                 // when the wait for a new order ends, in the server's seconds
  bool isInSendingMsg = false;  // it was refused or delivered, and the server hasn't answered yet

  std::shared_ptr<OrderBoardInfo> boardInfo() const { return board_.lock(); }  // none after its town was left
  int position() const { return orderConfig->orderType; }

  int SecondsToRest() const;
  bool isCoolDown() const { return SecondsToRest() > 0; }
  bool isMaterialFull() const;
  // One order in a certain number gives more. These are the number of orders since the last one, whether this
  // order gives more, and how much.
  int BonusProgress() const;
  bool isBonusNow() const;
  double orderBonusRate() const;
  EntityList clientCompleteRewardEntitys() const;  // including the bonus

  int coolCost() const;  // gems to end the wait now
  EntityData coolCostEntity() const;

 private:
  std::weak_ptr<OrderBoardInfo> board_;
};
using NormalOrderInfoPtr = std::shared_ptr<NormalOrderInfo>;

// A board with its orders, sorted by their places.
class OrderBoardInfo {
 public:
  OrderBoardInfo(const Vd_order_boardConfig* tboardconfig, const Vd_game_speedupConfig* speedup);

  const Vd_order_boardConfig* boardConfig;
  std::vector<NormalOrderInfoPtr> orders;
  std::shared_ptr<SpeedupConfigInfo> speedUpConfig;
  int FinishedOrderNum = 0;  // number of all orders that were ever delivered
  int TrackArriveTime = 0;   // when the truck comes back; 0 while it is at home
  bool bUnlock = true;       // the player's level is high enough for at least one place

  NormalOrderInfoPtr At(int position) const;
  void Put(const NormalOrderInfoPtr& order);  // replaces the order on this place
};
using OrderBoardInfoPtr = std::shared_ptr<OrderBoardInfo>;
