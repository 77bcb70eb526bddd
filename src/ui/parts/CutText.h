#pragma once

#include <string>

#include "platform/widgets/Label.h"

// Writes a text that may be too long for its place, such as a player's name. It cuts off the end instead of
// making the letters too small to read:
//   CutText::Set(NameTxt, info->townName);
struct CutText {
  static void Set(const Ref<Label>& label, const std::string& text);
};
