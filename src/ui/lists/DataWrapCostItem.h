#pragma once

#include <string>

#include "items/goods/EntityData.h"
#include "ui/lists/DataWrapContentItem.h"
#include "ui/parts/CustomIcon.h"

// The cell of a cost, an `EntityData`: its picture, and how many are owned and needed. The numbers are red
// while there are too few. The child "OK" is shown when there are enough.
class DataWrapCostItem : public DataWrapContentItem {
  REFLECTED
 public:
  void InitItem() override;
  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;

 protected:
  std::string m_DisableColor = "ff0000", m_EnableColor = "554836";
  CustomIconSimpleAlign align_ = CustomIconSimpleAlign::MakePerfect;
  std::shared_ptr<EntityData> endata;
  Ref<Object> OK;
};
