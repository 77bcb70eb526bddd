#pragma once

#include "platform/base/EventNames.h"

// Somebody comes to the door of the flower shop, and has passed it.
EVENT_NAMES(FlowerShopOpenDoorEvent, (OpenDoor, "flowershopopendoorevent_opendoor"),
            (CloseDoor, "flowershopopendoorevent_closedoor"));
