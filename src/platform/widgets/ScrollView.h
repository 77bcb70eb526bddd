#pragma once

#include "platform/base/Event.h"
#include "platform/base/Vector.h"
#include "platform/scene/Component.h"
#include "platform/widgets/ProgressBar.h"

class Panel;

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
  Event<> onDragStarted, onDragFinished, onMomentumMove, onStoppedMoving;

  Ref<Panel> panel() const;
  Bounds bounds() const;  // of the content, in the panel's space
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

  // What a `DragScroll` hands on.
  void Press(bool isPressed);
  void Drag(Vec2 delta);

 protected:
  void Start() override;
  void LateUpdate() override;

 private:
  Vec2 Overhang(const Bounds& content) const;  // the way back inside
  void OnBarChanged();

  bool isPressed_ = false, isDragging_ = false;
  bool isUpdatingBars_ = false;
};
