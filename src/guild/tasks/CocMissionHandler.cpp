/*
 * Turns the events about guild missions into requests, and brings the local missions and the
 * windows up to date with the answers. Taking, giving up and finishing share `ChangeMission`; when
 * they succeed, they set the new state locally and then broadcast the event for the daily refresh,
 * which comes back to this handler and fetches the server's missions. The daily and the manual
 * refresh both end in `DailyRefreshMission`, which either stores the new missions or checks
 * whether the player still has a guild.
 */
#include "guild/tasks/CocMissionHandler.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/data/constants.h"
#include "core/grid/CommonItemID.h"
#include "core/news/Messenger.h"
#include "core/news/SessionParts.h"
#include "core/time/ServerTime.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "guild/members/COCHelper.h"
#include "items/goods/EntityManager.h"
#include "items/town/DataUtility.h"
#include "missions/CocMissionEvent.h"
#include "missions/CocMissionTipUI.h"
#include "missions/MissionProxy.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "platform/base/Reflection.h"

REFLECT_RECORD(CocDailyRefMissionAck, cocMissionVo, cocMemberVo)

REGISTER SessionParts::Handler(HandlerPlace::GuildMission,
                               [] { return std::make_unique<CocMissionHandler>(); });

namespace {

using State = MissionInfo::MissionState;

// The windows are reached through method names in strings, so the compiler doesn't notice when a
// method is renamed there.
void RefreshWindows()
{
  auto* const windows = KelEngine::UI::UIModule::Instance();
  windows->CallInterface(WindowName::COCUI, "RefreshMissionCallBack");
  windows->CallInterface(WindowName::sMainPanel, "RefreshCocMissionTracker");
}

std::shared_ptr<Request> Call(const char* name, const Args& parameters)
{
  const auto request = std::make_shared<Request>(name, parameters);
  request->SetImmediate(true);
  return request;
}

// Asks the server to change a mission. The window hides a button when it is tapped, so it is refreshed after
// every outcome. After a code in `outdated` the server's missions are others than those on the screen: they
// are fetched, and the player is told nothing.
void ChangeMission(const char* name, int missionId, const std::vector<int>& outdated,
                   const ServiceSuccess& onDone)
{
  const auto request = Call(name, {AppData::USER_ID, missionId, ServerTime::Now()});
  const auto failed = [outdated](FailResponse& response) {
    // A listed code counts as handled, which keeps the player from being told. With an empty list,
    // as for `GiveUp`, the count is 0 and no code is treated this way.
    response.handle = std::ranges::count(outdated, response.code) > 0;
    if (response.handle) Messenger::Broadcast(CocMissionEvent::CocDailyRefMisson);
  };
  request->Finally(&RefreshWindows).DoWithFailHandle(onDone, failed);
}

}  // namespace

CocMissionHandler::CocMissionHandler()
{
  On(CocMissionEvent::CocGetMission, &CocMissionHandler::Get);
  On(CocMissionEvent::CocManualRefMission, &CocMissionHandler::ManualRefresh);
  // This class broadcasts this event itself, after changes and after outdated codes. Without this
  // line those refreshes would never reach `DailyRefresh`.
  On(CocMissionEvent::CocDailyRefMisson, &CocMissionHandler::DailyRefresh);
  On(CocMissionEvent::CocTakeMission, &CocMissionHandler::Take);
  On(CocMissionEvent::CocGiveUpMission, &CocMissionHandler::GiveUp);
  On(CocMissionEvent::CocFinishMission, &CocMissionHandler::Finish);
}

void CocMissionHandler::Get(int missionId)
{
  MissionProxy::Ask(missionId, true, {this, &CocMissionHandler::GetMissionVo});
}

void CocMissionHandler::DailyRefresh()
{
  Call(APINameConst::StoryDailyRefCocMission, {AppData::USER_ID, ServerTime::Now()})
      ->Do({this, &CocMissionHandler::DailyRefreshMission});
}

void CocMissionHandler::ManualRefresh()
{
  const auto failed = [](FailResponse& response) {
    // Only the code for too many refreshes counts as handled. The diamonds are taken in
    // `ManualRefreshMission`, so a failed request costs nothing here.
    response.handle = response.code == CommonItemID::COCMissionRefreshTooMuch;
  };
  Call(APINameConst::StoryManualRefCocMission, {AppData::USER_ID, ServerTime::Now()})
      ->DoWithFailHandle({this, &CocMissionHandler::ManualRefreshMission}, failed);
}

void CocMissionHandler::Take(int missionId)
{
  // The callback keeps its own copy of `missionId`, because the answer comes after this method has
  // returned.
  ChangeMission(APINameConst::StoryTakeCocMission, missionId,
                {CommonItemID::COCMissionRequest0, CommonItemID::COCMissionRequest1,
                 CommonItemID::COCMissionRequest2, CommonItemID::COCMissionRequest3},
                {this, [=, this] { TakeMission(missionId); }});
}

void CocMissionHandler::GiveUp(int missionId)
{
  ChangeMission(APINameConst::StoryGiveUpCocMission, missionId, {},
                {this, [=, this] { GiveUpMission(missionId); }});
}

