#pragma once

#include <optional>

#include "core/news/Listener.h"
#include "farm/FarmTouch.h"
#include "items/goods/EntityData.h"
#include "platform/base/EventNames.h"
#include "render/SkeletonAnimationPlayer.h"
#include "ui/drag/UIDragDropItem.h"

class BuildingInfo;
class PlantInfo;

// Sent to end the cutting, for example when the player must do something else.
EVENT_NAMES(ScissorUIItemEvent, (StopDrag, "scissoruiitemevent_stopdrag"));

// The scissors beside something ripe. Dragged over the town, they cut all ripe things of the same kind.
class ScissorUIItem : public UIDragDropItem, public Listener {
  REFLECTED
 public:
  Ref<SkeletonAnimationPlayer> m_Anim;
  int itemType = 0;  // for crops the type of their item, for trees the id of the tree
  Delegate<void()> startDragCallback, stopDragCallback;
  // Harvests a crop, if it is ripe.
  Delegate<bool(const Ref<ScissorUIItem>& item, const std::shared_ptr<PlantInfo>& crop,
                const std::shared_ptr<BuildingInfo>& building)>
      OnHoverFlower;

 protected:
  void OnDragStart() override;
  void OnDrag(Vec2 delta) override;
  void OnClone(UIDragDropItem* me, UIDragDropItem* clone) override;
  void OnDragDropEnd() override;
  void OnDisable() override;

 private:
  void StopDrag();
  void Cut(Vec2 point);
  void Snip();

  FarmTouch finger_;
  int cut_ = 0;                        // how many were cut in this swipe
  std::optional<EntityData> refused_;  // the harvest for which the depot has no room
};
