/*
 * Keeps the server's mission records by id and finds the mission object for an id among stories,
 * guild missions and achievements. The records are shared pointers, so a value written by
 * `SetMissionData` is seen by all who hold the same record. `Ask` fetches one mission and passes
 * the answer first to `StoryProxy` and then to `MissionConditionManager`, which may report the
 * mission as complete.
 */
#include "missions/MissionProxy.h"

#include "core/news/Messenger.h"
#include "core/news/SessionParts.h"
#include "core/time/ServerTime.h"
#include "items/town/DataUtility.h"
#include "missions/AchievementProxy.h"
#include "missions/CocMissionEvent.h"
#include "missions/MissionConditionManager.h"
#include "missions/StoryProxy.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/GameInitAck.h"
#include "platform/base/Reflection.h"

REGISTER SessionParts::Holder(HolderPlace::Mission, [] { return MissionProxy::Automatic(); });

namespace {

struct MissionAnswer {
  REFLECTED_RECORD
  std::shared_ptr<Vo::Mission> missionVo;
};
REFLECT_RECORD(MissionAnswer, missionVo)

}  // namespace

void MissionProxy::Init(const GameInitAck& ack)
{
  // The records are stored before the event goes out, so a listener that looks one up finds it.
  Refresh(ack.missionList);
  if (IsInGuild()) Messenger::Broadcast(CocMissionEvent::CocDailyRefMisson, {});
}

void MissionProxy::Refresh(const Vo::MapOf<Vo::Mission>& missions)
{
  for (const auto& [key, record] : missions) AddMissionData(record);
}

void MissionProxy::AddMissionData(const Record& record)
{
  // A new record replaces the old one under the same id. Whoever still holds the old pointer
  // doesn't see the new values. Empty entries are skipped.
  if (record) AllMissionVoDict[record->missionId] = record;
}

void MissionProxy::RemoveMissionDatas(const std::vector<std::int64_t>& missionIds)
{
  for (const std::int64_t id : missionIds) RemoveMissionData(id);
}

MissionProxy::Record MissionProxy::GetMissionData(std::int64_t missionId) const
{
  const auto found = AllMissionVoDict.find(missionId);
  return found == AllMissionVoDict.end() ? nullptr : found->second;
}

void MissionProxy::SetMissionData(std::int64_t missionId, int conditionId, int value)
{
  // Changes only a record that is already known. For other ids nothing is created.
  if (const Record record = GetMissionData(missionId)) record->conditionsProgress[conditionId] = value;
}

MissionInfoPtr MissionProxy::GetMissionInfo(std::int64_t missionId) const
{
  // The first proxy that knows the id decides. If neither stories nor the guild do, the answer of
  // `AchievementProxy` is returned as it is, and callers must be ready for null.
  if (const auto story = StoryProxy::Instance()->GetStoryInfo(missionId)) return story;
  if (const auto guild = GetCocMissionInfo(missionId)) return guild;
  return AchievementProxy::Instance()->GetAchievementInfo(missionId);
}

MissionInfo::MissionType MissionProxy::GetMissionTypeById(std::int64_t missionId) const
{
  const auto info = GetMissionInfo(missionId);
  // `None` means that no mission object was found, and `DeferBroadcastCondition` then sends no
  // request for that id.
  return info ? info->Type : MissionInfo::MissionType::None;
}

void MissionProxy::Ask(int missionId, bool isImmediate, const Delegate<void()>& onKnown,
                       const ServiceFail& onFail)
{
  const Args parameters{AppData::USER_ID, missionId, ServerTime::Now()};
  const auto question = std::make_shared<Request>(APINameConst::StoryGetMissionVo, parameters);
  question->SetImmediate(isImmediate);
  question->Do(
      [=](const std::shared_ptr<MissionAnswer>& answer) {
        const Record record = answer ? answer->missionVo : nullptr;
        // An answer without a record, or with user 0, changes nothing, and `onKnown` isn't called.
        if (!record || record->userId == 0) return;
        StoryProxy::Instance()->UpdateMissionData(record);
        // Gets only the id and reads the stored record, so it has to follow the update above.
        // `onKnown` comes last and finds the conditions already refreshed.
        MissionConditionManager::Instance()->RefreshConditionData(record->missionId);
        onKnown();
      },
      onFail);
}
