#pragma once

#include "items/EntityData.h"
#include "ui/DataWrapContentItem.h"

// A cell for a gain, an `EntityData`: its picture and how many.
class DataWrapAwardItem : public DataWrapContentItem {
  REFLECTED
 public:
  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;

 protected:
  std::shared_ptr<EntityData> endata;
};
