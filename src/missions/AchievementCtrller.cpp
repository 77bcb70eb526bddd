/*
 * Keeps the bubble over the achievement house in step with the achievements. Awake registers the
 * controller in AchievementProxy, which calls RefreshBubbles after a reset or a claim, while Start
 * and _OnFinish cover changes of the building itself. A click moves the camera and broadcasts an
 * event, on which AchievementHandler opens the window.
 */
#include "missions/AchievementCtrller.h"

#include <algorithm>

#include "core/news/Messenger.h"
#include "map/ground/Focus.h"
#include "map/things/ThingKinds.h"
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

void AchievementCtrller::_OnFinish(bool alreadyInMap)
{
  ConstructionCtrller2::_OnFinish(alreadyInMap);
  RefreshBubbles();
}

// While the house is locked, its rewards can't be taken.
void AchievementCtrller::RefreshBubbles()
{
  // This call may also sort the list anew if the proxy has marked it as changed. With an empty
  // list any_of is false, so the bubble stays hidden.
  const auto& all = AchievementProxy::Automatic()->AchievementInfoList();
  const bool isWaiting = std::any_of(all.begin(), all.end(), [](const auto& info) {
    return info->State == MissionInfo::MissionState::CouldSubmit;
  });
  const bool isOpen = _GetCurrentState() == static_cast<int>(ConstructionState::Finish);
  if (RewardBubble) RewardBubble->SetActive(isWaiting && isOpen && !LooksLocked());
}

void AchievementCtrller::_OnClicked(int state)
{
  ConstructionCtrller2::_OnClicked(state);
  Focus::I->MoveCameraContainsTransform(Focus::MoveMode::Sin, object(),
                                        static_cast<float>(m_NormalSourceSize));
  Messenger::Broadcast(AchievementEvent::OpenAchievementPanel, {});
}
