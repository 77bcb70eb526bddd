#pragma once

#include <optional>
#include <unordered_map>

// How many pieces of each building the player has taken back and not put again: the build shop counts
// them, and calls them its `Recyclables`. Until it has there are none.
struct StoredBuildings {
  static inline std::optional<std::unordered_map<int, int>> counts;

  static int* Of(int buildingDefId)
  {
    if (!counts) return nullptr;
    const auto found = counts->find(buildingDefId);
    return found == counts->end() ? nullptr : &found->second;
  }
};
