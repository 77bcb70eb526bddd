/*
 * Keeps the fair button's countdown and red dot current by asking PartyProxy.
 */
#include "events/party/partyMainUI.h"

#include "core/time/TimeStringFormat.h"
#include "events/party/PartyProxy.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"

REFLECT(partyMainUI, Component, time, go, hint)

std::string partyMainUI::GetTime() const
{
  return TimeStringFormat::Format(PartyProxy::Automatic()->getEndTime(), TimeStringFormat::Mode_Simple2);
}

void partyMainUI::Update()
{
  // Compares whole seconds, so times 12.3 and 12.9 cause one update. This spares a search through
  // the tasks on every frame.
  if (static_cast<int>(Clock::time) != updateTime) Show();
}

void partyMainUI::Show()
{
  updateTime = static_cast<int>(Clock::time);
  const std::string left = GetTime();
  time->SetText(left);
  if (left.empty()) go->SetActive(false);
  hint->SetActive(PartyProxy::Instance()->HasSomethingToDo());
}
