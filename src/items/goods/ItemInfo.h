#pragma once

#include <memory>

#include "config/data/items.h"
#include "net/records/town.h"

// An item and how many of it the player owns. `ItemProxy` makes one object for each item. Windows make their
// own for rows that are in no table.
class ItemInfo {
 public:
  ItemInfo(int itemDefId, const Module_item_defConfig* itemDef) : itemDefId(itemDefId), itemDef(itemDef) {}

  int itemDefId;
  const Module_item_defConfig* itemDef;        // can be none
  std::shared_ptr<Vo::ModuleItem> moduleItem;  // the server's record; none before the first gain

  int itemCount() const { return moduleItem ? moduleItem->count : 0; }
};
using ItemInfoPtr = std::shared_ptr<ItemInfo>;
