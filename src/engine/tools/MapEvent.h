#pragma once

#include "platform/base/EventNames.h"

// Events by which windows tell where the pointer is: over the map, over a window or over its mask.
EVENT_NAMES(MapEvent, MAP_CLICK, HoverMapErea, HoverUIErea, HoverMaskErea, PressMapErea, PressUIErea,
            PressMaskErea, DragMapErea, DragMaskErea);
