#pragma once

#include <string>

#include "platform/base/EventNames.h"

// Events between the trains, their windows and the main screen. The argument is a train, one of its wagons
// (cabins) or the id of its board. Three names have a single colon; keep them so.
struct TrainOrderEvent {
  EVENT_NAMES_IN(TrainOrderEvent, OpenTrainStation, FullFillOneBox, BuyBoxMaterial, AskFriendHelp,
                 SkipTrainCoolDown, ClaimTrainReward, TrainOrderInitEnd, FlushTrainOrderInfoSuccess,
                 ClaimOrderRewardNotifyTrain,
                 (TrainArrivingAnimation, "TrainOrderEvent:TrainArrivingAnimation"),
                 (TrainLeavingAnimation, "TrainOrderEvent:TrainLeavingAnimation"),
                 (TrainIdleAnimation, "TrainOrderEvent:TrainIdleAnimation"), TrainComingToStation,
                 TrainLeavingFlushTrainOrder, TrainArrivingFlushTrainOrder, TrainArrivingAnimationUI,
                 TrainLeavingAnimationUI, TrainInitFrush, TrainSetDatas, FinishOrderInfo,
                 (TrainButtonRedHint, "TrainButtonRedHint"));

  // The names of a train's countdowns, by the id of its board.
  static std::string TrainOrderTimer(int boardId);         // until it leaves
  static std::string TrainArriveTimer(int boardId);        // until it comes
  static std::string TrainRewardArriveTimer(int boardId);  // until it is back
};
