#pragma once

#include "platform/base/EventNames.h"

// What features below the main screen have to tell it.

// Which buttons show, and their red dots, may have changed.
EVENT_NAMES(GameMainUIEvent, (RefreshBtnsVisible, "GameMainUIEvent:RefreshBtnsVisible"));

// Something new stands in the handbook: its item, and where on the screen it comes from.
EVENT_NAMES(UserInfoMainUIEvent, (AddHandbookAnim, "userinfomainuievent:addhandbookanim"));
