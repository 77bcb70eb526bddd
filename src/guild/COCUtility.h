#pragma once

#include "platform/scene/Object.h"

class COCInfo;

// Cells that show a guild.
struct COCUtility {
  static void RefreshCOCInfoUI(const Ref<Object>& go, const COCInfo* cocInfo);
};
