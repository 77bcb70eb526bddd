#pragma once

#include "ui/DataWrapAwardItem.h"

// Something that lies in a letter; a long touch tells what it is.
class MailThingDataWrap : public DataWrapAwardItem {
  REFLECTED
 public:
  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
};
