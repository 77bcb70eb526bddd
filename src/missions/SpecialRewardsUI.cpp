/*
 * Gathers the ids of the open stories in the order of the config and hands them to the table. With
 * no open story, the hint appears beside an empty table.
 */
#include "missions/SpecialRewardsUI.h"

#include "config/data/missions.h"
#include "missions/StoryProxy.h"
#include "platform/base/Reflection.h"

REFLECT(SpecialRewardsUI, Component, uiTable, tipsTxtGo, (OnClose, &SpecialRewardsUI::OnClose))

void SpecialRewardsUI::OnOpen()
{
  Args stories;
  for (const auto* row : StoryProxy::StoryConfigList()) {
    if (StoryProxy::Instance()->IsStoryOpen(row->storyId)) stories.emplace_back(row->storyId);
  }
  object()->SetActive(true);
  tipsTxtGo->SetActive(stories.empty());
  uiTable->SetDatas(stories, true);
}
