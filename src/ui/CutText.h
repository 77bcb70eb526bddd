#pragma once

#include <string>

#include "platform/widgets/Label.h"

// Writes what may be too long for its place, like the names that players choose: rather than shrink until
// nobody can read it, it loses its last characters.
//   CutText::Set(NameTxt, info->townName);
struct CutText {
  static void Set(const Ref<Label>& label, const std::string& text);
};
