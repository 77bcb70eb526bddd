#pragma once

#include "ui/lists/DataWrapCostItem.h"

// The same, but the picture fills its place and the cell has the item's tip.
class DataWrapCostItemNoPerfect : public DataWrapCostItem {
  REFLECTED
 public:
  DataWrapCostItemNoPerfect();
  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
};
