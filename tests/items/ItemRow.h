#pragma once

#include "config/data/items.h"

// An item and the depot that it goes to.
inline Module_item_defConfig ItemRow(int id, int warehouse, int type)
{
  Module_item_defConfig row;
  row.itemDefId = id;
  row.warehouseId = warehouse;
  row.type = type;
  return row;
}
