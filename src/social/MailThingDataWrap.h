#pragma once

#include "ui/lists/DataWrapAwardItem.h"

// A thing in a letter. A long touch shows its name.
class MailThingDataWrap : public DataWrapAwardItem {
  REFLECTED
 public:
  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
};
