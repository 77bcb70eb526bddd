#pragma once

#include "ui/lists/DataWrapContentItem.h"

// The smallest cell of a list: it writes its data. Only for scripts.
class DataWrapContentItemExample : public DataWrapContentItem {
  REFLECTED
 public:
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
};
