/*
 * Makes a tap on the visitor, or on its bubble if it has one, open the window for the type that
 * ActivityManager has set.
 */
#include "events/presents/ActivityNPC.h"

#include "events/presents/ActivityManager.h"
#include "platform/base/Reflection.h"
#include "ui/drag/tk2dUIItemWrapper.h"

REFLECT(ActivityNPC, Component, OPTIONAL(Bubble))

void ActivityNPC::Start()
{
  const Delegate<void()> open(this, [this] { ActivityManager::Instance()->OpenActivityPanel(type); });
  tk2dUIItemWrapper::AddClick(object(), open);
  if (Bubble) tk2dUIItemWrapper::AddClick(Bubble, open);
}

void ActivityNPC::SetBubbleState(bool isShow)
{
  if (Bubble) Bubble->SetActive(isShow);
}
