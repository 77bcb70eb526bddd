#pragma once

#include "guide/BeginnerGuidance.h"
#include "platform/input/Collider.h"
#include "platform/widgets/DragScroll.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Sprite.h"
#include "ui/IceMovementAnimator.h"

// Darkens the screen but for one widget, the only one that can be touched. June says beside it what to do,
// and a hand shows it: it taps the widget, or drags it to where it belongs. A step may also just have the
// hand and the words. All follow the widget, and are seen only together with it.
class GuidanceTip : public Component {
  REFLECTED
 public:
  float TipLableOffset = 42;  // of the words from the tip of their bubble
  Ref<Label> TipLabel;
  Ref<Sprite> Bubble, Tail, Face;  // around the words, towards the widget, and June's beside them
  Ref<Object> Speech;              // those but for the tail
  Ref<Sprite> Arrow;               // the hand
  Ref<Object> Root;                // all that
  Ref<Sprite> Mask;
  Ref<IceMovementAnimator> ToRight, ToLeft;  // the hand taps, from the side where no words are
  Ref<IceMovementAnimator> Drag;

  // The hand drags the widget to what `june` lights in the town, if she does.
  void Set(const BeginnerGuidance::Row& guide, const Ref<Object>& target,
           const Ref<InstructorGuidance>& june);
  void Reset();

 protected:
  void LateUpdate() override;

 private:
  enum class Side { Left, Right, Above };

  void SetWords(const BeginnerGuidance::Row& guide);
  void Turn(Side side);
  void MoveHand(Vec3 way);
  void LeadHandToTown();
  bool Fits(Side side) const;
  void StayOnScreen();
  void Lift(const Ref<Object>& fretwork);
  void Follow();
  Rect PlaceOf(const Collider& collider) const;  // in the mask

  Ref<Object> target_;
  Ref<InstructorGuidance> june_;
  Ref<Collider> hole_;  // what can be touched
  Ref<Panel> lastPanel;
  Ref<DragScroll> dragItem;  // the list must not move under the hole
  bool dragItemDragable = false;
  bool hasWords_ = false;
  Side wanted_ = Side::Left, side_ = Side::Left;  // as the step wants it, and where the words are
  Vec3 position_;
  Vec2 words_;       // their size
  int widest_ = 0;   // a line of words, by the layout
  float dark_ = -1;  // so is the mask, where the step isn't about the town as well
};
