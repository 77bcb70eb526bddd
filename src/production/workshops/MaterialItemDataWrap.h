#pragma once

#include "items/goods/EntityData.h"
#include "platform/widgets/Label.h"
#include "ui/lists/DataWrapContentItem.h"
#include "ui/parts/CustomIcon.h"

// A material that is needed, and how many of it. Its data is a shared `EntityData`.
class MaterialItemDataWrap : public DataWrapContentItem {
  REFLECTED
 public:
  Ref<Object> Back, UnknowBack, UIOK, Collect;
  Ref<class CustomIcon> CustomIcon;
  Ref<Label> hint;

  void InitItem() override;
  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;

 private:
  std::shared_ptr<EntityData> material;
};
