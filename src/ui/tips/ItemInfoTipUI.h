#pragma once

#include "platform/widgets/Label.h"
#include "ui/tips/UITipHelper.h"

// The content of an item's tip: its name, a description or the reason why it is locked, and the number in
// stock.
class ItemInfoTipUI : public Component {
  REFLECTED
 public:
  Ref<Label> Name, Description, Count;  // a layout may have only some of them

  Ref<Object> target;
  Vec3 posOffset;
  int itemDefId = -1;
  UITipHelper::TipType tipType = UITipHelper::TipType::Normal;
  bool checkUnlock = false;

  void Show();
  void Hide();
  static float TimeToRead();  // for the tip that is shown

 protected:
  void Update() override;  // a touch anywhere else closes it

 private:
  std::string Text() const;

  static inline Ref<ItemInfoTipUI> shown_;
};
