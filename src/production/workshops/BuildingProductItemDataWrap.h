#pragma once

#include "production/making/BuildingProduce.h"
#include "production/workshops/UIDragDropItemExtendTip.h"
#include "ui/lists/DataWrapContentItem.h"
#include "ui/parts/CustomIcon.h"

// A product that a workshop can make. While a finger rests on it, a tip shows what it needs. Dragging it onto
// the slots begins it.
class BuildingProductItemDataWrap : public DataWrapContentItem {
  REFLECTED
 public:
  Ref<CustomIcon> Icon;
  Ref<Object> Sprite;  // the background, which stays in the list while the product is dragged

  void InitItem() override;
  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;

 private:
  void Press(Object* go, bool state);
  void HideTip();
  void Tap(Object* go);
  void setTipsInfo(const Ref<Object>& tipObject) const;
  void OnClone(UIDragDropItem* me, UIDragDropItem* clone);
  void onDragDropCallback(UIDragDropItemExtendTip* item, Object* dropped, bool isOnContainer);

  BuildingProducePtr info;
  Ref<UIDragDropItemExtendTip> tipScript;
};
