#include "rank/rankings/RankRewards.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "platform/base/Reflection.h"
#include "rank/rankings/RankListInfo.h"

REFLECT_RECORD(RankRewardsConfig, rewardType)
REFLECT_RECORD(RankRewardInfo, Rank, HaveGetReward, (RewardId, &RankRewardInfo::RewardId))

void RankRewardConfig::InitWithConfig(const Vd_rank_rewardConfig* row, const Vd_rank_listConfig* rank)
{
  if (!row) return;
  config = row;
  rankConfig = rank;
  const auto& places = row->rankingIntervals;
  minRank = places.empty() ? -1 : places.front();
  maxRank = places.empty() ? -1 : places.back();
  InitCurrentReward();
  grade = static_cast<RankRewardGrade>(row->grade);
  rewards = {{row->rewardItemId_1, row->rewardItemCount_1},
             {row->rewardItemId_2, row->rewardItemCount_2},
             {row->rewardItemId_3, row->rewardItemCount_3}};
  std::erase_if(rewards, [](const EntityData& reward) { return reward.itemDefId == -1 || reward.count < 1; });
}

void RankRewardConfig::InitCurrentReward()
{
  currConfig = ConfigManager::Find(&Vd_rank_currentConfig::currentRanking, maxRank);
  currRewardEntity =
      currConfig ? EntityData(currConfig->rewardItemId, currConfig->rewardItemCount) : EntityData("", 0);
}

void RankRewardsConfig::InitWithRewardType(const Vd_rank_listConfig* config)
{
  rankConfig = config;
  rewardType = config->rewardType;
  listRewardData.clear();
  for (const auto* row : ConfigManager::FindAll(&Vd_rank_rewardConfig::rewardType, rewardType)) {
    listRewardData.push_back(std::make_shared<RankRewardConfig>());
    listRewardData.back()->InitWithConfig(row, config);
  }
}

std::vector<RankRewardConfigPtr> RankRewardsConfig::GetListRewardDataByGrade(RankRewardGrade grade) const
{
  std::vector<RankRewardConfigPtr> found;
  std::ranges::copy_if(listRewardData, std::back_inserter(found),
                       [&](const auto& tier) { return tier->grade == grade; });
  return found;
}

RankRewardConfigPtr RankRewardsConfig::GetRewardDataByRank(int rank) const
{
  const auto found =
      std::ranges::find_if(listRewardData, [&](const auto& tier) { return tier->IsInRank(rank); });
  return found == listRewardData.end() ? nullptr : *found;
}

RankRewardConfigPtr RankRewardsConfig::GetRewardDataById(int rankRewardId) const
{
  const auto found = std::ranges::find_if(
      listRewardData, [&](const auto& tier) { return tier->config->rankRewardId == rankRewardId; });
  return found == listRewardData.end() ? nullptr : *found;
}

RankRewardInfo::RankRewardInfo(int myrank, const RankListInfo& list)
    : Rank(myrank), RewardConfig(list.rewardsInfo->GetRewardDataByRank(myrank))
{
}

RankRewardInfo::RankRewardInfo(int rewardId, int myrank, const RankListInfo& list)
    : Rank(myrank), RewardConfig(list.rewardsInfo->GetRewardDataById(rewardId))
{
}
