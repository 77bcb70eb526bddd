#pragma once

#include <string>

#include "platform/base/EventNames.h"

// What board, panel and truck announce of the letters. Each takes the `NormalOrderInfo` in question, unless
// it says otherwise.
EVENT_NAMES(OrderEventNames,
            (sOpenOrderPanel, "OrderEvent::sOpenOrderPanel"),        // the `BuildingInfo` of the tapped board
            (sTearOrder, "OrderEvent::sTearOrder"),                  //
            (sFinishOrder, "OrderEvent::sFinishOrder"),              //
            (sSkipCoolDown, "OrderEvent::sSkipCoolDown"),            // the gems are paid
            (sOrderDataParseEnd, "OrderEvent::sOrderDataParseEnd"),  // the ids of the boards of a new town
            (sOrderSelect, "OrderEvent::sOrderSelect"),              //
            (TrackDeliverOrder, "OrderEvent::TrackDeliverOrder"),    // nothing, as all for and from the truck
            (ClickTrack, "OrderEvent::ClickTrack"),                  //
            (PlayHarvestAnim, "OrderEvent::PlayHarvestAnim"),        //
            (DeliverTimerEnd, "OrderEvent::DeliverTimerEnd"),        //
            (FlushOrder, "OrderEvent::FlushOrder"),                  // nothing: letters have changed
            (ClearReward, "OrderEvent::ClearReward"),                // nothing: no reward waits any more
            (InitGameHaveReward,
             "InitGameHaveReward"),             // the `Vo::OrderBoardReward` left from an earlier login
            (ButtonRedHint, "ButtonRedHint"),   // whether something is to be done
            (ORDER_COMPLETE, "OrderComplete"),  // the `OrderGetRewardAck`
            (TrackTimerName, "NormalOrderTrackTimer"));  // no event: the countdown until the truck is back

struct OrderEvent : OrderEventNames {
  static constexpr int TrackTime = 25;  // seconds that the truck is away
  // The countdown until a place of the board has its next letter.
  static std::string GetOrderTimerName(int position)
  {
    return "NormalOrderCoolDown_" + std::to_string(position);
  }
};
