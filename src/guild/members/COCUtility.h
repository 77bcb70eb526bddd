#pragma once

#include <string>

class COCInfo;

// Texts that show a guild, and the help of its windows.
struct COCUtility {
  static std::string MemberCount(const COCInfo& cocInfo);  // "12/20"
  static std::string ShownId(const COCInfo& cocInfo);
  static void ShowHelp(const std::string& textId);  // a long text that explains a window
};
