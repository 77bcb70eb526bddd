#pragma once

#include <memory>

#include "config/data/items.h"
#include "net/records/town.h"

// An item and how many of it are owned. The registry makes one for each item; windows make their own for rows
// that no table has.
class ItemInfo {
 public:
  ItemInfo(int itemDefId, const Module_item_defConfig* itemDef) : itemDefId(itemDefId), itemDef(itemDef) {}

  int itemDefId;
  const Module_item_defConfig* itemDef;        // may be none
  std::shared_ptr<Vo::ModuleItem> moduleItem;  // the server's record; none before the first gain

  int itemCount() const { return moduleItem ? moduleItem->count : 0; }
};
using ItemInfoPtr = std::shared_ptr<ItemInfo>;
