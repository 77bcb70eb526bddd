/*
 * Fills a cell of the scene from a guild and makes texts of it, with static functions that keep no
 * state here.
 */
#pragma once

#include <string>

#include "platform/scene/Object.h"

class COCInfo;

// How guilds are shown.
struct COCUtility {
  static void RefreshCOCInfoUI(const Ref<Object>& go, const COCInfo* cocInfo);  // a cell
  static std::string MemberCount(const COCInfo& cocInfo);                       // "12/20"
  static std::string ShownId(const COCInfo& cocInfo);
};
