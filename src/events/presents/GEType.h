#pragma once

#include "platform/base/Enum.h"

// The events with a visitor in the town. The numbers are those in the table.
ENUM(GEType, Sign = 1, LevelGiftPack = 2)
