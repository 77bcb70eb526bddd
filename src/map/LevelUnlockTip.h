#pragma once

#include "map/ThingCtrller.h"
#include "render/tk2dMixedSprite.h"

// The sign on a piece of land that can be opened next, or will be at some level.
class LevelUnlockTip : public ThingCtrller {
  REFLECTED
 public:
  static Ref<ManipulateUI> manipulateUI;  // the bar that opened last; it may ask about a purchase

  Ref<tk2dMixedSprite> m_Sprite;

  void InitDo(int blockID, const Grid& cell);
  int BlockId() const { return blockId; }

  bool UseNewDepth() const override { return true; }
  int priority() const override { return 15200; }
  // With room before it, where a tree would hide it.
  std::optional<Grid> sGrid() const override { return cell - Grid(2, 2); }
  std::optional<Grid> eGrid() const override { return cell; }
  bool _PlayDefaultClickSound() const override { return false; }
  void OnClicked() override;

 private:
  int blockId = 0;
  Grid cell;
};
