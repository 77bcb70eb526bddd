#pragma once

#include <memory>
#include <vector>

#include "config/data/orders.h"
#include "config/data/player.h"
#include "items/EntityData.h"

class OrderBoardInfo;
class SpeedupConfigInfo;

// A letter on its place of the board: what it asks for, what it pays, and how long the place rests. When the
// server sends another for the place, that is a new one of these.
class NormalOrderInfo {
 public:
  NormalOrderInfo(const Vd_orderConfig* config, const std::shared_ptr<OrderBoardInfo>& board,
                  EntityList materials, EntityList reward, int coolDown);

  const Vd_orderConfig* orderConfig;
  EntityList needMaterialEntitys, serverCompleteRewardEntitys;
  int coolDown;                 // the server's second at which the rest ends
  bool isInSendingMsg = false;  // it was torn or delivered, and the server has yet to say what comes next

  std::shared_ptr<OrderBoardInfo> boardInfo() const { return board.lock(); }  // none once its town is left
  int position() const { return orderConfig->orderType; }

  int SecondsToRest() const;
  bool isCoolDown() const { return SecondsToRest() > 0; }
  bool isMaterialFull() const;
  // Every few letters one pays more. How many came before it; whether this is the one; how much more.
  int BonusProgress() const;
  bool isBonusNow() const;
  double orderBonusRate() const;
  EntityList clientCompleteRewardEntitys() const;  // with the bonus

  int coolCost() const;  // gems to end the rest now
  EntityData coolCostEntity() const;

 private:
  std::weak_ptr<OrderBoardInfo> board;
};
using NormalOrderInfoPtr = std::shared_ptr<NormalOrderInfo>;

// A board with the letters on it, in the order of their places.
class OrderBoardInfo {
 public:
  OrderBoardInfo(const Vd_order_boardConfig* tboardconfig, const Vd_game_speedupConfig* speedup);

  const Vd_order_boardConfig* boardConfig;
  std::vector<NormalOrderInfoPtr> orders;
  std::shared_ptr<SpeedupConfigInfo> speedUpConfig;
  int FinishedOrderNum = 0;  // all that were ever delivered
  int TrackArriveTime = 0;   // when the truck comes back; 0 while it is at home
  bool bUnlock = true;       // the player's level has opened at least one place

  NormalOrderInfoPtr At(int position) const;
  void Put(const NormalOrderInfoPtr& order);  // in place of the one that was there
};
using OrderBoardInfoPtr = std::shared_ptr<OrderBoardInfo>;
