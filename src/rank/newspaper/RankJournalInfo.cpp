/*
 * Describes one issue and calculates which issue follows it. Init copies the rankings from the
 * config and notes the range of compose ids, which GetNextRankJournalInfo needs to go round the
 * table. The result of that method is a new object, so the issue it is called on stays unchanged.
 */
#include "rank/newspaper/RankJournalInfo.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "core/grid/CommonItemID.h"
#include "core/time/ServerTime.h"
#include "platform/base/Reflection.h"
#include "rank/newspaper/RankJournalProxy.h"

REFLECT_RECORD(RankJournalInfo, (journalId, &RankJournalInfo::journalId),
               (composeId, &RankJournalInfo::composeId), (Contains, &RankJournalInfo::Contains))

void RankJournalInfo::Init(int journalId, std::int64_t beginTime, std::int64_t endTime, int composeId,
                           int constructionDefId)
{
  m_JournalId = journalId;
  m_BeginTime = beginTime;
  m_EndTime = endTime;
  m_Config = ConfigManager::Find(&Vd_rank_composeConfig::composeId, composeId);
  // An unknown composeId leaves the issue without rankings, and composeId() then returns
  // EmptyComposeId.
  m_ListRankId = m_Config ? m_Config->listArrays : std::vector<int>();
  m_ExListRankId = m_ListRankId;
  std::erase(m_ExListRankId, CommonItemID::FacebookFriendRankId);
  m_GlobalConfig = ConfigManager::Find(&Vd_rank_newspaperConfig::newspaperId, constructionDefId);
  const auto rows = ConfigManager::FindTable<Vd_rank_composeConfig>();
  // The first row has to hold the lowest id and the ids must have no gaps, because the next id is
  // found by counting on from this one.
  m_MinComposeId = rows.empty() ? 1 : rows.front().composeId;
  m_ComposeIdCount = static_cast<int>(rows.size());
}

int RankJournalInfo::composeId() const
{
  return m_Config ? m_Config->composeId : RankJournalProxy::EmptyComposeId;
}

const std::vector<int>& RankJournalInfo::listArrays(bool useExRank) const
{
  return RankJournalProxy::SupportExRank && useExRank ? m_ExListRankId : m_ListRankId;
}

int RankJournalInfo::GetRankIdx(int rankId) const
{
  const auto found = std::ranges::find(m_ListRankId, rankId);
  return found == m_ListRankId.end() ? -1 : static_cast<int>(found - m_ListRankId.begin());
}

RankJournalInfoPtr RankJournalInfo::GetNextRankJournalInfo(bool forceMoveToNext) const
{
  const std::int64_t now = ServerTime::Now(), interval = m_GlobalConfig ? m_GlobalConfig->intervalValue : 0;
  const int current = m_Config ? m_Config->composeId : m_MinComposeId;
  const int building = m_GlobalConfig ? m_GlobalConfig->newspaperId : -1;
  const auto next = std::make_shared<RankJournalInfo>();
  // Stay with this issue while it is out, and also when the table of issues is empty.
  if ((!forceMoveToNext && now < m_EndTime) || interval <= 0 || m_ComposeIdCount == 0) {
    next->Init(m_JournalId, m_BeginTime, m_EndTime, current, building);
    return next;
  }
  // Counts the issues to move on, also when several have gone by. With an end of 1000, an interval
  // of 100 and now at 1250, it is 250 / 100 + 1 = 3, and the new issue lasts from 1200 to 1300. At
  // exactly 1000 it is 1.
  const std::int64_t passed = forceMoveToNext ? 1 : (now - m_EndTime) / interval + 1;
  // Goes back to the first id after the last one. With ids 1 to 4, current 3 and 3 issues passed,
  // (3 + 3 - 1) % 4 + 1 gives 2.
  const auto compose =
      static_cast<int>((passed + current - m_MinComposeId) % m_ComposeIdCount) + m_MinComposeId;
  const std::int64_t end = m_EndTime + passed * interval;
  next->Init(m_JournalId + static_cast<int>(passed), end - interval, end, compose, building);
  return next;
}
