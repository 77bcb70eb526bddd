#pragma once

#include "map/ThingCtrller.h"
#include "render/SkeletonAnimationPlayer.h"
#include "render/tk2dMixedSprite.h"

// A bed to be put on the map.
class LandPutItem : public PutItem {
 public:
  bool Clickable = true;

  std::shared_ptr<UtilityItem> Clone(const std::shared_ptr<UtilityItem>& dst) const override;
};

// A bed. A tap on an empty one offers the seeds that grow there; with a crop on it, that takes the taps.
class LandCtrller : public ThingCtrller {
  REFLECTED
 public:
  Ref<tk2dMixedSprite> m_sprite;
  Ref<SkeletonAnimationPlayer> animaPlayer;  // of the tap; may be none
  std::string animName;

  static Ref<LandCtrller> At(const Grid& bed);

  void SetItem(const PutItemPtr& item) override;
  bool UseNewDepth() const override { return false; }
  bool _IsResizeCollider() const override { return true; }
  void _ResizeCollider(int xSize, int ySize) override;
  bool _UseDefaultMoveOnClick(ClickMove& move) override;
  void _OnCustomMoveOnClick() override;
  void OnClicked() override;
  void ReDepth(const Grid& grid) override;
  bool CanMove() override;

  void Outline();  // shows that the open menu is for this bed
  // What is sown or cut there shakes it, and throws something up: "leaf", "petal".
  void Rustle(const std::string& thrown);

 protected:
  void Awake() override;

 private:
  int UnlockLevel() const;
  bool IsUsable() const;
  Routine Shake();

  Routine shaking_;
};
