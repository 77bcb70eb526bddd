#pragma once

#include <string>

#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ScrollView.h"
#include "rank/newspaper/NewspaperPanel.h"
#include "rank/rankings/RankRewards.h"

// Shows which places of a ranking get a reward with each issue of the newspaper.
class RankRewardsUI : public NewspaperPanel {
  REFLECTED
 public:
  Ref<Label> m_LBRewardTitle, m_LBRewardTip;
  Ref<ScrollView> m_GridSVRewards;
  Ref<GridLayout> m_GridRewards;
  Ref<Object> m_GridRewardsTemplate;

  void OnOpen(const Args& args) override;

 private:
  void ShowTier(const Ref<Object>& row, const RankRewardConfig& tier) const;

  std::string m_RankingFormat = "rank_rewards_place";  // a text for one of the first three places, or its id
  std::shared_ptr<RankRewardsConfig> m_RewardsInfo;
};
