#pragma once

#include "guild/tasks/CocMissionProxy.h"
#include "platform/widgets/ProgressBar.h"
#include "ui/lists/CustomViewItemUI.h"

// A mission in the list: its title, its reward, and how much is done.
class CocMissionViewItem : public CustomViewItemUI {
  REFLECTED
 public:
  void InitItem(const Value& info, int idx) override;
  std::string SpecialModifier(const std::string& inputString) const;  // the title with its number and thing

 protected:
  CocMissionInfoPtr infoData;

 private:
  void OnClick();
};

// The chosen mission, with what it asks for. The buttons `BusyBtn` and `WaitBtn` are always gray: they tell
// why the mission can't be taken or finished yet.
class CocCurrentMissionViewItem : public CocMissionViewItem {
  REFLECTED
 public:
  Ref<Label> Condition;
  Ref<ProgressBar> Progress;
  Ref<Object> RequestBtn, BusyBtn, WaitBtn;

  void InitItem(const Value& info, int idx) override;

 private:
  void Take();
  void GiveUp();
  void Finish();
};
