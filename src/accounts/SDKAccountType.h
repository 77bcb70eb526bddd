#pragma once

#include "platform/base/Enum.h"

// The service of the player's account. `None`: a guest account, which only this device knows.
ENUM(SDKAccountType, None = 0, Quorbel = 1, Facebook = 2, Google = 3, Apple = 4)
