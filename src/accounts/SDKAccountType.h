#pragma once

#include "platform/base/Enum.h"

// Whose account the player uses. None: one that is linked with nothing and known on this device only.
ENUM(SDKAccountType, None = 0, Quorbel = 1, Facebook = 2, Google = 3, Apple = 4)
