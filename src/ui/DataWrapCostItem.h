#pragma once

#include <string>

#include "items/EntityData.h"
#include "ui/CustomIcon.h"
#include "ui/DataWrapContentItem.h"

// A cell for a cost, an `EntityData`: its picture, and how many are owned of those needed, in red while there
// are too few. Its child "OK" marks what is there.
class DataWrapCostItem : public DataWrapContentItem {
  REFLECTED
 public:
  void InitItem() override;
  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;

 protected:
  std::string m_DisableColor = "ff0000", m_EnableColor = "554836";
  CustomIconSimpleAlign align = CustomIconSimpleAlign::MakePerfect;
  std::shared_ptr<EntityData> endata;
  Ref<Object> OK;
};
