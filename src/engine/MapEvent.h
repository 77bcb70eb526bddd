#pragma once

#include "platform/base/EventNames.h"

// What windows tell of the pointer: whether it is over the map, a window or the mask of one.
EVENT_NAMES(MapEvent, MAP_CLICK, HoverMapErea, HoverUIErea, HoverMaskErea, PressMapErea, PressUIErea,
            PressMaskErea, DragMapErea, DragMaskErea);
