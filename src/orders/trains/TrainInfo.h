#pragma once

#include <memory>

#include "orders/trains/TrainStrip.h"
#include "orders/trains/TrainWaits.h"

// One train in the station's window. It shows the block for the train's state. While the train comes or
// leaves, it keeps the same block.
class TrainInfo {
 public:
  explicit TrainInfo(const Ref<Object>& me);

  void UpdateTrainInfo(const TrainOrderInfoPtr& info);
  void UpdateCarbinInfo(const TrainOrderInfoPtr& info);
  void Align();   // called when the window opens
  void Update();  // called each frame
  bool IsHelp() const;

 private:
  // The blocks, and what drives them.
  Ref<Object> me, LockTips, Preview, TrainOrders, WaitingReward, TrainRewards;
  TrainOrderInfoPtr trainInfo;
  TrainTip tip;
  TrainPreview preview;
  TrainOrder order;
  TrainWaitingReward waitingReward;
  TrainReward reward;
  std::vector<TrainBlock*> blocks_;
};
