/*
 * Waits for GetParty, asks the mission proxy about that task, and refreshes the fair's window in
 * the callback.
 */
#include "events/PartyHandle.h"

#include "core/SessionParts.h"
#include "engine/UIModule.h"
#include "engine/WindowName.h"
#include "missions/MissionProxy.h"
#include "missions/PartyEvent.h"

REGISTER SessionParts::Handler(HandlerPlace::Party, [] { return std::make_unique<PartyHandle>(); });

PartyHandle::PartyHandle()
{
  On(PartyEvent::GetParty, &PartyHandle::GetMission);
}

void PartyHandle::GetMission(int missionId)
{
  using KelEngine::UI::UIModule;
  // The callback captures nothing, so it doesn't depend on this handler still existing.
  MissionProxy::Ask(missionId, false,
                    [] { UIModule::Instance()->CallInterface(WindowName::PartyPanel, "Refresh"); });
}
