#pragma once

#include "engine/BeginnerGuidance.h"
#include "platform/input/Collider.h"
#include "platform/widgets/DragScroll.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Sprite.h"
#include "ui/IceMovementAnimator.h"

// Darkens the screen but for one widget, the only one that can be touched, and says beside it what to do. A
// step may also just have the arrow and the words. It follows its widget, and is seen only together with
// that. Where the words would leave the screen they stand on the other side.
class GuidanceTip : public Component {
  REFLECTED
 public:
  float TipLableOffset = 42;  // of the words from the arrow
  Ref<Label> TipLabel;
  Ref<Sprite> Bubble, Face;  // around the words, and June's at their end
  Ref<Sprite> Arrow;
  Ref<Object> Root;  // arrow and words
  Ref<Sprite> Mask;
  Ref<IceMovementAnimator> ToRight, ToLeft;  // the arrow nods

  void Set(const BeginnerGuidance::Row& guide, const Ref<Object>& target);
  void Reset();

 protected:
  void LateUpdate() override;

 private:
  void SetWords(const BeginnerGuidance::Row& guide);
  void Turn(bool isRight);
  bool Fits(bool isRight) const;
  void Lift(const Ref<Object>& fretwork);
  void Follow();
  Rect PlaceOf(const Collider& collider) const;  // in the mask

  Ref<Object> target_;
  Ref<Collider> hole_;  // what can be touched
  Ref<Panel> lastPanel;
  Ref<DragScroll> dragItem;  // the list must not move under the hole
  bool dragItemDragable = false;
  bool hasWords_ = false;
  bool isFlip_ = false, isRight_ = false;  // as the step wants it, and where the words are
  Vec3 position_;
};
