#pragma once

#include <string>

#include "platform/base/Enum.h"

// How a cell of the build shop tells how many stand: the number alone, or with how many may.
struct UIFactoryDisplayRule {
  MEMBER_ENUM(Mode, Single, Pair)

  static Mode GetRule(const std::string& tab, const std::string& smallTab);
};
