/*
 * Turns the messages an object receives into events that other code can subscribe to. Each handler
 * passes on the listener's own object first, then the message's value if it has one. While the
 * component is disabled, messages are dropped and not kept for later.
 */
#include "platform/widgets/EventListener.h"

#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"

REFLECT(EventListener, Component, onClick, onDoubleClick, onSubmit, onDragStart, onDragEnd, onPress, onHover,
        onSelect, onTooltip, onDrag, onDragOver, onDragOut, onDrop, OnClick, OnDoubleClick, OnSubmit,
        OnDragStart, OnDragEnd, OnPress, OnHover, OnSelect, OnTooltip, OnDrag, OnDragOver, OnDragOut, OnDrop)

Ref<EventListener> EventListener::Get(Object& object)
{
  // A further call for the same object finds this listener again, so its callers share one set of
  // events.
  const auto listener = object.Get<EventListener>();
  return listener ? listener : object.Add<EventListener>();
}

void EventListener::OnClick()
{
  if (enabled()) onClick(object().get());
}

void EventListener::OnDoubleClick()
{
  if (enabled()) onDoubleClick(object().get());
}

void EventListener::OnSubmit()
{
  if (enabled()) onSubmit(object().get());
}

void EventListener::OnDragStart()
{
  if (enabled()) onDragStart(object().get());
}

void EventListener::OnDragEnd()
{
  if (enabled()) onDragEnd(object().get());
}

void EventListener::OnPress(bool isPressed)
{
  // The check applies to press and release separately: a listener disabled in between reports the
  // press but not its end.
  if (enabled()) onPress(object().get(), isPressed);
}

void EventListener::OnHover(bool isOver)
{
  if (enabled()) onHover(object().get(), isOver);
}

void EventListener::OnSelect(bool isSelected)
{
  if (enabled()) onSelect(object().get(), isSelected);
}

void EventListener::OnTooltip(bool isShown)
{
  if (enabled()) onTooltip(object().get(), isShown);
}

void EventListener::OnDrag(Vec2 delta)
{
  if (enabled()) onDrag(object().get(), delta);
}

void EventListener::OnDragOver(Object* dragged)
{
  // The first object is the one with this listener, the second the one being dragged.
  if (enabled()) onDragOver(object().get(), dragged);
}

void EventListener::OnDragOut(Object* dragged)
{
  if (enabled()) onDragOut(object().get(), dragged);
}

void EventListener::OnDrop(Object* dragged)
{
  if (enabled()) onDrop(object().get(), dragged);
}
