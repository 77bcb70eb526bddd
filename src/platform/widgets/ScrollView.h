#pragma once

#include "platform/base/Event.h"
#include "platform/base/Vector.h"
#include "platform/scene/Component.h"
#include "platform/widgets/ProgressBar.h"

class Panel;
class WrapList;

// Lets the player drag the content of a clipping panel. The content glides on after a drag and moves back if
// it is outside. It can only be moved in directions in which it is larger than the view.
class ScrollView : public Component {
  REFLECTED
 public:
  MEMBER_ENUM(Move, Horizontal, Vertical, Free)

  Move movement = Move::Vertical;
  Pivot contentPivot = Pivot::TopLeft;
  bool restrictWithinPanel = true, dragEnabled = true;
  Vec3 momentum;
  float momentumAmount = 35;
  Ref<ProgressBar> horizontalBar, verticalBar;
  Ref<Component> centering;  // if set, that component moves the content back
  Event<> onDragStarted, onDragFinished;
  Event<> onMomentumMove;   // called each frame while it glides
  Event<> onStoppedMoving;  // when it has stopped after a drag or another movement

  Ref<Panel> panel() const;
  Bounds bounds() const;  // of the content, relative to the panel; with a `WrapList`, of all entries
  bool canMoveHorizontally() const;
  bool canMoveVertically() const;
  bool isDragging() const { return isDragging_; }
  bool isGliding() const;  // whether it moves by itself, and so far that a touch should only stop it
  void ResetPosition();    // moves the content to its start at once, by `contentPivot`
  void UpdatePosition();   // moves the content to match the scroll bars
  void UpdateBars();
  void MoveRelative(Vec3 by);
  // Moves the content back if it is outside; otherwise returns false. With `instant` it happens at once,
  // without an animation.
  bool RestrictWithinBounds(bool instant, bool horizontal = true, bool vertical = true);
  void DisableSpring();
  void SetList(Ref<WrapList> list) { list_ = std::move(list); }  // called by the list

  // Called for the touches of its content.
  void Press(bool isPressed);
  void Drag(Vec2 delta);
  void Turn(float notches);  // steps of a mouse wheel

 protected:
  void Start() override;
  void LateUpdate() override;
  void OnDisable() override;

 private:
  Vec2 Overhang(const Bounds& content) const;  // how far the content must move back
  void OnBarChanged();
  void Glide();
  bool isSpringing() const;

  Ref<WrapList> list_;
  bool isPressed_ = false, isDragging_ = false;
  bool isCaught_ = false;  // the touch has stopped a movement
  bool isMoving_ = false;  // at the end of the last frame
  bool isUpdatingBars_ = false;
};
