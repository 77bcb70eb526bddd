#pragma once

#include <memory>
#include <string>

#include "platform/base/EventNames.h"

class BuildingWorkmenSlotInfo;

// Events of workshops and flower tables, each with its arguments. `BuildingWorkmenHandler` handles what the
// player does. The building on the map listens to the results.
struct BuildingWorkmenEvent {
  EVENT_NAMES_IN(
      BuildingWorkmenEvent,        //
      OpenPanel,                   // the BuildingInfo
      AddProduceToSlot,            // the BuildingProduce
      AddProduceToSlotSuccess,     // the BuildingWorkmenInfo; sent when the server has begun it
      SkipProduceTime,             // the BuildingWorkmenSlotInfo; the gems are already paid
      SkipProduceTimeSuccess,      // the BuildingInfo
      UnlockSlot,                  // the BuildingWorkmenSlotInfo; the gems are already paid
      CompleteOneProduct,          // the BuildingWorkmenSlotInfo
      HarvestProduct,              // the BuildingWorkmenSlotProduceInfo and the building's first cell, a Grid
      HarvestProductSuccess,       // the BuildingWorkmenInfo
      SelectProduct,               // the BuildingProduce
      AddProductToSlotServerBack,  // a list: the BuildingWorkmenInfo and the slot; empty without a slot
      FlushSlotTimer);             // the BuildingWorkmenInfo

  // The name of a slot's countdown, to which others can listen too.
  static std::string GetWorkmenSlotTimerName(const std::shared_ptr<BuildingWorkmenSlotInfo>& sinfo);
};
