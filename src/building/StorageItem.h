#pragma once

#include "ui/DataWrapContentItem.h"

// An item that a depot holds: its picture, how many, and what it is.
class StorageItem : public DataWrapContentItem {
  REFLECTED
 public:
  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
};
