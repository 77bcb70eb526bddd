#pragma once

#include "orders/ConstructionFriendlyPointsUI.h"
#include "platform/widgets/Label.h"

// Who hears of a present that was taken: the level of the friendship, and when.
using FriendlyRewarded = Delegate<void(int friendshipLevel, std::int64_t claimTime)>;

// The present for a new level of a friendship, as part of a window or as one of its own. The player takes it
// once.
class ConstructionFriendlyRewardsSubUI : public Component {
  REFLECTED
 public:
  Ref<Label> m_LBTip, m_LBRewardsTip;
  Ref<ConstructionFriendlyPointsUI> m_FriendlyPointsUI;
  Ref<GridLayout> m_GridRewards;
  Ref<Object> m_GridTemplate, m_BtnGet;

  void Show(const Args& param);  // the house, and a `FriendlyRewarded`
  void Hide() { object()->SetActive(false); }

  static void Fill(const Ref<GridLayout>& grid, const Ref<Object>& pattern, const EntityList& rewards);

 private:
  void OnGet(Object* go);

  FunctionalBuildingInfoPtr m_Info;
  std::shared_ptr<FunctionalBuildingFriendlyProgress> m_CurrProgress;
  FriendlyRewarded m_GetRewardsCallback;
};
