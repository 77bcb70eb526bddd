#pragma once

#include "config/data/items.h"

// Makes the row of an item that belongs into this depot.
inline Module_item_defConfig ItemRow(int id, int warehouse, int type)
{
  Module_item_defConfig row;
  row.itemDefId = id;
  row.warehouseId = warehouse;
  row.type = type;
  return row;
}
