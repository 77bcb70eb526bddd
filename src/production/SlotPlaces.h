#pragma once

#include <map>
#include <memory>
#include <vector>

#include "core/GameMode.h"

// Puts what the server keeps of a town into slots: it only knows how many of them each building has.
class SlotPlaces {
 public:
  explicit SlotPlaces(GameMode mode) : mode(mode) {}

  // Begins the state of a building anew, with the slots that were bought for it. Both by the building's
  // number.
  void Open(int decorId, int bought);
  // Each has a slot of its own, in this order; what is left lies with the first.
  template <class Record>
  void Fill(int decorId, const std::vector<std::shared_ptr<Record>>& products) const
  {
    const auto open = openSlots.find(decorId);
    int slot = 0;
    for (const auto& product : products) {
      product->slotid = open != openSlots.end() && slot >= open->second ? 0 : slot;
      slot++;
    }
  }

 private:
  const GameMode mode;
  std::map<int, int> openSlots;
};
