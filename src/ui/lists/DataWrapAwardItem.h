#pragma once

#include "items/goods/EntityData.h"
#include "ui/lists/DataWrapContentItem.h"

// The cell of a gain, an `EntityData`: its picture and its number.
class DataWrapAwardItem : public DataWrapContentItem {
  REFLECTED
 public:
  static Args Datas(const EntityList& gains);  // data for a list of such cells

  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;

 protected:
  std::shared_ptr<EntityData> endata;
};
