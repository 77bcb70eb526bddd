#pragma once

#include <string>

#include "platform/scene/Object.h"

class COCInfo;

// Texts and cells that show a guild, and the help of its windows.
struct COCUtility {
  static void RefreshCOCInfoUI(const Ref<Object>& go, const COCInfo* cocInfo);  // fills a cell
  static std::string MemberCount(const COCInfo& cocInfo);                       // "12/20"
  static std::string ShownId(const COCInfo& cocInfo);
  static void ShowHelp(const std::string& textId);  // a long text that explains a window
};
