#pragma once

#include "engine/UIBasePanel.h"
#include "missions/TouristCenterUI.h"

// The window of the travel office, with what opens over it.
class StoryPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<TouristCenterUI> touristCenterUI;

  void OnOpen(const Args& args) override;
  void onClose() override;
};
