#pragma once

#include "ui/lists/DataWrapContentItem.h"

// An item in a depot: its picture, name and number.
class StorageItem : public DataWrapContentItem {
  REFLECTED
 public:
  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
};
