#pragma once

#include "platform/base/Enum.h"

// How another player and the player stand to each other. The friends' window has a tab for each list.
ENUM(FriendState, None, Friend, Fans, Follow, Footsteps, Search)
