#pragma once

#include "platform/base/EventNames.h"

// Events between the little stall, its windows and its partner.
EVENT_NAMES(FlowerLittleShopEvent, (RefreshShopData, "flowerlittleshopevent:refreshshopdata"),
            (RefreshPartnerData, "flowerlittleshopevent:refreshpartnerdata"),
            (RefreshPartnerState, "flowerlittleshopevent:refreshpartnerstate"));
