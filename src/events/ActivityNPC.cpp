/*
 * Makes a tap on a visitor open the window for its type, and switches its bubble.
 */
#include "events/ActivityNPC.h"

#include "events/ActivityManager.h"
#include "platform/base/Reflection.h"
#include "ui/tk2dUIItemWrapper.h"

REFLECT(ActivityNPC, Component, OPTIONAL(Bubble))

void ActivityNPC::Start()
{
  // The type is read at the tap, so it may still change after Start.
  tk2dUIItemWrapper::AddClick(object(),
                              {this, [this] { ActivityManager::Instance()->OpenActivityPanel(type); }});
}

void ActivityNPC::SetBubbleState(bool isShow)
{
  if (Bubble) Bubble->SetActive(isShow);
}
