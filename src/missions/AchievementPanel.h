#pragma once

#include "engine/UIBasePanel.h"
#include "platform/widgets/Label.h"
#include "ui/DataWrapContent.h"

// Lists all achievements, those with a reward to take first, and tells how many are finished.
class AchievementPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<DataWrapContent> AchvView;
  Ref<Label> CompletedNum, Title, Completed;

  void OnOpen(const Args& args) override;
  void RefreshAchievementCallBack(const Args& args);

 private:
  void Refresh(bool fromStart);
};
