/*
 * Counts in `heard` how often its own event arrives. OnEnable adds the listener, and a hover sends
 * the event once before and once after removing it, so only the first should count.
 */
#include "developer/Messenger_Test.h"

#include "core/news/Messenger.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/EventListener.h"

REFLECT(Messenger_Test, Component)

namespace {

constexpr const char* testEvent = "test params object delegate";

}  // namespace

void Messenger_Test::OnEnable()
{
  Messenger::AddListener(testEvent, {this, &Messenger_Test::Hear});
  EventListener::Get(*object())->onHover.AddOnce({this, &Messenger_Test::OnHover});
}

void Messenger_Test::OnDisable()
{
  Messenger::RemoveListener(testEvent, {this, &Messenger_Test::Hear});
}

void Messenger_Test::OnHover(Object*, bool isOver)
{
  if (!isOver) return;
  // Later hovers find no listener until OnEnable adds it again.
  Messenger::Broadcast(testEvent, {11, "lily", 22});
  Messenger::RemoveListener(testEvent, {this, &Messenger_Test::Hear});
  Messenger::Broadcast(testEvent, {555, "lily", 666});
}
