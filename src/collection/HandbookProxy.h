#pragma once

#include <algorithm>
#include <vector>

#include "core/news/Proxy.h"

// Remembers the flowers of the last levels until the player opens the handbook. They are marked as new there,
// and the handbook's button shows a red dot.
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

  std::vector<int> newLevels;  // TheNewFlowerPanel hasn't shown the flowers of these levels yet

 private:
  std::vector<int> newFlowerList;
};
