/*
 * Answers the achievement events by opening the window, asking for a mission's progress or
 * claiming a reward. A claim goes to the server and comes back to FinishAchievement, which plays
 * the effects, passes the answer to MissionProxy and AchievementProxy, and then has the window
 * redraw itself. The window is called by name, so no pointer to it is kept here.
 */
#include "missions/AchievementHandler.h"

#include "core/news/Messenger.h"
#include "core/news/SessionParts.h"
#include "core/time/ServerTime.h"
#include "engine/sounds/SoundFX.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/town/DataUtility.h"
#include "missions/AchievementProxy.h"
#include "missions/FinishMissionAck.h"
#include "missions/MissionProxy.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/Request.h"
#include "ui/motion/EFX.h"

REGISTER SessionParts::Handler(HandlerPlace::Achievement,
                               [] { return std::make_unique<AchievementHandler>(); });

namespace {

using KelEngine::UI::UIModule;

void RefreshPanel()
{
  UIModule::Instance()->CallInterface(WindowName::AchievementPanel, "RefreshAchievementCallBack", {});
}

}  // namespace

AchievementHandler::AchievementHandler()
{
  On(AchievementEvent::OpenAchievementPanel, &AchievementHandler::Open);
  On(AchievementEvent::GetAchievement, &AchievementHandler::Ask);
  On(AchievementEvent::FinishMission, &AchievementHandler::Claim);
}

void AchievementHandler::Open()
{
  if (Session::Mode() == GameMode::Self)
    UIModule::Instance()->GetWindow(WindowName::AchievementPanel)->Open({});
}

void AchievementHandler::Ask(int missionId)
{
  MissionProxy::Ask(missionId, false, {this, &AchievementHandler::GetMissionVo});
}

void AchievementHandler::GetMissionVo()
{
  RefreshPanel();
}

void AchievementHandler::Claim(int missionId)
{
  // insert reports false for an id that is already in the set, so pressing twice sends one claim.
  // Finally removes the id again, after which the claim can be repeated. Its callback uses a
  // copied id and a static set, so it doesn't depend on this handler still existing.
  if (!fnishedAchvIds.insert(missionId).second) return;
  const Args parameters{AppData::USER_ID, missionId, ServerTime::Now()};
  const auto claim = std::make_shared<Request>(APINameConst::StoryFinishAchievement, parameters);
  claim->SetImmediate(true).Finally([=] { fnishedAchvIds.erase(missionId); });
  claim->Do({this, &AchievementHandler::FinishAchievement});
}

void AchievementHandler::FinishAchievement(const std::shared_ptr<FinishMissionAck>& ack)
{
  if (!ack) return;
  constexpr float scale = 1.f / 320;
  // AchievementItem stores its row here before it broadcasts the claim. Without a row just this
  // effect is left out.
  if (const auto row = EFX::Instance()->effectParent)
    EFX::Instance()->Attach(FX::FX_chengjiujiangliA02_OK, row, {0, -13, 0}, 3, {scale, scale, scale});
  SoundFX::Instance()->PlayFx(Sound::Sound_ClickClaim);
  MissionProxy::Instance()->Refresh(ack->missionVoList);
  AchievementProxy::Instance()->FinishAchievementCb(*ack);
  // Comes last because the panel reads the list, the score and the count that the proxy has just
  // changed.
  RefreshPanel();
}
