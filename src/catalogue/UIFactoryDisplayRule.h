#pragma once

#include <string>

#include "platform/base/Enum.h"

// What a cell of the build shop shows: only how many the player has placed, or also how many are allowed.
struct UIFactoryDisplayRule {
  MEMBER_ENUM(Mode, Single, Pair)

  static Mode GetRule(const std::string& tab, const std::string& smallTab);
};
