#pragma once

#include <optional>
#include <unordered_map>

// How many pieces of each building the player has taken back and not put again: what the build shop calls its
// `Recyclables`. Not built yet: it counts them; until it has, there are none.
struct StoredBuildings {
  static inline std::optional<std::unordered_map<int, int>> counts;

  static int* Of(int buildingDefId)
  {
    if (!counts) return nullptr;
    const auto found = counts->find(buildingDefId);
    return found == counts->end() ? nullptr : &found->second;
  }
};
