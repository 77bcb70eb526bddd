#include "missions/AchievementItem.h"

#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "items/town/TextUtility.h"
#include "missions/AchievementEvent.h"
#include "missions/AchievementProxy.h"
#include "missions/MissionConditionManager.h"
#include "platform/base/Reflection.h"
#include "ui/lists/DataWrapContent.h"
#include "ui/motion/EFX.h"
#include "ui/parts/CellUtility.h"

REFLECT(AchievementItem, DataWrapContentItem, Parts, AchievementProgress, Claim, Task, OnClaimRewards)

void AchievementItem::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  const auto info = data.As<AchievementInfoPtr>();
  if (!info) return;
  const bool isOpen = info->State == MissionInfo::MissionState::Processing;
  const auto* condition = MissionConditionManager::GetConditionDataByIndex(info->MissionId, 0);
  Parts->SetItemUI(info->Icon, info->Title, info->GetConditionNumText(info->MissionId),
                   isOpen && condition ? condition->Count : 1);
  Parts->SetRewardIcons(info->RewardEDatas);
  const bool isTaken = info->State == MissionInfo::MissionState::Done;
  Parts->SetCurrentState(static_cast<int>(isTaken ? MissionInfo::MissionState::CouldSubmit : info->State));
  CellUtility::ShowTaken(Claim->object()->parent(), object()->Find("Done"), isTaken);
  AchievementProgress->SetValue(isOpen ? static_cast<float>(info->Progress()) : 1);
  Task->SetText(info->ConditionCfgs.empty() ? "" : MissionInfo::Describe(*info->ConditionCfgs.front()));
  Claim->SetText(TextOf("common_claim_button"));
}

std::string AchievementItem::SpecialModifier(const std::string& inputString)
{
  const auto info = Data().As<AchievementInfoPtr>();
  if (!info || info->ConditionCfgs.empty()) return inputString;
  return TextUtility::GetFormatConditionText(inputString, info->ConditionCfgs.front());
}

void AchievementItem::OnClaimRewards()
{
  const auto isWaiting = [this] {
    const auto info = Data().As<AchievementInfoPtr>();
    return info && info->State == MissionInfo::MissionState::CouldSubmit;
  };
  // The player taps on at the same place. So the next reward comes there.
  if (!isWaiting()) object()->GetInParents<DataWrapContent>()->CloseUp();
  if (!isWaiting()) return;
  const auto info = Data().As<AchievementInfoPtr>();
  EFX::Instance()->effectParent = object();  // the effect of the reward is shown here
  Messenger::Broadcast(AchievementEvent::FinishMission, {static_cast<int>(info->MissionId)});
}
