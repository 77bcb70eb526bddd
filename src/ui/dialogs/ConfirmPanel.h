#pragma once

#include "core/news/BaseCSEventHandler.h"
#include "engine/windows/UIBasePanel.h"

EVENT_NAMES(ConfirmEvent, OpenConfirmPanel);

// A text with a button that closes it.
class ConfirmPanel : public UIBasePanel {
  REFLECTED
 public:
  void InitPanel() override;
  void OnOpen(const Args& args) override;

 private:
  void OkBtnClick(Object* go);

  Ref<Object> OkBtn, Title, Content;
};

// Opens the window for an event. The arguments are the text and optionally the panel mode.
class ConfirmHandler : public BaseCSEventHandler {
 public:
  ConfirmHandler() { RegistEvent(&ConfirmEvent::All); }
  void handler(const std::string& eventType, const Args& param) override;
};
