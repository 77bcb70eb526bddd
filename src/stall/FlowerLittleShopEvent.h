#pragma once

#include "platform/base/EventNames.h"

// What the little stall, its windows and its partner tell each other.
EVENT_NAMES(FlowerLittleShopEvent, (RefreshShopData, "flowerlittleshopevent:refreshshopdata"),
            (RefreshPartnerData, "flowerlittleshopevent:refreshpartnerdata"),
            (RefreshPartnerState, "flowerlittleshopevent:refreshpartnerstate"));
