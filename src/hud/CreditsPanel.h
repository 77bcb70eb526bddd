#pragma once

#include "engine/UIBasePanel.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Panel.h"

// Who made the game: the text rises by itself, and rests under a finger.
class CreditsPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<Panel> svPanel;    // the view
  Ref<Label> lbCredits;  // its upper edge rests in the middle of the view

  void OnOpen(const Args& args) override;

 private:
  void HoldText(Object* text, bool isPressed);
  void Go();
  Routine Rise();
  void AddScrollViewValue(float v);
  bool isPast() const;

  Routine rising;
};
