#pragma once

#include "engine/UIBasePanel.h"
#include "items/DepotInfo.h"
#include "platform/widgets/Label.h"
#include "social/LikeSelectPutIn.h"
#include "ui/DataWrapContent.h"
#include "ui/GridList.h"

// Chooses out of a depot what goes into the box for those who like the town.
class LikeSelectGiftPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<Label> lb_title;
  Ref<Object> emptyTipsTxtGo;
  Ref<GridList> tabs;
  Ref<DataWrapContent> items;
  Ref<LikeSelectPutIn> putin;

  void OnOpen(const Args& args) override;  // a depot's type, and what may be given away of it
  // Called by name.
  void UpdateTab(const Args& args);     // the same
  void UpdateSelect(const Args& args);  // an `ItemInfo`, or none

 private:
  int currDepotType = DepotInfo::FLOWER_DEPOT;
};
