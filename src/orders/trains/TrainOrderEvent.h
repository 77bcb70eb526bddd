#pragma once

#include "platform/base/EventNames.h"

// Events between the trains, their windows and the main screen. The argument is a train, one of its wagons
// (cabins) or the id of its board. Three names have a single colon; keep them so.
EVENT_NAMES(TrainOrderEvent, OpenTrainStation, FullFillOneBox, BuyBoxMaterial, AskFriendHelp,
            SkipTrainCoolDown, ClaimTrainReward, TrainOrderInitEnd, FlushTrainOrderInfoSuccess,
            ClaimOrderRewardNotifyTrain, (TrainArrivingAnimation, "TrainOrderEvent:TrainArrivingAnimation"),
            (TrainLeavingAnimation, "TrainOrderEvent:TrainLeavingAnimation"),
            (TrainIdleAnimation, "TrainOrderEvent:TrainIdleAnimation"), TrainComingToStation,
            TrainLeavingFlushTrainOrder, TrainArrivingFlushTrainOrder, TrainArrivingAnimationUI,
            TrainLeavingAnimationUI, TrainInitFrush, TrainSetDatas, FinishOrderInfo,
            (TrainButtonRedHint, "TrainButtonRedHint"));
