#pragma once

#include "platform/base/Enum.h"

// How fast a device can draw.
ENUM(SGameRenderQuality, High, Medium, Low)
