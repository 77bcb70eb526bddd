#include "missions/AchievementCtrller.h"

#include <algorithm>

#include "core/Messenger.h"
#include "map/Focus.h"
#include "map/ThingKinds.h"
#include "missions/AchievementEvent.h"
#include "missions/AchievementProxy.h"
#include "platform/base/Reflection.h"

REFLECT(AchievementCtrller, ConstructionCtrller2, RewardBubble)

void AchievementCtrller::Awake()
{
  ConstructionCtrller2::Awake();
  AchievementProxy::Automatic()->ACtrller = this;
}

void AchievementCtrller::Start()
{
  ConstructionCtrller2::Start();
  RefreshBubbles();
}

void AchievementCtrller::RefreshBubbles()
{
  const auto& all = AchievementProxy::Automatic()->AchievementInfoList();
  const bool isWaiting = std::any_of(all.begin(), all.end(), [](const auto& info) {
    return info->State == MissionInfo::MissionState::CouldSubmit;
  });
  if (RewardBubble) RewardBubble->SetActive(isWaiting);
}

void AchievementCtrller::_OnClicked(int state)
{
  ConstructionCtrller2::_OnClicked(state);
  Focus::I->MoveCameraContainsTransform(Focus::MoveMode::Sin, object(),
                                        static_cast<float>(m_NormalSourceSize));
  Messenger::Broadcast(AchievementEvent::OpenAchievementPanel, {});
}
