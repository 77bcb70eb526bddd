#include "engine/WindowName.h"
#include "gallery/Samples.h"
#include "missions/AchievementProxy.h"

namespace {

// One that can be fetched, one half done, others still ahead.
Args SomeReached()
{
  auto* const holder = AchievementProxy::Instance();
  const auto all = holder->AchievementInfoList();
  if (!all.empty()) all.front()->State = MissionInfo::MissionState::CouldSubmit;
  holder->NeedUpdateMission = true;
  return {};
}

const Samples missions{{WindowName::AchievementPanel, SomeReached}};

}  // namespace
