#pragma once

#include "engine/windows/UIBasePanel.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ProgressBar.h"
#include "ui/lists/CustomViewItemUI.h"
#include "ui/lists/DataWrapContent.h"

// Lists all achievements, those with a reward to take first, and tells how many are finished.
class AchievementPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<DataWrapContent> AchvView;
  Ref<Label> CompletedNum, Title, Completed;
  Ref<CustomViewItemUI> Bonus;  // the total score that brings the next present
  Ref<ProgressBar> Points;

  void OnOpen(const Args& args) override;
  void RefreshAchievementCallBack(const Args& args);

 private:
  void Refresh(bool fromStart);
  void RefreshCompletedNum();
  void ShowBonus();

  int achievementCount = 0;  // of all that there are
};
