/*
 * Turns a `GetParty` event with a mission id into a query to `MissionProxy`; when that calls back,
 * `Refresh` of the fair's window is called by name, which works because `PartyPanel` lists it for
 * reflection.
 */
#include "events/party/PartyHandle.h"

#include "core/news/SessionParts.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "missions/MissionProxy.h"
#include "missions/PartyEvent.h"

REGISTER SessionParts::Handler(HandlerPlace::Party, [] { return std::make_unique<PartyHandle>(); });

PartyHandle::PartyHandle()
{
  On(PartyEvent::GetParty, &PartyHandle::GetMission);
}

void PartyHandle::GetMission(int missionId)
{
  MissionProxy::Ask(missionId, false, {this, &PartyHandle::GetMissionVo});
}

void PartyHandle::GetMissionVo()
{
  KelEngine::UI::UIModule::Instance()->CallInterface(WindowName::PartyPanel, "Refresh");
}
