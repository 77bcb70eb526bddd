#pragma once

// Not built yet: the build shop.

#include <optional>
#include <unordered_map>

struct ThingFactoryUI {
  // What it keeps in stock, by item; none until it has counted.
  static inline std::optional<std::unordered_map<int, int>> Recyclables;
};
