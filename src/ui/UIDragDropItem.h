#pragma once

#include "platform/base/Enum.h"
#include "platform/input/Collider.h"
#include "platform/scene/Object.h"

class DragScroll;

// Something that a finger drags out of its place, by itself or as a copy. While it is under way it lies above
// all windows; let go over a `UIDragDropContainer` it moves in there, else it returns, and a copy vanishes.
class UIDragDropItem : public Component {
  REFLECTED
 public:
  // Which way a finger begins to drag it. The others scroll the list that it lies in.
  MEMBER_ENUM(Restriction, None, Horizontal, Vertical, PressAndHold)

  Restriction restriction = Restriction::None;
  bool cloneOnDrag = false;
  float pressAndHoldDelay = 1;
  bool interactable = true;
  Value GuideTrigger;  // of the guided beginning; a copy takes it along

  virtual void OnDestroyByClickOtherUI();  // something else is used: nobody waits for the drop

 protected:
  void OnDisable() override;
  void Update() override;

  // The messages of the finger.
  virtual void OnPress(bool isPressed);
  virtual void OnDragStart();
  virtual void OnDrag(Vec2 delta);
  virtual void OnDragEnd();

  virtual void StartDragging();
  virtual void OnClone(Object* source) {}
  virtual void OnClone(UIDragDropItem* me, UIDragDropItem* clone) {}
  virtual void OnDragDropStart();
  virtual void OnDragDropMove(Vec2 delta);
  virtual void OnDragDropRelease(Object* surface);  // what lies under the finger
  virtual void OnDragDropEnd() {}

  bool isClone() const { return isClone_; }

 private:
  void Release(Object* surface);
  void ReturnTo(const Ref<Object>& parent);

  Ref<Object> home_;  // where it was taken from
  double dragStartTime_ = 0;
  bool isPressed_ = false, isDragging_ = false, isClone_ = false;
};
