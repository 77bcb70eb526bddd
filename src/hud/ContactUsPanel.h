#pragma once

#include "engine/UIBasePanel.h"

// Where players can write to.
class ContactUsPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<EventListener> okBtn;

  void OnOpen(const Args& args) override;
  void OnCloseBtnClick() { Close(); }  // for a close button of the layout
};
