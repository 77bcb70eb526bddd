#pragma once

#include <optional>
#include <unordered_map>

// How many of each building the player has stored. The build shop, in a higher folder, keeps these counts as
// its `Recyclables` and sets this function.
struct StoredBuildings {
  static inline std::optional<std::unordered_map<int, int>> counts;

  static int* Of(int buildingDefId)
  {
    if (!counts) return nullptr;
    const auto found = counts->find(buildingDefId);
    return found == counts->end() ? nullptr : &found->second;
  }
};
