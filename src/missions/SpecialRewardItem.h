/*
 * Declares a list row that turns a story id into a title and reward icons.
 */
#pragma once

#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "ui/lists/DataWrapContentItem.h"

// The special rewards of one travel.
class SpecialRewardItem : public DataWrapContentItem {
  REFLECTED
 public:
  Ref<Label> MissionNameTxt;
  // Slots for icons; their number limits the rewards seen.
  std::vector<Ref<Sprite>> Items;

  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
};
