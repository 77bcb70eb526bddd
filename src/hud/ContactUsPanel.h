#pragma once

#include "engine/windows/UIBasePanel.h"

// Shows the addresses to which players can write.
class ContactUsPanel : public UIBasePanel {
  REFLECTED
 public:
  void OnCloseBtnClick() { Close(); }
};
