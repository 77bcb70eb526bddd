#include "guild/tasks/CocMissionViewItem.h"

#include "config/TextOf.h"
#include "guild/tasks/CocMissionView.h"
#include "items/town/TextUtility.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Show.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(CocMissionViewItem, CustomViewItemUI, OnClick)
REFLECT(CocCurrentMissionViewItem, CocMissionViewItem, Condition, Progress, RequestBtn, BusyBtn, WaitBtn)

using State = MissionInfo::MissionState;

void CocMissionViewItem::InitItem(const Value& info, int idx)
{
  CustomViewItemUI::InitItem(info, idx);
  infoData = info.As<CocMissionInfoPtr>();
  const auto* condition = infoData->ConditionCfgs.empty() ? nullptr : infoData->ConditionCfgs.front();
  const std::string title = TextOf(infoData->Title);
  SetItemUI(infoData->Icon, TextUtility::GetFormatConditionText(title, condition),
            infoData->GetConditionNumText(infoData->MissionId));
  SetRewardIcons(infoData->RewardEDatas);
  SetCurrentState(static_cast<int>(infoData->State));
}

void CocMissionViewItem::OnClick()
{
  if (const auto view = object()->GetInParents<CocMissionView>()) view->OnClickItem(Index);
}

void CocCurrentMissionViewItem::InitItem(const Value& info, int idx)
{
  CocMissionViewItem::InitItem(info, idx);
  const auto& conditions = infoData->ConditionCfgs;
  Condition->SetText(conditions.empty() ? "" : MissionInfo::Describe(*conditions.front()));
  Progress->SetValue(infoData->Progress());
  const bool isBusy = CocMissionProxy::Instance()->IsProcessing();
  ::Show(RequestBtn, infoData->State == State::CouldRequest && !isBusy);
  ::Show(BusyBtn, isBusy);
  GameObjectExtends::SetUsable(BusyBtn, "coc_task_busy");
  GameObjectExtends::SetUsable(WaitBtn, "coc_task_open");
}
