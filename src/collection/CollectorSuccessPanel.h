#pragma once

#include "engine/UIBasePanel.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "ui/GridList.h"

// Celebrates a finished collection, and pays its reward.
class CollectorSuccessPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<Label> nameTxt;
  Ref<Sprite> icon;
  Ref<GridList> rewards;

  void OnOpen(const Args& args) override;
};
