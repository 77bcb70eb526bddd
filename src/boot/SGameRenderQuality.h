#pragma once

#include "platform/base/Enum.h"

// How much a device can draw.
ENUM(SGameRenderQuality, High, Medium, Low)
