#pragma once

#include <utility>
#include <vector>

#include "engine/UIBasePanel.h"
#include "platform/widgets/GridLayout.h"

// The flowers that came with a new level. When it closes they fly to the handbook, where they stay marked until
// the player has looked.
class TheNewFlowerPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<GridLayout> uiTable;  // as many rows as can be shown

  void OnOpen(const Args& args) override;
  void onClose() override;

 private:
  void Show(const std::vector<int>& flowers);

  std::vector<std::pair<int, Ref<Object>>> itemDefIdAndTransDict;  // flowers and their rows
};
