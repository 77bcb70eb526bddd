#pragma once

#include <string>

#include "platform/base/EventNames.h"

// Events about the orders, between the board, its window and the truck. The argument is a `NormalOrderInfo`,
// unless something else is written here.
EVENT_NAMES(OrderEventNames,
            // The `BuildingInfo` of the board that was tapped.
            (sOpenOrderPanel, "OrderEvent::sOpenOrderPanel"), (sTearOrder, "OrderEvent::sTearOrder"),  //
            (sFinishOrder, "OrderEvent::sFinishOrder"),                                                //
            (sSkipCoolDown, "OrderEvent::sSkipCoolDown"),            // the gems are already paid
            (sOrderDataParseEnd, "OrderEvent::sOrderDataParseEnd"),  // the ids of the boards of a new town
            (sOrderSelect, "OrderEvent::sOrderSelect"),              //
            // No argument, like all events of the truck.
            (TrackDeliverOrder, "OrderEvent::TrackDeliverOrder"), (ClickTrack, "OrderEvent::ClickTrack"),  //
            (PlayHarvestAnim, "OrderEvent::PlayHarvestAnim"),                                              //
            (DeliverTimerEnd, "OrderEvent::DeliverTimerEnd"),                                              //
            (FlushOrder, "OrderEvent::FlushOrder"),    // no argument: orders have changed
            (ClearReward, "OrderEvent::ClearReward"),  // no argument: no reward is left
            (InitGameHaveReward,
             "InitGameHaveReward"),             // the `Vo::OrderBoardReward` from an earlier login
            (ButtonRedHint, "ButtonRedHint"),   // whether there is something to do
            (ORDER_COMPLETE, "OrderComplete"),  // the `OrderGetRewardAck`
            // Not an event, but the name of the truck's countdown.
            (TrackTimerName, "NormalOrderTrackTimer"));

struct OrderEvent : OrderEventNames {
  static constexpr int TrackTime = 25;  // how many seconds the truck is away
  // Name of the countdown until a place of the board gets its next order.
  static std::string GetOrderTimerName(int position)
  {
    return "NormalOrderCoolDown_" + std::to_string(position);
  }
};
