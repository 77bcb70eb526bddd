#pragma once

#include "items/goods/ItemInfo.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "ui/lists/DataWrapContentItem.h"

// A thing that can go into the gift box. A tap selects it.
class LikeItemDataWrap : public DataWrapContentItem {
  REFLECTED
 public:
  Ref<Sprite> item_icon;
  Ref<Label> item_count;
  Ref<Object> toggle_select;

  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
  void UpdateAttribute(const Args&) override { ShowChoice(); }
  void onClick(Object* go) override { onMyClick(go); }

 private:
  void onMyClick(Object* go);
  void ShowChoice();

  ItemInfoPtr myItemInfo;
};
