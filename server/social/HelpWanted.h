#pragma once

#include <functional>
#include <string>

#include "platform/base/Macros.h"
#include "server/core/Town.h"

// Tells which towns need help from other players. Lists of players show a red dot beside such a town. Each
// feature that can need help tells how many things wait for it, in the file of its answers:
//   REGISTER HelpWanted{"trees", [](const Town& town, int now) { … }};
struct HelpWanted {
  using Count = std::function<int(const Town&, int now)>;
  HelpWanted(const std::string& what, Count count);
  static bool IsWanted(const Town& town, int now);
};
