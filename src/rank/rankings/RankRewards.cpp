/*
 * Builds the reward tiers of a ranking from config rows and finds them again by place, grade or
 * id. InitWithRewardType makes one shared tier for each row of the ranking's reward type, and
 * InitWithConfig fills it in. RankRewardInfo then picks its tier from that list and shares
 * ownership, so the tier outlives a rebuild of the list.
 */
#include "rank/rankings/RankRewards.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "platform/base/Reflection.h"
#include "rank/rankings/RankListInfo.h"

REFLECT_RECORD(RankRewardsConfig, (rewardType, &RankRewardsConfig::rewardType))
REFLECT_RECORD(RankRewardInfo, Rank, HaveGetReward, (RewardId, &RankRewardInfo::RewardId))

void RankRewardConfig::InitWithConfig(const Vd_rank_rewardConfig* row, const Vd_rank_listConfig* rank)
{
  if (!row) return;
  m_Config = row;
  rankConfig = rank;
  const auto& places = row->rankingIntervals;
  // The first and last intervals bound the range, both included: {4, 7, 10} gives 4 to 10, so
  // place 10 matches and 11 doesn't. This relies on ascending intervals.
  m_MinRank = places.empty() ? -1 : places.front();
  m_MaxRank = places.empty() ? -1 : places.back();
  // Looks up by m_MaxRank, so the range has to be set first.
  InitCurrentReward();
  m_Grade = static_cast<RankRewardGrade>(row->grade);
  m_ListReward = {{row->rewardItemId_1, row->rewardItemCount_1},
                  {row->rewardItemId_2, row->rewardItemCount_2},
                  {row->rewardItemId_3, row->rewardItemCount_3}};
  // A slot with item -1 or a count below 1 is dropped, which leaves at most three rewards.
  std::erase_if(m_ListReward,
                [](const EntityData& reward) { return reward.itemDefId == -1 || reward.count < 1; });
}

void RankRewardConfig::InitCurrentReward()
{
  // The hall reward is keyed by the tier's last place: a tier for 4 to 10 takes the row whose
  // currentRanking is 10. Without such a row the count is 0.
  currConfig = ConfigManager::Find(&Vd_rank_currentConfig::currentRanking, m_MaxRank);
  currRewardEntity =
      currConfig ? EntityData(currConfig->rewardItemId, currConfig->rewardItemCount) : EntityData("", 0);
}

void RankRewardsConfig::InitWithRewardType(const Vd_rank_listConfig* config)
{
  rankConfig = config;
  m_RewardType = config->rewardType;
  m_ListRewardData.clear();
  for (const auto* row : ConfigManager::FindAll(&Vd_rank_rewardConfig::rewardType, m_RewardType)) {
    m_ListRewardData.push_back(std::make_shared<RankRewardConfig>());
    m_ListRewardData.back()->InitWithConfig(row, config);
  }
}

std::vector<RankRewardConfigPtr> RankRewardsConfig::GetListRewardDataByGrade(RankRewardGrade grade) const
{
  std::vector<RankRewardConfigPtr> found;
  std::ranges::copy_if(m_ListRewardData, std::back_inserter(found),
                       [&](const auto& tier) { return tier->grade() == grade; });
  return found;
}

RankRewardConfigPtr RankRewardsConfig::GetRewardDataByRank(int rank) const
{
  // If ranges overlap, the first tier in list order wins.
  const auto found =
      std::ranges::find_if(m_ListRewardData, [&](const auto& tier) { return tier->IsInRank(rank); });
  return found == m_ListRewardData.end() ? nullptr : *found;
}

RankRewardConfigPtr RankRewardsConfig::GetRewardDataById(int rankRewardId) const
{
  const auto found = std::ranges::find_if(
      m_ListRewardData, [&](const auto& tier) { return tier->config()->rankRewardId == rankRewardId; });
  return found == m_ListRewardData.end() ? nullptr : *found;
}

// The tier is null for a place without a reward, and RewardId() then gives 0.
RankRewardInfo::RankRewardInfo(int myrank, const RankListInfo& list)
    : Rank(myrank), RewardConfig(list.rewardsInfo()->GetRewardDataByRank(myrank))
{
}

// The id alone picks the tier, so Rank may lie outside its range.
RankRewardInfo::RankRewardInfo(int rewardId, int myrank, const RankListInfo& list)
    : Rank(myrank), RewardConfig(list.rewardsInfo()->GetRewardDataById(rewardId))
{
}
