#pragma once

#include <memory>
#include <string>

#include "items/goods/ItemInfo.h"

// Base of what can be put on the map: which item it is.
class UtilityItem {
 public:
  ItemInfoPtr itemInfo;

  virtual ~UtilityItem() = default;
  virtual int itemDefId() const { return itemInfo ? itemInfo->itemDefId : 0; }
  virtual int itemId() const { return itemDefId(); }
  // Copies into `dst` if that has the same type, otherwise into a new object.
  virtual std::shared_ptr<UtilityItem> Clone(const std::shared_ptr<UtilityItem>& dst) const;

  std::string name() const;
  std::string description() const;
  int count() const { return itemInfo ? itemInfo->itemCount() : 0; }
};
