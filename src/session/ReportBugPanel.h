#pragma once

#include "engine/windows/UIBasePanel.h"
#include "platform/widgets/Label.h"

// Tips for a player who can't get into the game, and a way back to the login.
class ReportBugPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<EventListener> btnClose;
  Ref<Object> content, tplItem;

  void InitPanel() override;
  void OnOpen(const Args& args) override;
  void Close(Object* obj = nullptr) override;  // always leads to the login

 private:
  void AddStep(int number);
  void ReportBug(Object* button) { Close(button); }
  static void Reconnect();  // goes back to the login
  static void SetClickOpenURL(const Ref<Label>& label);
  // Turns addresses into links that reach to the end of their line.
  static std::string WithLinks(const std::string& text);
};
