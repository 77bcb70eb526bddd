/*
 * Awake hooks Tap to the object's click event, and Tap hands the text to Tell::Message.
 */
#include "ui/parts/TellOnTap.h"

#include "engine/messages/Tell.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/EventListener.h"

REFLECT(TellOnTap, Component, text)

void TellOnTap::Awake()
{
  EventListener::Get(*object())->onClick += {this, &TellOnTap::Tap};
}

void TellOnTap::Tap(Object*)
{
  Tell::Message(text);
}
