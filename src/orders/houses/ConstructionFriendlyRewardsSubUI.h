#pragma once

#include "orders/houses/ConstructionFriendlyPointsUI.h"
#include "platform/widgets/Label.h"

// Called when the reward of a friendship level was taken, with the level and the time.
using FriendlyRewarded = Delegate<void(int friendshipLevel, std::int64_t claimTime)>;

// The reward for a new level of a friendship, inside another window or in its own. It can be taken once.
class ConstructionFriendlyRewardsSubUI : public Component {
  REFLECTED
 public:
  Ref<Label> m_LBTip, m_LBRewardsTip;
  Ref<ConstructionFriendlyPointsUI> m_FriendlyPointsUI;
  Ref<GridLayout> m_GridRewards;
  Ref<Object> m_GridTemplate, m_BtnGet;

  FunctionalBuildingInfoPtr m_Info;
  std::shared_ptr<FunctionalBuildingFriendlyProgress> m_CurrProgress;
  FriendlyRewarded m_GetRewardsCallback;

  void Show(const Args& param);  // the house, and a `FriendlyRewarded`
  void Hide() { object()->SetActive(false); }

  static void Fill(const Ref<GridLayout>& grid, const Ref<Object>& pattern, const EntityList& rewards);

 private:
  void OnGet(Object* go);
};
