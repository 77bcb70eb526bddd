#pragma once

#include "platform/base/Event.h"
#include "platform/base/Vector.h"
#include "platform/scene/Component.h"
#include "platform/widgets/ProgressBar.h"

class Panel;
class WrapList;

// Lets the content of a clipping panel be dragged, glide on and spring back inside. It moves only where the
// content is larger than the view.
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
  Ref<Component> centering;  // set: springing back is its matter
  Event<> onDragStarted, onDragFinished;
  Event<> onMomentumMove;   // each frame of a glide
  Event<> onStoppedMoving;  // all is at rest: after a drag, a glide or a spring

  Ref<Panel> panel() const;
  Bounds bounds()
      const;  // of the content, in the panel's space; with a `WrapList`, of all that it stands for
  bool canMoveHorizontally() const;
  bool canMoveVertically() const;
  bool isDragging() const { return isDragging_; }
  void ResetPosition();   // the content's pivot point on the view's, at once
  void UpdatePosition();  // to where the bars stand
  void UpdateBars();
  void MoveRelative(Vec3 by);
  // Brings the content back inside; false when it is. With `instant` at once, else by a spring.
  bool RestrictWithinBounds(bool instant, bool horizontal = true, bool vertical = true);
  void DisableSpring();
  void SetList(Ref<WrapList> list) { list_ = std::move(list); }  // by the list itself

  // What a `DragScroll` hands on.
  void Press(bool isPressed);
  void Drag(Vec2 delta);
  void Turn(float notches);  // of a mouse wheel

 protected:
  void Start() override;
  void LateUpdate() override;
  void OnDisable() override;

 private:
  Vec2 Overhang(const Bounds& content) const;  // the way back inside
  void OnBarChanged();
  void Glide();
  bool isSpringing() const;

  Ref<WrapList> list_;
  bool isPressed_ = false, isDragging_ = false;
  bool isCaught_ = false;  // the press stopped a movement
  bool isMoving_ = false;  // as the last frame left it
  bool isUpdatingBars_ = false;
};
