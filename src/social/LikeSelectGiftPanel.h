#pragma once

#include "engine/windows/UIBasePanel.h"
#include "items/goods/DepotInfo.h"
#include "platform/widgets/Label.h"
#include "social/LikeSelectPutIn.h"
#include "ui/lists/DataWrapContent.h"
#include "ui/lists/GridList.h"

// The window in which the player chooses a thing from a depot for the gift box.
class LikeSelectGiftPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<Label> lb_title;
  Ref<Object> emptyTipsTxtGo;
  Ref<GridList> tabs;
  Ref<DataWrapContent> items;
  Ref<LikeSelectPutIn> putin;

  void OnOpen(const Args& args) override;  // gets the type of a depot and the things that can be given away
  // `LikeHandler` calls these by name.
  void UpdateTab(const Args& args);     // gets the same as `OnOpen`
  void UpdateSelect(const Args& args);  // gets an `ItemInfo`, or none

 private:
  int currDepotType = DepotInfo::FLOWER_DEPOT;
};
