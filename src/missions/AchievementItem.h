/*
 * A list row that is filled through UpdateData, which passes an achievement on to InitItem, while
 * SpecialModifier and OnClaimRewards read the achievement back through Data().
 */
#pragma once

#include "missions/AchievementProxy.h"
#include "platform/widgets/ProgressBar.h"
#include "ui/lists/CustomViewItemUI.h"
#include "ui/lists/DataWrapContentItem.h"
#include "ui/parts/UIAutoChangeLanguage.h"

// An achievement in the list: the task, the player's progress and the reward.
class AchievementItem : public DataWrapContentItem, public TextModifier {
  REFLECTED
 public:
  Ref<CustomViewItemUI> Parts;
  // Runs from 0 to 1.
  Ref<ProgressBar> AchievementProgress;
  Ref<Label> Claim, Task;

  using DataWrapContentItem::InitItem;
  void InitItem(const AchievementInfoPtr& info);
  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
  std::string SpecialModifier(const std::string& inputString) override;

 private:
  // Changes nothing in the row. The new state appears when the panel refreshes after the server's
  // answer.
  void OnClaimRewards();
};
