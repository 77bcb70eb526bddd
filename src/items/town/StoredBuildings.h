#pragma once

#include <algorithm>
#include <optional>
#include <unordered_map>

// How many of each building the player has stored. The build shop, in a higher folder, makes the first count
// and calls it `Recyclables`.
struct StoredBuildings {
  static inline std::optional<std::unordered_map<int, int>> counts;

  static int* Of(int buildingDefId)
  {
    if (!counts) return nullptr;
    const auto found = counts->find(buildingDefId);
    return found == counts->end() ? nullptr : &found->second;
  }
  static void Change(int buildingDefId, int by)  // the number never gets below 0
  {
    if (int* const count = Of(buildingDefId)) *count = std::max(0, *count + by);
  }
};
