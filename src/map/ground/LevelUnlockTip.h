#pragma once

#include "map/things/ThingCtrller.h"
#include "platform/sprites/MapText.h"
#include "render/tk2dMixedSprite.h"

// The sign on a piece of land that can be opened now or at a later level.
class LevelUnlockTip : public ThingCtrller {
  REFLECTED
 public:
  static Ref<ManipulateUI> manipulateUI;  // the last bar that was opened; it may be asking about a purchase

  Ref<tk2dMixedSprite> m_Sprite;
  Ref<MapText> m_Level;

  void InitDo(int blockID, const Grid& cell);
  int BlockId() const { return blockId; }

  bool UseNewDepth() const override { return true; }
  int priority() const override { return 15200; }
  // Counts two more cells in front of the sign, where a tree would hide it.
  std::optional<Grid> sGrid() const override { return cell_ - Grid(2, 2); }
  std::optional<Grid> eGrid() const override { return cell_; }
  bool _PlayDefaultClickSound() const override { return false; }
  bool IsInteractable() const override { return true; }  // also in another player's town
  void OnClicked() override;

 private:
  int blockId = 0;
  Grid cell_;
};
