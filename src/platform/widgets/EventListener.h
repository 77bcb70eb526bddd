#pragma once

#include "platform/base/Event.h"
#include "platform/base/Vector.h"
#include "platform/scene/Component.h"

// Passes the touch messages of its object to callbacks. Each object has at most one; `Get` adds it if needed.
class EventListener : public Component {
  REFLECTED
 public:
  Event<Object*> onClick, onDoubleClick, onSubmit, onDragStart, onDragEnd;
  Event<Object*, bool> onPress, onHover, onSelect, onTooltip;
  Event<Object*, Vec2> onDrag;
  Event<Object*, Object*> onDragOver, onDragOut, onDrop;

  static Ref<EventListener> Get(Object& object);

 private:
  void OnClick();
  void OnDoubleClick();
  void OnSubmit();
  void OnDragStart();
  void OnDragEnd();
  void OnPress(bool isPressed);
  void OnHover(bool isOver);
  void OnSelect(bool isSelected);
  void OnTooltip(bool isShown);
  void OnDrag(Vec2 delta);
  void OnDragOver(Object* dragged);
  void OnDragOut(Object* dragged);
  void OnDrop(Object* dragged);
};
