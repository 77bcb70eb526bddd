#pragma once

#include "engine/windows/UIBasePanel.h"

// Base of the newspaper's windows, which open each other. After the login the newspaper is one of several
// pop-ups. The next pop-up opens when the player has left all windows of the newspaper.
class NewspaperPanel : public UIBasePanel {
  REFLECTED
 public:
  void Close(Object* obj = nullptr) override;  // also opens the window that the player came from
  void onClose() override;

 protected:
  void GoTo(const Delegate<void()>& next);  // closes this window and opens another one of the newspaper

  Delegate<void()> m_CloseCallback;  // opens the window that the player came from; none in the first one

 private:
  bool isGoingOn_ = false;
};
