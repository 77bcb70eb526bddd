#pragma once

#include "engine/UIBasePanel.h"

// Where players can write to.
class ContactUsPanel : public UIBasePanel {
  REFLECTED
 public:
  void OnCloseBtnClick() { Close(); }
};
