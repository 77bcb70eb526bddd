#pragma once

#include <map>
#include <vector>

#include "core/news/Proxy.h"
#include "rank/rankings/RankListInfo.h"

// All rankings, and those that the hall shows.
class RankListProxy : public Proxy<RankListProxy> {
 public:
  const RankListInfoPtr& GetRankListInfo(int rankListId);  // makes it if it is new
  const std::vector<RankListInfoPtr>& BuildingRankList() const { return m_BuildingRankList; }
  // `bCreateNew`: add it at the end if it is missing.
  RankListInfoPtr GetBuildingRank(int rankListId, bool bCreateNew);
  void DeleteInvalidRank(int rankId);
  void Reset() { m_BuildingRankList.clear(); }
  void ForgetIssues();  // the rankings of the newspaper are fetched again
  void NewOrClear();    // removes everything: for the next player or issue
  void UpdateHaveReward();

  // When the server calculates a ranking next; 0 for an unknown one.
  void UpdateRandRefreshTime(int key, int value) { rankRefreshTime[key] = value; }
  int GetRefreshTime(int key) const;

  bool HaveReward = false;  // a reward waits in the hall
  int RefreshTime = 0;

 private:
  std::map<int, RankListInfoPtr> m_DicRankList;
  std::vector<RankListInfoPtr> m_BuildingRankList;
  std::map<int, int> rankRefreshTime;
};
