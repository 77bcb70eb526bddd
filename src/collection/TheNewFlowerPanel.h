#pragma once

#include <vector>

#include "engine/windows/UIBasePanel.h"
#include "platform/base/OrderedMap.h"
#include "platform/widgets/GridLayout.h"

// Shows the flowers of a new level. When it closes, their pictures fly to the handbook's button.
class TheNewFlowerPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<GridLayout> uiTable;  // as many rows as can be shown

  // Queues the window among the pop-ups if new levels have brought flowers.
  static void Queue();

  void OnOpen(const Args& args) override;
  void onClose() override;

 private:
  static std::vector<int> NewFlowers();
  void Show(const std::vector<int>& flowers);

  OrderedMap<int, Ref<Object>> itemDefIdAndTransDict;  // flowers and their rows
};
