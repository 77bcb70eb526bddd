#pragma once

#include "engine/UIBasePanel.h"
#include "platform/widgets/Label.h"
#include "ui/CustomButton.h"
#include "ui/CustomIcon.h"

// The box with gifts for those who like the player's town: what lies in it, and how many have got one.
class LikePutGiftPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<Label> Title, Content, Des, IDes;
  Ref<CustomIcon> giftIcon;
  Ref<CustomButton> OkBtn;

  void InitPanel() override;
  void OnOpen(const Args& args) override;  // item, count, given away, and whether the server has answered

 private:
  void ClickPutIn(Object* button);
};
