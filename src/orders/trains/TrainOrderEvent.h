#pragma once

#include <string>

#include "platform/base/EventNames.h"

// Events between the trains, their windows and the main screen. The argument is a train, one of its wagons
// (cabins) or the id of its board. Three names have a single colon; keep them so.
EVENT_NAMES(TrainOrderEventNames, (OpenTrainStation, "TrainOrderEvent::OpenTrainStation"),
            (FullFillOneBox, "TrainOrderEvent::FullFillOneBox"),
            (BuyBoxMaterial, "TrainOrderEvent::BuyBoxMaterial"),
            (AskFriendHelp, "TrainOrderEvent::AskFriendHelp"),
            (SkipTrainCoolDown, "TrainOrderEvent::SkipTrainCoolDown"),
            (ClaimTrainReward, "TrainOrderEvent::ClaimTrainReward"),
            (TrainOrderInitEnd, "TrainOrderEvent::TrainOrderInitEnd"),
            (FlushTrainOrderInfoSuccess, "TrainOrderEvent::FlushTrainOrderInfoSuccess"),
            (ClaimOrderRewardNotifyTrain, "TrainOrderEvent::ClaimOrderRewardNotifyTrain"),
            (TrainArrivingAnimation, "TrainOrderEvent:TrainArrivingAnimation"),
            (TrainLeavingAnimation, "TrainOrderEvent:TrainLeavingAnimation"),
            (TrainIdleAnimation, "TrainOrderEvent:TrainIdleAnimation"),
            (TrainComingToStation, "TrainOrderEvent::TrainComingToStation"),
            (TrainLeavingFlushTrainOrder, "TrainOrderEvent::TrainLeavingFlushTrainOrder"),
            (TrainArrivingFlushTrainOrder, "TrainOrderEvent::TrainArrivingFlushTrainOrder"),
            (TrainArrivingAnimationUI, "TrainOrderEvent::TrainArrivingAnimationUI"),
            (TrainLeavingAnimationUI, "TrainOrderEvent::TrainLeavingAnimationUI"),
            (TrainInitFrush, "TrainOrderEvent::TrainInitFrush"),
            (TrainSetDatas, "TrainOrderEvent::TrainSetDatas"),
            (FinishOrderInfo, "TrainOrderEvent::FinishOrderInfo"),
            (TrainButtonRedHint, "TrainButtonRedHint"));

struct TrainOrderEvent : TrainOrderEventNames {
  // The names of a train's countdowns, by the id of its board.
  static std::string TrainOrderTimer(int boardId);         // until it leaves
  static std::string TrainArriveTimer(int boardId);        // until it comes
  static std::string TrainRewardArriveTimer(int boardId);  // until it is back
};
