#pragma once

#include "items/goods/ItemInfo.h"
#include "platform/base/Ref.h"
#include "platform/scene/Component.h"
#include "ui/parts/CustomButton.h"
#include "ui/parts/CustomIcon.h"
#include "ui/parts/CustomNumEditor.h"

// Shows the selected gift. The player chooses here how many go into the box.
class LikeSelectPutIn : public Component {
  REFLECTED
 public:
  Ref<CustomNumEditor> CustomNumEditer;
  Ref<CustomButton> OkBtn;
  Ref<::CustomIcon> CustomIcon;

  static ItemInfoPtr GetSelectItemInfo();  // from the object that was made last
  void UpdateSelectItem(const ItemInfoPtr& select);

 protected:
  void Awake() override;

 private:
  void ChangeValue(int value);
  void ClickPutIn(Object* button);

  static inline Ref<LikeSelectPutIn> mIns;
  ItemInfoPtr selectItem;
};
