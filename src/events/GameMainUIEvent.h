#pragma once

#include "platform/base/EventNames.h"

// Other buttons of the main screen may have to show.
EVENT_NAMES(GameMainUIEvent, (RefreshBtnsVisible, "GameMainUIEvent:RefreshBtnsVisible"));
