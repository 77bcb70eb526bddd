#pragma once

#include "platform/base/EventNames.h"

// Events of workshops and flower tables, each with its arguments. `BuildingWorkmenHandler` handles what the
// player does. The building on the map listens to the results.
EVENT_NAMES(BuildingWorkmenEvent,     //
            OpenPanel,                // the BuildingInfo
            AddProduceToSlot,         // the BuildingProduce
            AddProduceToSlotSuccess,  // the BuildingWorkmenInfo; sent when the server has begun it
            SkipProduceTime,          // the BuildingWorkmenSlotInfo; the gems are already paid
            SkipProduceTimeSuccess,   // the BuildingInfo
            UnlockSlot,               // the BuildingWorkmenSlotInfo; the gems are already paid
            CompleteOneProduct,       // the BuildingWorkmenSlotInfo
            HarvestProduct,  // the BuildingWorkmenSlotProduceInfo and the building's first cell, a Grid
            HarvestProductSuccess,       // the BuildingWorkmenInfo
            SelectProduct,               // the BuildingProduce
            AddProductToSlotServerBack,  // a list: the BuildingWorkmenInfo and the slot; empty without a slot
            FlushSlotTimer);             // the BuildingWorkmenInfo
