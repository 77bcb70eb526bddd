/*
 * Holds the state of one ranking: its row in the table, two lists of players, and the player's
 * rewards. InitWithListId has to come first, because the accessors, the unlock test and the badges
 * fall back to empty values without a row. Both lists go through Take, which links the entries
 * back to this ranking.
 */
#include "rank/rankings/RankListInfo.h"

#include <algorithm>
#include <tuple>

#include "config/ConfigManager.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Reflection.h"

REFLECT_RECORD(RankListInfo, (journalId, &RankListInfo::journalId),
               (rankListName, &RankListInfo::rankListName), (maxRanking, &RankListInfo::maxRanking))

void RankListInfo::InitWithListId(int rankListId)
{
  m_Config = ConfigManager::Find(&Vd_rank_listConfig::listId, rankListId);
  if (!m_Config) return;
  m_UpdateTime.startTime = m_Config->updateTime;
  m_RewardsInfo->InitWithRewardType(m_Config);
}

void RankListInfo::Take(Users& list, Users users)
{
  list = std::move(users);
  // Gives null instead of throwing if no shared_ptr owns this ranking.
  for (const auto& user : list) user->SetrankInfo(weak_from_this().lock());
}

void RankListInfo::InitListUserInfo(Users users)
{
  Take(m_ListUserInfo, std::move(users));
  // With the same score, players without a place come last.
  const auto order = [](const RankUserInfoPtr& user) {
    // Scores 100, 90 at rank 2 and 90 at rank -1 come in this order. Widening before the minus
    // keeps the lowest int from overflowing.
    return std::tuple(-std::int64_t(user->score), user->rank < 0, user->rank);
  };
  std::ranges::stable_sort(m_ListUserInfo, {}, order);
}

void RankListInfo::InitListRTRankUserInfo(Users users)
{
  Take(m_ListRTRankUserInfo, std::move(users));
}

void RankListInfo::AddMyRewards(const std::vector<RankRewardInfoPtr>& listRewards, bool bClear, bool bcover)
{
  if (bClear) m_myRewards.clear();
  for (const auto& reward : listRewards) {
    const auto known = std::ranges::find_if(
        m_myRewards, [&](const auto& other) { return other->RewardId() == reward->RewardId(); });
    if (known != m_myRewards.end() && !bcover) continue;
    // A covered reward loses its place and goes to the end.
    if (known != m_myRewards.end()) m_myRewards.erase(known);
    m_myRewards.push_back(reward);
  }
}

bool RankListInfo::IsUnlcok() const
{
  return m_Config && UserDataManager::Automatic()->UserLevel() >= m_Config->unlockLevel;
}

std::string RankListInfo::BadgeFor(int rank) const
{
  // An icon "cup" and grade 2 give "cup_2".
  const auto tier = m_RewardsInfo->GetRewardDataByRank(rank);
  return m_Config && tier ? m_Config->rankingIcon + "_" + std::to_string(tier->config()->grade) : "";
}
