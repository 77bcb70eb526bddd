/*
 * Fills a mission's cell and the larger view of the chosen mission. Both take their data in
 * InitItem and keep it in infoData; the larger one runs the cell's filling first and then adds
 * condition, progress and buttons. Taps go up the object tree with Index, to the list or to the
 * tab.
 */
#include "guild/tasks/CocMissionViewItem.h"

#include "config/TextOf.h"
#include "guild/tasks/CocMissionUI.h"
#include "guild/tasks/CocMissionView.h"
#include "items/town/TextUtility.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Show.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(CocMissionViewItem, CustomViewItemUI, OnClick)
REFLECT(CocCurrentMissionViewItem, CocMissionViewItem, Condition, Progress, RequestBtn, BusyBtn, WaitBtn,
        Take, GiveUp, Finish)

using State = MissionInfo::MissionState;

void CocMissionViewItem::InitItem(const Value& info, int idx)
{
  CustomViewItemUI::InitItem(info, idx);
  // Set before the title is made, since SpecialModifier takes the condition from it.
  infoData = info.As<CocMissionInfoPtr>();
  SetItemUI(infoData->Icon, SpecialModifier(TextOf(infoData->Title)),
            infoData->GetConditionNumText(infoData->MissionId));
  SetRewardIcons(infoData->RewardEDatas);
  SetCurrentState(static_cast<int>(infoData->State));
}

std::string CocMissionViewItem::SpecialModifier(const std::string& inputString) const
{
  return TextUtility::GetFormatConditionText(inputString, infoData ? infoData->FirstCondition() : nullptr);
}

void CocMissionViewItem::OnClick()
{
  // A cell outside a list ignores the tap.
  if (const auto view = object()->GetInParents<CocMissionView>()) view->OnClickItem(Index);
}

void CocCurrentMissionViewItem::InitItem(const Value& info, int idx)
{
  CocMissionViewItem::InitItem(info, idx);
  const auto* condition = infoData->FirstCondition();
  Condition->SetText(condition ? MissionInfo::Describe(*condition) : "");
  Progress->SetValue(infoData->Progress());
  // Busy means any current mission, not just this one: while there is one, an offered mission
  // shows BusyBtn in place of RequestBtn.
  const bool isBusy = CocMissionProxy::Instance()->IsProcessing();
  ::Show(RequestBtn, infoData->State == State::CouldRequest && !isBusy);
  ::Show(BusyBtn, isBusy);
  GameObjectExtends::SetUsable(BusyBtn, "coc_task_busy");
  GameObjectExtends::SetUsable(WaitBtn, "coc_task_open");
}

void CocCurrentMissionViewItem::Take()
{
  object()->GetInParents<CocMissionUI>()->OnRequestMission(Index);
}

void CocCurrentMissionViewItem::GiveUp()
{
  object()->GetInParents<CocMissionUI>()->OnCancelMission(Index);
}

void CocCurrentMissionViewItem::Finish()
{
  object()->GetInParents<CocMissionUI>()->OnSubmitMission(Index);
}
