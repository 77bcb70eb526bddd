#pragma once

#include <optional>

#include "guide/BeginnerGuidance.h"
#include "platform/input/Collider.h"
#include "platform/widgets/DragScroll.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Sprite.h"
#include "ui/motion/IceMovementAnimator.h"

// Makes the screen dark except for one widget, the only one that can be touched. Beside it June's text tells
// what to do, and a hand shows it: it taps the widget or drags it to its goal. Some steps have only the hand
// and the text. Everything follows the widget and is hidden with it.
class GuidanceTip : public Component {
  REFLECTED
 public:
  float TipLableOffset = 42;  // from the tip of the bubble to the text
  Ref<Label> TipLabel;
  Ref<Sprite> Bubble, Tail, Face;  // the bubble around the text, its tip towards the widget, and June's face
  Ref<Object> Speech;              // all of these except the tip
  Ref<Sprite> Arrow;               // the hand
  Ref<Object> Root;                // parent of all these
  Ref<Sprite> Mask;
  Ref<IceMovementAnimator> ToRight, ToLeft;  // the hand taps from the side without text
  Ref<IceMovementAnimator> Drag;

  // The hand drags the widget to its goal in the town, or to what `june` lights there.
  void Set(const BeginnerGuidance::Row& guide, const Ref<Object>& target,
           const Ref<InstructorGuidance>& june);
  void Reset();
  // The widget was destroyed with its window, or the window isn't open yet.
  bool isLost() const { return object()->activeSelf() && !target_; }

 protected:
  void Awake() override;
  void LateUpdate() override;

 private:
  enum class Side { Left, Right, Above };

  void SetWords(const BeginnerGuidance::Row& guide);
  void Turn(Side side);
  void MoveHand(Vec3 way);
  void FindGoal();
  void LeadHand();
  bool IsSeen() const;
  bool IsInTheWay();
  bool Fits(Side side) const;
  void StayOnScreen();
  void Lift(const Ref<Object>& fretwork);
  void Follow();
  Rect PlaceOf(const Collider& collider) const;  // in the coordinates of the mask

  Ref<Object> Shown() const;  // the widget to which the hand points now; none if there is nothing to choose

  Ref<Object> target_;
  std::string first_;   // path of what the player must choose first, while the widget is gray
  std::string window_;  // the window of the widget
  Ref<InstructorGuidance> june_;
  std::optional<Vec2> goal_;  // place in the town where the widget is to be dragged
  Ref<Collider> hole_;        // the area that can be touched
  Ref<Panel> lastPanel;
  Ref<DragScroll> dragItem;  // switched off, so that the widget can't be scrolled away
  bool dragItemDragable = false;
  bool hasWords_ = false, wasSeen_ = false;
  double readsUntil_ = 0;                         // until then the player reads a tip
  Side wanted_ = Side::Left, side_ = Side::Left;  // the side from the table, and the side that is used
  Vec3 position_;
  Vec2 words_;       // size of the text
  int widest_ = 0;   // width of a text line in the layout
  float dark_ = -1;  // alpha of the mask in the layout; -1 before it was read
};
