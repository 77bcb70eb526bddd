#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "rank/rankings/RankUserInfo.h"

// A ranking of a past issue, with the player's place in it.
struct RankJournalHistoryData {
  REFLECTED_RECORD
  int userId = -1;
  int journalId = -1;
  int rankId = -1;
  std::int64_t beginTime = 0, endTime = 0;
  std::optional<std::vector<RankUserInfoPtr>> listUserInfo;  // none until it was fetched
  std::optional<std::vector<int>> journalUsers;              // user ids, from the first place on

  void InitListUserInfo(const std::vector<RankUserInfoPtr>& users) { listUserInfo = users; }
  int myRank() const;  // -1 without a place
};
using RankJournalHistoryDataPtr = std::shared_ptr<RankJournalHistoryData>;
