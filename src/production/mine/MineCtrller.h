#pragma once

#include "building/ConstructionCtrller2.h"

// The mine on the map. A tap opens its tools, or takes everything that was found, which floats above the
// mine.
class MineCtrller : public ConstructionCtrller2 {
  REFLECTED
 public:
  static constexpr float toolsBelow = 190;  // distance from the mine's middle to its tools

  Ref<Object> bubbleList;

  void _OnClicked(int state) override;
  void HarvestProduct(int itemIndex) { TryToHarvestProduct(itemIndex); }
  bool TryToHarvestProduct(int itemIndex);  // takes one piece

 protected:
  void Start() override;
  bool _UseDefaultMoveOnClick(ClickMove& move) override;

 private:
  Routine Init();
  void RefreshBubbles();
  void RefreshAnimation();
  void FinishedMine();
  void ShowMinePanel();
  void HavestAllProduct();
  void TakeAll();
  static int Experience();
};
