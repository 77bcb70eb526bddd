#pragma once

#include <map>
#include <memory>
#include <vector>

// Distributes the products of a login over the slots. The server only tells how many slots each building has.
class SlotPlaces {
 public:
  // Makes a new state for a building, with the slots that were bought for it. `decorId` is the building's
  // number.
  void Open(int decorId, int bought);
  // Each product gets its own slot, in this order. If there are more products, they are put into the first
  // slot.
  template <class Record>
  void Fill(int decorId, const std::vector<std::shared_ptr<Record>>& products) const
  {
    const auto open = openSlots_.find(decorId);
    int slot = 0;
    for (const auto& product : products) {
      product->slotid = open != openSlots_.end() && slot >= open->second ? 0 : slot;
      slot++;
    }
  }

 private:
  std::map<int, int> openSlots_;
};