void CocMissionHandler::Finish(int missionId)
{
  // Looked up before sending and kept by the callback, so `FinishMission` doesn't depend on
  // finding the mission again when the answer arrives. For an unknown id nothing is sent.
  const auto info = CocMissionProxy::Instance()->GetCocMissionInfo(missionId);
  if (!info) return;
  ChangeMission(APINameConst::StoryFinishCocMission, missionId, {CommonItemID::COCMissionSubmitTooMuch},
                {this, [=, this] { FinishMission(info); }});
}

void CocMissionHandler::GetMissionVo()
{
  RefreshWindows();
}

// Without missions in the answer, the player may have lost the guild. If there still is one, ask once more.
void CocMissionHandler::DailyRefreshMission(const std::shared_ptr<CocDailyRefMissionAck>& ack)
{
  // Static because it must last from one answer to the next. With a guild, the first empty answer
  // sets it to true and asks again; a second empty one finds it true, resets it and clears the
  // missions. Without a guild the missions are cleared at once. An answer with missions also
  // resets it, so the next empty one gets its own second try.
  static bool isRepeated = false;
  // Both parts are needed: `RefreshMissions` dereferences the missions and passes the member on to
  // the guild.
  if (ack && ack->cocMissionVo && ack->cocMemberVo) {
    isRepeated = false;
    return RefreshMissions(ack->cocMemberVo, ack->cocMissionVo);
  }
  const auto found = [](const std::shared_ptr<COCInfo>& guild) {
    if (guild && !std::exchange(isRepeated, true))
      return Messenger::Broadcast(CocMissionEvent::CocDailyRefMisson);
    isRepeated = false;
    CocMissionProxy::Instance()->ClearCocMissionInfoDic();
    RefreshWindows();
  };
  COCHelper::Instance()->GetMyCOCInfo(found, true, true, true);
}

void CocMissionHandler::ManualRefreshMission(const std::shared_ptr<CocDailyRefMissionAck>& ack)
{
  // The price is taken off the local count only now that the server has answered.
  EntityManager::Instance()->ChangeDiamond(-ConfigManager::Find<Vd_gameConfig>()->cocDailyTaskResetCost);
  // Must come before `DailyRefreshMission`, which updates the proxy: the ids read here have to be
  // those of the old missions.
  MissionProxy::Instance()->RemoveMissionDatas(CocMissionProxy::Instance()->GetCocMissionIds());
  DailyRefreshMission(ack);
}

void CocMissionHandler::RefreshMissions(const std::shared_ptr<Vo::CocMember>& cocMemberVo,
                                        const std::shared_ptr<Vo::CocMission>& cocMissionVo)
{
  COCHelper* const guilds = COCHelper::Instance();
  // The member is refreshed before the missions, because the next line passes the player's own
  // member info to the proxy and it should already hold the new data.
  if (const auto guild = guilds->myCOCInfo()) guild->RefreshMember(cocMemberVo);
  CocMissionProxy::Instance()->UpdateAllCocMission(*cocMissionVo, guilds->myCocMemberInfo());
  RefreshWindows();
}

// Shows what has changed, and fetches the missions that the server has now.
void CocMissionHandler::RefreshMissionsAndTracker()
{
  RefreshWindows();
  Messenger::Broadcast(CocMissionEvent::CocDailyRefMisson);
}

void CocMissionHandler::TakeMission(int missionId)
{
  // Registered before the state changes and the refresh starts, so that it is in place whenever
  // the proxy raises `TakeNewMission`.
  CocMissionProxy::Instance()->TakeNewMission.AddOnce({this, &CocMissionHandler::TakeNewCocMissionCallback});
  CocMissionProxy::Instance()->SetState(missionId, State::Processing);
  RefreshMissionsAndTracker();
}

// Tells the player once which mission they work on now.
void CocMissionHandler::TakeNewCocMissionCallback()
{
  // Taking another mission registers the callback again. Until then, further calls of
  // `TakeNewMission` show no tip from here.
  CocMissionProxy::Instance()->TakeNewMission -= {this, &CocMissionHandler::TakeNewCocMissionCallback};
  CocMissionTipUI::ShowTip(CocMissionProxy::Instance()->GetCurrentMissionInfo());
}

void CocMissionHandler::GiveUpMission(int missionId)
{
  MissionTipUI::Forget(missionId);
  // Set locally first, so that the windows needn't wait for the missions that are fetched
  // afterwards.
  CocMissionProxy::Instance()->SetState(missionId, State::CouldRequest);
  RefreshMissionsAndTracker();
}

void CocMissionHandler::FinishMission(const CocMissionInfoPtr& info)
{
  MissionTipUI::Forget(info->MissionId);
  CocMissionProxy::Instance()->FinishCocMissionCb(info);
  // The state follows the proxy's own work on the finished mission, and comes before the refresh
  // so that the windows are redrawn with `Done`.
  CocMissionProxy::Instance()->SetState(info->MissionId, State::Done);
  RefreshMissionsAndTracker();
}
