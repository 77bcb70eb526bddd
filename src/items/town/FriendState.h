#pragma once

#include "platform/base/Enum.h"

// Whether another player is a friend, a fan or followed. The friends' window also uses these names for its
// tabs.
ENUM(FriendState, None, Friend, Fans, Follow, Footsteps, Search)
