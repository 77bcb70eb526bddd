#pragma once

#include <algorithm>
#include <utility>
#include <vector>

#include "core/Proxy.h"

// Flowers that came with the last levels and that the player hasn't looked up yet: they are marked in the
// handbook, whose button shows a red dot.
class HandbookProxy : public Proxy<HandbookProxy> {
 public:
  void AddFlowerToNewFlowerList(int flowerDefID)
  {
    if (!IsNew(flowerDefID)) newFlowerList.push_back(flowerDefID);
  }
  void RemoveFlowerToNewFlowerList(int flowerDefID) { std::erase(newFlowerList, flowerDefID); }
  bool IsNew(int flowerDefID) const { return std::ranges::count(newFlowerList, flowerDefID) > 0; }
  void ClearNewFlowerList() { newFlowerList.clear(); }
  bool IsShowRed() const { return !newFlowerList.empty(); }

  // Levels that the player has just reached, until their flowers were shown.
  void AddLevel(int level) { newLevels.push_back(level); }
  std::vector<int> TakeLevels() { return std::exchange(newLevels, {}); }

 private:
  std::vector<int> newFlowerList, newLevels;
};
