#pragma once

#include <memory>

#include "items/UserChangedData.h"

class DepotInfo;
class ItemInfo;

// Watches the count of an item of the own town while it changes, and tells those who show it. Made before the
// change.
class ItemChange {
 public:
  explicit ItemChange(std::shared_ptr<ItemInfo> item);

  std::shared_ptr<DepotInfo> depot;  // that stores the item, if any

  // By how much it changed, and where it is to be seen flying from.
  void Tell(int count, bool hasAnim, Vec3 startPos);
  // With counts from elsewhere than the registry.
  void Tell(int oldCount, int newCount, int count, bool hasAnim, Vec3 startPos);

 private:
  std::shared_ptr<ItemInfo> item_;
  UserItemChangedData data_;
};
