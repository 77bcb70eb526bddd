#pragma once

#include "engine/windows/UIBasePanel.h"
#include "orders/houses/ConstructionFriendlyRewardsSubUI.h"

// The reward for a new level of a friendship, in its own window.
class ConstructionFriendlyRewardsUI : public UIBasePanel {
  REFLECTED
 public:
  Ref<Label> m_LBTitle;
  Ref<Object> m_SpriteNPC;
  Ref<ConstructionFriendlyRewardsSubUI> m_Rewards;

  void OnOpen(const Args& args) override;  // the house, and a `FriendlyRewarded`
};
