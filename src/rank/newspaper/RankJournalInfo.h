#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "config/data/missions.h"
#include "platform/base/Reflected.h"

// One issue of the newspaper: its number, its time, and the rankings that it prints.
class RankJournalInfo {
 public:
  REFLECTED_RECORD
  void Init(int journalId, std::int64_t beginTime, std::int64_t endTime, int composeId,
            int constructionDefId);

  int journalId() const { return m_JournalId; }
  std::int64_t beginTime() const { return m_BeginTime; }
  std::int64_t endTime() const { return m_EndTime; }  // the next issue comes out then
  int composeId() const;
  const Vd_rank_newspaperConfig* globalConfig() const { return m_GlobalConfig; }
  // With `useExRank` only the rankings that the server calculates. The one of the friends isn't among them.
  const std::vector<int>& listArrays(bool useExRank) const;
  bool Contains(int rankId) const { return GetRankIdx(rankId) >= 0; }
  int GetRankIdx(int rankId) const;  // -1 when this issue doesn't print it
  // The issue that is out now. With `forceMoveToNext` it is the one after this object's issue.
  std::shared_ptr<RankJournalInfo> GetNextRankJournalInfo(bool forceMoveToNext) const;

 private:
  int m_JournalId = -1;
  std::int64_t m_BeginTime = 0, m_EndTime = 0;
  const Vd_rank_composeConfig* m_Config = nullptr;
  const Vd_rank_newspaperConfig* m_GlobalConfig = nullptr;
  std::vector<int> m_ListRankId, m_ExListRankId;
  int m_MinComposeId = 1, m_ComposeIdCount = 0;
};
using RankJournalInfoPtr = std::shared_ptr<RankJournalInfo>;
