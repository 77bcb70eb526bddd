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

  // Scripts know these parts as fields of the window, too.
  const FunctionalBuildingInfoPtr& m_Info() const { return m_Rewards->m_Info; }
  const std::shared_ptr<FunctionalBuildingFriendlyProgress>& m_CurrProgress() const
  {
    return m_Rewards->m_CurrProgress;
  }
  const FriendlyRewarded& m_GetRewardsCallback() const { return m_Rewards->m_GetRewardsCallback; }
  const Ref<Object>& m_BtnGet() const { return m_Rewards->m_BtnGet; }
};
