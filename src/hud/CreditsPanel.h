#pragma once

#include "engine/windows/UIBasePanel.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Panel.h"

// The list of the people who made the game. The text moves up by itself and stops while a finger presses it.
class CreditsPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<Panel> svPanel;    // the visible part
  Ref<Label> lbCredits;  // in the layout its upper edge is in the middle of the view

  void OnOpen(const Args& args) override;

 private:
  void HoldText(Object* text, bool isPressed);
  void Go();
  Routine Rise();
  void AddScrollViewValue(float v);
  bool isPast() const;

  float fInterval = 0.033f, fStep = 1;  // the text moves this far in this time, in seconds
  Routine rising_;
};
