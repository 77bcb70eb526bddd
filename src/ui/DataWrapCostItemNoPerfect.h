#pragma once

#include "ui/DataWrapCostItem.h"

// The same with a picture that fills its place, and with the tip of the item.
class DataWrapCostItemNoPerfect : public DataWrapCostItem {
  REFLECTED
 public:
  DataWrapCostItemNoPerfect();
  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
};
