/*
 * Fills one row of the achievement list and starts the claim of its reward. UpdateData unpacks the
 * achievement and InitItem spreads it over the widgets. OnClaimRewards gives nothing itself: it
 * broadcasts the mission's id, and AchievementHandler sends the request.
 */
#include "missions/AchievementItem.h"

#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "items/town/TextUtility.h"
#include "missions/AchievementEvent.h"
#include "missions/MissionConditionManager.h"
#include "platform/base/Reflection.h"
#include "ui/motion/EFX.h"

REFLECT(AchievementItem, DataWrapContentItem, Parts, AchievementProgress, Claim, Task, OnClaimRewards)

void AchievementItem::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  if (const auto info = data.As<AchievementInfoPtr>()) InitItem(info);
}

void AchievementItem::InitItem(const AchievementInfoPtr& info)
{
  const bool isOpen = info->State == MissionInfo::MissionState::Processing;
  // May be null, for which the maximum below falls back to 1.
  const auto* condition = MissionConditionManager::Instance()->GetConditionDataByIndex(info->MissionId, 0);
  Parts->SetItemUI(info->Icon, info->Title, info->GetConditionNumText(info->MissionId),
                   isOpen && condition ? condition->Count : 1);
  Parts->SetRewardIcons(info->RewardEDatas);
  Parts->SetCurrentState(static_cast<int>(info->State));
  // Progress() returns 0 outside Processing, so a reached achievement would show an empty bar
  // without this choice. With 3 of 12 done the bar stands at 0.25, and in the other states it is
  // full.
  AchievementProgress->SetValue(isOpen ? static_cast<float>(info->Progress()) : 1);
  const auto* first = info->FirstCondition();
  Task->SetText(first ? MissionInfo::Describe(*first) : "");
  Claim->SetText(TextOf("common_claim_button"));
}

std::string AchievementItem::SpecialModifier(const std::string& inputString)
{
  const auto info = Data().As<AchievementInfoPtr>();
  // Data of another kind leaves the text as it came.
  return info ? TextUtility::GetFormatConditionText(inputString, info->FirstCondition()) : inputString;
}

void AchievementItem::OnClaimRewards()
{
  const auto info = Data().As<AchievementInfoPtr>();
  if (!info) return;
  EFX::Instance()->effectParent = object();  // the effect of the reward is shown here
  Messenger::Broadcast(AchievementEvent::FinishMission, {static_cast<int>(info->MissionId)});
}
