#pragma once

#include "platform/base/EventNames.h"

// Events of the mine, with their arguments.
EVENT_NAMES(MineEvent,      //
            OpenMinePanel,  // the MineCtrller
            StartMine,      // the mine's cell as a text, its layer, and the item id of the tool
            ReceiveMine);   // sent when everything was taken
