#pragma once

#include "items/EntityData.h"
#include "ui/DataWrapContentItem.h"

// A cell for a gain, an `EntityData`: its picture and how many.
class DataWrapAwardItem : public DataWrapContentItem {
  REFLECTED
 public:
  static Args Datas(const EntityList& gains);  // for a list of such cells

  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;

 protected:
  std::shared_ptr<EntityData> endata;
};
