#pragma once

#include "platform/widgets/Sprite.h"
#include "production/making/BuildingProduce.h"
#include "ui/lists/DataWrapContentItem.h"

// The sign below a product: an arrow to the slots, or a lock.
class BuildingGoItemDataWrap : public DataWrapContentItem {
  REFLECTED
 public:
  Ref<Sprite> Icon, Lock;
  BuildingProducePtr info;

  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
};
