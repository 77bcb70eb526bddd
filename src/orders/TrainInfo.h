#pragma once

#include <memory>

#include "orders/TrainStrip.h"
#include "orders/TrainWaits.h"

// One train in the window of the station. It shows the block that fits its state, and stays with that while
// the train comes or goes.
class TrainInfo {
 public:
  explicit TrainInfo(const Ref<Object>& me);

  void UpdateTrainInfo(const TrainOrderInfoPtr& info);
  void UpdateCarbinInfo(const TrainOrderInfoPtr& info);
  void Align();   // the window opens
  void Update();  // each frame
  bool IsHelp() const;

 private:
  TrainOrderInfoPtr trainInfo;
  TrainTip tip;
  TrainPreview preview;
  TrainOrder order;
  TrainWaitingReward waitingReward;
  TrainReward reward;
  std::vector<TrainBlock*> blocks;
};
