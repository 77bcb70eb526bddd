#pragma once

#include "platform/base/Enum.h"
#include "platform/input/Collider.h"
#include "platform/scene/Object.h"

// Something that a finger can drag, either itself or a copy. While it is dragged, it is above all windows.
// When it is released over a `UIDragDropContainer`, it moves into that. Otherwise it goes back; a copy is
// destroyed.
class UIDragDropItem : public Component {
  REFLECTED
 public:
  // The direction in which a drag must begin. In other directions the finger scrolls the list.
  MEMBER_ENUM(Restriction, None, Horizontal, Vertical, PressAndHold)

  Restriction restriction = Restriction::None;
  bool cloneOnDrag = false;
  float pressAndHoldDelay = 1;
  bool interactable = true;
  Value GuideTrigger;  // the beginner's guide waits for this item; copies have the same value

  // Where its own finger is, whatever the other fingers do. Until the drag moves on, that is where it was
  // pressed.
  Vec2 touchPosition() const { return touchPosition_; }

  // The player uses something else, so the drag ends without a release.
  virtual void OnDestroyByClickOtherUI();

 protected:
  void OnDisable() override;
  void Update() override;

  // Messages about touches.
  virtual void OnPress(bool isPressed);
  virtual void OnDragStart();
  virtual void OnDrag(Vec2 delta);
  virtual void OnDragEnd();

  virtual void StartDragging();
  virtual void OnClone(Object* source) {}
  virtual void OnClone(UIDragDropItem* me, UIDragDropItem* clone) {}
  virtual void OnDragDropStart();
  virtual void OnDragDropMove(Vec2 delta);
  virtual void OnDragDropRelease(Object* surface);  // `surface` is the object under the finger
  virtual void OnDragDropEnd() {}

  bool isClone() const { return isClone_; }

 private:
  void Release(Object* surface);
  void ReturnTo(const Ref<Object>& parent);

  Ref<Object> home_;  // its old parent
  Vec2 touchPosition_;
  double dragStartTime_ = 0;
  bool isPressed_ = false, isDragging_ = false, isClone_ = false;
};
