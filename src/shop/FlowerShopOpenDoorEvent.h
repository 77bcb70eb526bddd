#pragma once

#include "platform/base/EventNames.h"

// Somebody has come to the door of the flower shop, or has passed it.
EVENT_NAMES(FlowerShopOpenDoorEvent, (OpenDoor, "flowershopopendoorevent_opendoor"),
            (CloseDoor, "flowershopopendoorevent_closedoor"));
