#pragma once

#include "engine/UIBasePanel.h"
#include "events/ActivityBase.h"
#include "platform/widgets/Label.h"
#include "ui/DataWrapContent.h"

// The window of presents: a column of tabs, and beside it the view of the chosen one.
class SignInPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<DataWrapContent> Icons;
  Ref<Label> Title;
  std::vector<Ref<ActivityBase>> Views;

  void OnOpen(const Args& args) override;  // with the entries

  // Called by name too.
  void SwitchTab(const Args& args);  // with the entry
  void UpdatePanel(const Args& args = {});
  void UpdateTabButton();

 private:
  void ShowView();

  ActivityDataPtr m_select;
};
