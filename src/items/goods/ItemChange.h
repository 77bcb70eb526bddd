#pragma once

#include <memory>

#include "items/town/UserChangedData.h"

class DepotInfo;
class ItemInfo;

// Tells listeners that the count of an item in the player's own town has changed. Make the object before the
// change, so that it knows the old count.
class ItemChange {
 public:
  explicit ItemChange(std::shared_ptr<ItemInfo> item);

  std::shared_ptr<DepotInfo> depot;  // the depot that stores the item, if any

  // `count` is the change. The flying picture starts at `startPos`.
  void Tell(int count, bool hasAnim, Vec3 startPos);
  // With counts that `ItemProxy` doesn't keep.
  void Tell(int oldCount, int newCount, int count, bool hasAnim, Vec3 startPos);

 private:
  std::shared_ptr<ItemInfo> item_;
  UserItemChangedData data_;
};
