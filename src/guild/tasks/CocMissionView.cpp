/*
 * Hands the proxy's missions to the grid in their own order, so that a cell's index is the
 * mission's place there, and passes taps up to the tab.
 */
#include "guild/tasks/CocMissionView.h"

#include "guild/tasks/CocMissionProxy.h"
#include "guild/tasks/CocMissionUI.h"
#include "platform/base/Reflection.h"

REFLECT(CocMissionView, CustomView)

void CocMissionView::RefreshAllItems()
{
  const auto& missions = CocMissionProxy::Instance()->MissionCocList();
  CustomView::RefreshAllItems(Args(missions.begin(), missions.end()), Grid->object());
  ReposionNow();
}

void CocMissionView::OnClickItem(int index)
{
  if (const auto tab = object()->GetInParents<CocMissionUI>()) tab->Select(index);
}
