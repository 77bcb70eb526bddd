/*
 * Turns one kind of touch event on its object into a call to another object. `Start` hooks a
 * sender to the event that `EType` selects. `SendMessage` reads the target, method name and number
 * only when the event comes, so they may still change after `Start`.
 */
#include "core/news/UnityMessenger.h"

#include "platform/base/Reflection.h"
#include "platform/widgets/EventListener.h"

REFLECT(UnityMessenger, Component, Target, MethodName, intValue, EType, SendMessage)

void UnityMessenger::Start()
{
  if (EType == SendEventType::None) return;
  const auto listener = EventListener::Get(*object());
  const Delegate<void(Object*)> send(this, [this](Object*) { SendMessage(); });
  // The over and out events pass two objects and need a sender of that shape; the objects aren't
  // used.
  const Delegate<void(Object*, Object*)> sendOver(this, [this](Object*, Object*) { SendMessage(); });
  switch (EType) {
    case SendEventType::Submit:
      listener->onSubmit += send;
      break;
    case SendEventType::Click:
      listener->onClick += send;
      break;
    case SendEventType::DoubleClick:
      listener->onDoubleClick += send;
      break;
    case SendEventType::DragStart:
      listener->onDragStart += send;
      break;
    case SendEventType::DragOver:
      listener->onDragOver += sendOver;
      break;
    case SendEventType::DragOut:
      listener->onDragOut += sendOver;
      break;
    case SendEventType::DragEnd:
      listener->onDragEnd += send;
      break;
    case SendEventType::None:
      break;
  }
}

void UnityMessenger::SendMessage()
{
  // Without a target or a method name the event is dropped silently.
  if (Target && !MethodName.empty()) Target->Send(MethodName, intValue);
}
