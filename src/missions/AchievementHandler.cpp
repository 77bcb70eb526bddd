#include "missions/AchievementHandler.h"

#include "core/Messenger.h"
#include "core/ServerTime.h"
#include "core/SessionParts.h"
#include "engine/SoundFX.h"
#include "engine/UIModule.h"
#include "engine/WindowName.h"
#include "items/DataUtility.h"
#include "items/MissionConditionManager.h"
#include "missions/AchievementProxy.h"
#include "missions/FinishMissionAck.h"
#include "missions/MissionProxy.h"
#include "net/AppData.h"
#include "net/Request.h"
#include "ui/EFX.h"

static const SessionParts::Handler joins(HandlerPlace::Achievement,
                                         [] { return std::make_unique<AchievementHandler>(); });

namespace {

using KelEngine::UI::UIModule;

Args Parameters(int missionId)
{
  return {AppData::USER_ID, missionId, ServerTime::Instance()->ServerSecond()};
}

void RefreshPanel()
{
  UIModule::Instance()->CallInterface(WindowName::AchievementPanel, "RefreshAchievementCallBack", {});
}

}  // namespace

void AchievementHandler::handler(const std::string& eventType, const Args& param)
{
  if (eventType == AchievementEvent::OpenAchievementPanel) {
    if (Session::Mode() == GameMode::Self)
      UIModule::Instance()->GetWindow(WindowName::AchievementPanel)->Open({});
  } else if (!param.empty()) {
    const int missionId = param[0].As<int>();
    eventType == AchievementEvent::GetAchievement ? Ask(missionId) : Claim(missionId);
  }
}

void AchievementHandler::Ask(int missionId)
{
  std::make_shared<Request>("story.getMissionVo", Parameters(missionId))->Do([](const Value& reply) {
    const auto record = MissionProxy::FromReply(reply);
    if (!record) return;
    MissionProxy::Instance()->AddMissionData(record);
    MissionConditionManager::RefreshConditionData(record->missionId);
    RefreshPanel();
  });
}

void AchievementHandler::Claim(int missionId)
{
  if (!fnishedAchvIds.insert(missionId).second) return;
  const auto claim = std::make_shared<Request>("story.finishAchievement", Parameters(missionId));
  claim->SetImmediate(true);
  claim->Do(
      [=, this](const Value& reply) {
        fnishedAchvIds.erase(missionId);
        FinishAchievement(reply);
      },
      [=, this](int, const std::string&) { fnishedAchvIds.erase(missionId); });
}

void AchievementHandler::FinishAchievement(const Value& reply)
{
  const auto ack = DataUtility::CopyDataStructure<FinishMissionAck>(reply);
  if (!ack) return;
  constexpr float scale = 1.f / 320;
  if (const auto row = EFX::Instance()->effectParent)
    EFX::Instance()->Attach(FX::FX_chengjiujiangliA02_OK, row, {0, -13, 0}, 3, {scale, scale, scale});
  SoundFX::Instance()->PlayFx(Sound::Sound_ClickClaim);
  MissionProxy::Instance()->Refresh(ack->missionVoList);
  AchievementProxy::Instance()->FinishAchievementCb(*ack);
  RefreshPanel();
}
