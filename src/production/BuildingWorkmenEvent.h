#pragma once

#include "platform/base/EventNames.h"

// What happens around workshops and flower tables, and with what it is told. `BuildingWorkmenHandler` answers
// what the player does; the building on the map hears what came of it.
EVENT_NAMES(
    BuildingWorkmenEvent,        //
    OpenPanel,                   // the BuildingInfo
    AddProduceToSlot,            // the BuildingProduce
    AddProduceToSlotSuccess,     // the BuildingWorkmenInfo; the server has begun
    SkipProduceTime,             // the BuildingWorkmenSlotInfo; the gems are paid
    SkipProduceTimeSuccess,      // the BuildingInfo
    UnlockSlot,                  // the BuildingWorkmenSlotInfo; the gems are paid
    CompleteOneProduct,          // the BuildingWorkmenSlotInfo
    HarvestProduct,              // the BuildingWorkmenSlotProduceInfo, the building's start cell, a Grid
    HarvestProductSuccess,       // the BuildingWorkmenInfo
    SelectProduct,               // the BuildingProduce
    AddProductToSlotServerBack,  // a list of the BuildingWorkmenInfo and the slot; none without a slot
    FlushSlotTimer);             // the BuildingWorkmenInfo
