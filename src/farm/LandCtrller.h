#pragma once

#include "map/things/ThingCtrller.h"
#include "render/SkeletonAnimationPlayer.h"
#include "render/tk2dMixedSprite.h"

// Describes a bed that is put on the map.
class LandPutItem : public PutItem {
 public:
  bool Clickable = true;

  std::shared_ptr<UtilityItem> Clone(const std::shared_ptr<UtilityItem>& dst) const override;
};

// A bed. A tap on an empty bed offers the seeds that grow there. A crop on the bed handles the taps itself.
class LandCtrller : public ThingCtrller {
  REFLECTED
 public:
  Ref<tk2dMixedSprite> m_sprite;
  Ref<SkeletonAnimationPlayer> animaPlayer;  // the animation after a tap; may be none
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

  void Outline();  // shows that the open menu belongs to this bed
  // Shakes the bed after sowing or cutting. `thrown` flies up from it: "leaf" or "petal".
  void Rustle(const std::string& thrown);

 protected:
  void Awake() override;

 private:
  int UnlockLevel() const;
  bool IsUsable() const;
  Routine Shake();

  Routine shaking_;
};
