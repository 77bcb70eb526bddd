#pragma once

#include "ui/lists/CustomView.h"

// The list of the player's missions in the guild.
class CocMissionView : public CustomView {
  REFLECTED
 public:
  void RefreshAllItems() override;
  void ReposionNow() override { Grid->Reposition(); }
  void OnClickItem(int index) override;
};
