#pragma once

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
  Ref<GridList> rewards;

  void OnOpen(const Args& args) override;
};
