#pragma once

#include "engine/UIBasePanel.h"
#include "platform/widgets/Label.h"
#include "ui/DataWrapContent.h"

// All achievements, those to be fetched first, and how many were.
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
