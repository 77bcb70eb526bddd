#pragma once

#include <functional>

#include "map/Grid.h"

// Switches that many features use.
struct Utility {
  // Keys and things on the map; fingers on widgets go on. Calls don't nest.
  static void DisablePlayerInput();
  static void EnablePlayerInput();

  // Every cell of the rectangle between two, X outermost, both ascending, until the callback says no.
  static void ForeachStart2End(const Grid& s, const Grid& e,
                               const std::function<bool(const Grid&)>& callback);
};
