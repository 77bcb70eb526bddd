/*
 * Fills one row of a list from a story id: the title of the travel and an icon with a tip for each
 * reward that has a slot.
 */
#include "missions/SpecialRewardItem.h"

#include "config/TextOf.h"
#include "items/goods/ID.h"
#include "missions/StoryProxy.h"
#include "platform/base/Reflection.h"
#include "ui/tips/UITipHelper.h"

REFLECT(SpecialRewardItem, DataWrapContentItem, MissionNameTxt, Items)

void SpecialRewardItem::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  const auto* row = StoryProxy::Instance()->GetStoryConfig(HasData() ? data.As<int>() : 0);
  if (!row) return;
  MissionNameTxt->SetText(TextOf(row->title));
  for (size_t i = 0; i < Items.size(); i++) {
    // With four slots and two rewards, the last two slots are hidden. Rewards beyond the last slot
    // are not shown.
    const bool isThere = i < row->rewardsForShows.size();
    Items[i]->object()->SetActive(isThere);
    if (!isThere) continue;
    Items[i]->spriteName = ID::IIcon(row->rewardsForShows[i]);
    UITipHelper::Instance()->SetItemTip(Items[i]->object(), row->rewardsForShows[i]);
  }
}
