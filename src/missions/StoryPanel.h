#pragma once

#include "engine/windows/UIBasePanel.h"
#include "missions/TouristCenterUI.h"

// The window of the travel office, and the smaller windows that open over it.
class StoryPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<TouristCenterUI> touristCenterUI;

  void OnOpen(const Args& args) override;
  void onClose() override;

 private:
  // Only for scripts
  Ref<BuyTicketUI> buyTicketUI() const { return touristCenterUI->buyTicketUI; }
  Ref<StoryInfoUI> storyInfoUI() const { return touristCenterUI->storyInfoUI; }
  Ref<SpecialRewardsUI> specialRewardsUI() const { return touristCenterUI->specialRewardsUI; }
};
