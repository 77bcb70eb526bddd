#pragma once

#include <functional>
#include <string>

#include "server/core/Town.h"

// What a town asks other players for. Lists of players show a red dot beside such a town. A feature tells how
// many things wait for help, in the file of its answers:
//   const HelpWanted trees{"trees", [](const Town& town, int now) { … }};
struct HelpWanted {
  using Count = std::function<int(const Town&, int now)>;
  HelpWanted(const std::string& what, Count count);
};
