#pragma once

#include "platform/base/EventNames.h"

// Events for the main screen, sent by features in lower folders.

// Asks it to check again which buttons and red dots are shown.
EVENT_NAMES(GameMainUIEvent, (RefreshBtnsVisible, "GameMainUIEvent:RefreshBtnsVisible"));

// A new flower: its item id, and the point of the screen from which it flies to the handbook's button.
EVENT_NAMES(UserInfoMainUIEvent, (AddHandbookAnim, "userinfomainuievent:addhandbookanim"));
