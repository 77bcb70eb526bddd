#pragma once

#include "engine/windows/UIBasePanel.h"
#include "events/presents/ActivityBase.h"
#include "platform/widgets/Label.h"
#include "ui/lists/DataWrapContent.h"

// The window of presents: tabs on one side, and the view of the selected tab beside them.
class SignInPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<DataWrapContent> Icons;
  Ref<Label> Title;
  std::vector<Ref<ActivityBase>> Views;

  // Gets the entries, and the one that is shown if it isn't the first.
  void OnOpen(const Args& args) override;

  // `SignInHandler` also calls these by name.
  void SwitchTab(const Args& args);  // gets the entry
  void UpdatePanel(const Args& args = {});
  void UpdateTabButton();

 private:
  void ShowView();

  ActivityDataPtr m_select;
};
