#pragma once

#include "engine/UIBasePanel.h"
#include "platform/widgets/Label.h"

// Steps that may help a player who can't get into the game, and a way back to the login.
class ReportBugPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<EventListener> btnClose;
  Ref<Object> content, tplItem;

  void InitPanel() override;
  void OnOpen(const Args& args) override;
  void Close(Object* obj = nullptr) override;  // whoever sees this window has only the login to go to

 private:
  void AddStep(int number);
  void ReportBug(Object* button) { Close(button); }
  static void SetClickOpenURL(const Ref<Label>& label);
  static std::string WithLinks(const std::string& text);  // addresses become links, to the end of their line
};
