#pragma once

#include "platform/widgets/Label.h"
#include "ui/UITipHelper.h"

// What the tip of an item says: its name, what it is or why it is locked, and how many there are.
class ItemInfoTipUI : public Component {
  REFLECTED
 public:
  Ref<Label> Name, Description, Count;  // as far as the layout has them

  Ref<Object> target;
  Vec3 posOffset;
  int itemDefId = -1;
  UITipHelper::TipType tipType = UITipHelper::TipType::Normal;
  bool checkUnlock = false;

  void Show();
  void Hide();

 private:
  std::string Text() const;

  static inline Ref<ItemInfoTipUI> shown;
};
