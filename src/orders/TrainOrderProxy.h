#pragma once

// Not built yet: the trains. Until then none comes.

#include <memory>
#include <vector>

#include "core/Proxy.h"

enum class TrainState {
  UnLock,
  NotArriving,
  Preview,
  ArrivingWaitingLoad,
  ArrivingLoadComplete,
  ArrivingWaitingReward,
  Reward,
  RewardComplete,
  Leave
};

struct TrainCarbinInfo {
  bool isOk = false;  // all that it is to take is in stock
};

struct TrainOrderInfo {
  bool isEmpty = true;
  std::vector<std::shared_ptr<TrainCarbinInfo>> carbinInfo;
  TrainState trainState = TrainState::UnLock;
};

class TrainOrderProxy : public Proxy<TrainOrderProxy> {
 public:
  std::shared_ptr<TrainOrderInfo> GetTrainOrderInfoByBoardId(int boardId, bool create) { return {}; }
};
