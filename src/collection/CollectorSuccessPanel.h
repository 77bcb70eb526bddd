#pragma once

#include "config/data/items.h"
#include "engine/windows/UIBasePanel.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "ui/lists/GridList.h"

// Opens when a collection is finished, and pays the reward.
class CollectorSuccessPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<Label> nameTxt;
  Ref<Sprite> icon;
  Ref<GridList> rewardGrid;

  void OnOpen(const Args& args) override;

 private:
  const Module_item_defConfig* idConfig = nullptr;
};
