#pragma once

#include "farm/FarmTouch.h"
#include "platform/base/EventNames.h"
#include "render/SkeletonAnimationPlayer.h"
#include "ui/UIDragDropItem.h"

// Whoever needs the player's hands free ends the cutting.
EVENT_NAMES(ScissorUIItemEvent, (StopDrag, "scissoruiitemevent_stopdrag"));

// The scissors beside something ripe. Dragged over the town, they cut whatever else is ripe and of its kind.
class ScissorUIItem : public UIDragDropItem {
  REFLECTED
 public:
  Ref<SkeletonAnimationPlayer> m_Anim;
  int itemType = 0;  // for crops the type of their item, for trees the very kind
  Delegate<void()> startDragCallback, stopDragCallback;

 protected:
  void OnDragStart() override;
  void OnDrag(Vec2 delta) override;
  void OnClone(UIDragDropItem* me, UIDragDropItem* clone) override;
  void OnDragDropEnd() override;
  void OnDisable() override;
  void OnDestroy() override;

 private:
  void StopDrag(const std::string& eventType, const Args& param);
  void Cut(Vec2 point);
  void Snip();

  FarmTouch finger_;
  int cut_ = 0;          // by this swipe
  bool isFull_ = false;  // the depot; the player has heard it once
};
