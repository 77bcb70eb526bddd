#pragma once

#include "engine/UIBasePanel.h"

// Base of the windows that belong to the newspaper and lead to each other. The paper of the login makes way
// for the next pop-up when the player leaves them all, on whatever way.
class NewspaperPanel : public UIBasePanel {
  REFLECTED
 public:
  void Close(Object* obj = nullptr) override;  // and goes back to where the player came from
  void onClose() override;

 protected:
  void GoTo(const Delegate<void()>& next);  // closes, and opens another of them

  Delegate<void()> m_CloseCallback;  // opens the window that this one came from; none for the first

 private:
  bool isGoingOn = false;
};
