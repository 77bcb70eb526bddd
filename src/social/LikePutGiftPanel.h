#pragma once

#include "engine/windows/UIBasePanel.h"
#include "platform/widgets/Label.h"
#include "ui/parts/CustomButton.h"
#include "ui/parts/CustomIcon.h"

// Shows the player's gift box: what is in it, and how many gifts were given away.
class LikePutGiftPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<Label> Title, Content, Des, IDes;
  Ref<::CustomIcon> CustomIcon;
  Ref<CustomButton> OkBtn;

  void InitPanel() override;
  // Gets the item, its count, the gifts given away, and whether the server has answered.
  void OnOpen(const Args& args) override;

 private:
  void ClickPutIn(Object* button);
};
