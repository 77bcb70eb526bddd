#pragma once

// Not built yet: the order board. Until then nobody orders anything, and no reward waits at the truck.

#include <memory>
#include <vector>

#include "config/data/Records.h"
#include "core/Proxy.h"
#include "net/records/Vo.h"

struct OrderBoardInfo;

struct NormalOrderInfo {
  std::shared_ptr<OrderBoardInfo> boardInfo;
  const Vd_orderConfig* orderConfig = nullptr;
  bool isMaterialFull = false;
};

struct OrderBoardInfo {
  const Vd_order_boardConfig* boardConfig = nullptr;
  std::vector<std::shared_ptr<NormalOrderInfo>> orders;
};

class OrderProxy : public Proxy<OrderProxy> {
 public:
  bool IsInitGameWaitClickReward = false;  // a reward left from before this login
  std::shared_ptr<Vo::OrderBoardReward> InitGameOrderBoardReward;
  bool IsTrackRewardArrive = false;     // the truck is back
  bool IsGamingGetOrderReward = false;  // with the reward of an order delivered since
  std::shared_ptr<NormalOrderInfo> GamingOrderReward;

  std::shared_ptr<OrderBoardInfo> GetBoardById(int boardId, bool create) { return {}; }
};
