/*
 * Keeps one object per ranking id, a second list of those shown in the hall, and the refresh
 * times. Both lists point to the same objects, so a change to a ranking shows in both. NewOrClear
 * runs at a step of the session and drops the rankings, the times and the reward flag, so that
 * they don't carry over.
 */
#include "rank/rankings/RankListProxy.h"

#include <algorithm>

#include "core/news/SessionParts.h"

REGISTER SessionParts::Step(SessionStep::EnterJournal,
                            [](const GameInitAck*) { RankListProxy::Automatic()->NewOrClear(); });

const RankListInfoPtr& RankListProxy::GetRankListInfo(int rankListId)
{
  // operator[] adds an empty pointer for a new id; an unknown id keeps its object too, but without
  // a config.
  RankListInfoPtr& list = m_DicRankList[rankListId];
  if (!list) {
    list = std::make_shared<RankListInfo>();
    list->InitWithListId(rankListId);
  }
  return list;
}

RankListInfoPtr RankListProxy::GetBuildingRank(int rankListId, bool bCreateNew)
{
  const auto found = std::ranges::find_if(m_BuildingRankList,
                                          [&](const auto& list) { return list->listId() == rankListId; });
  if (found != m_BuildingRankList.end()) return *found;
  if (!bCreateNew) return nullptr;
  const RankListInfoPtr list = GetRankListInfo(rankListId);
  if (!list->config()) return nullptr;  // a ranking that isn't in the table can't be shown
  m_BuildingRankList.push_back(list);
  return list;
}

void RankListProxy::ForgetIssues()
{
  for (const auto& [id, list] : m_DicRankList) list->SetjournalId(-1);
}

void RankListProxy::NewOrClear()
{
  m_DicRankList.clear();
  m_BuildingRankList.clear();
  rankRefreshTime.clear();
  HaveReward = false;
}

void RankListProxy::DeleteInvalidRank(int rankId)
{
  const auto found =
      std::ranges::find_if(m_BuildingRankList, [&](const auto& list) { return list->listId() == rankId; });
  // The object stays in m_DicRankList, so GetBuildingRank can list it again with its rewards.
  if (found != m_BuildingRankList.end()) m_BuildingRankList.erase(found);
}

void RankListProxy::UpdateHaveReward()
{
  // The flag is a snapshot; it must be computed again after rewards change.
  HaveReward = std::ranges::any_of(m_BuildingRankList, [](const auto& list) {
    return std::ranges::any_of(list->myRewards(), [](const auto& reward) { return !reward->HaveGetReward; });
  });
}

int RankListProxy::GetRefreshTime(int key) const
{
  const auto found = rankRefreshTime.find(key);
  return found == rankRefreshTime.end() ? 0 : found->second;
}
