#pragma once

#include "platform/base/Enum.h"

// Events for which somebody stands in the town, by the types in the table.
ENUM(GEType, Sign = 1, LevelGiftPack = 2)
