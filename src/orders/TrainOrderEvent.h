#pragma once

#include "platform/base/EventNames.h"

// What the trains, their windows and the main screen tell each other. The argument is a train, one of its
// wagons (cabins) or the id of its board; three names have a single colon.
EVENT_NAMES(TrainOrderEvent, OpenTrainStation, FullFillOneBox, BuyBoxMaterial, AskFriendHelp,
            SkipTrainCoolDown, ClaimTrainReward, TrainOrderInitEnd, FlushTrainOrderInfoSuccess,
            ClaimOrderRewardNotifyTrain, (TrainArrivingAnimation, "TrainOrderEvent:TrainArrivingAnimation"),
            (TrainLeavingAnimation, "TrainOrderEvent:TrainLeavingAnimation"),
            (TrainIdleAnimation, "TrainOrderEvent:TrainIdleAnimation"), TrainComingToStation,
            TrainLeavingFlushTrainOrder, TrainArrivingFlushTrainOrder, TrainArrivingAnimationUI,
            TrainLeavingAnimationUI, TrainInitFrush, TrainSetDatas, FinishOrderInfo,
            (TrainButtonRedHint, "TrainButtonRedHint"));
