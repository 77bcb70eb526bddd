#pragma once

#include "platform/base/EventNames.h"

// What happens around the mine, and with what it is told.
EVENT_NAMES(MineEvent,      //
            OpenMinePanel,  // the MineCtrller
            StartMine,      // the mine's cell as text and layer, the tool's item
            ReceiveMine);   // all that was found is taken
