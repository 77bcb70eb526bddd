#pragma once

#include <string>

#include "platform/base/EventNames.h"

// Events about the orders, between the board, its window and the truck. The argument is a `NormalOrderInfo`,
// unless something else is written here.
struct OrderEvent {
  EVENT_NAMES_IN(OrderEvent,
                 sOpenOrderPanel,     // the `BuildingInfo` of the board that was tapped
                 sTearOrder,          //
                 sFinishOrder,        //
                 sSkipCoolDown,       // the gems are already paid
                 sOrderDataParseEnd,  // the ids of the boards of a new town
                 sOrderSelect,        //
                 // No argument, like all events of the truck.
                 TrackDeliverOrder, ClickTrack, PlayHarvestAnim, DeliverTimerEnd,
                 FlushOrder,   // no argument: orders have changed
                 ClearReward,  // no argument: no reward is left
                 // The `Vo::OrderBoardReward` from an earlier login.
                 (InitGameHaveReward, "InitGameHaveReward"),
                 (ButtonRedHint, "ButtonRedHint"),   // whether there is something to do
                 (ORDER_COMPLETE, "OrderComplete"),  // the `OrderGetRewardAck`
                 // Not an event, but the name of the truck's countdown.
                 (TrackTimerName, "NormalOrderTrackTimer"));

  static inline int TrackTime = 25;  // how many seconds the truck is away
  // Name of the countdown until a place of the board gets its next order.
  static std::string GetOrderTimerName(int position)
  {
    return "NormalOrderCoolDown_" + std::to_string(position);
  }
};
