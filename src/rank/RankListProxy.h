#pragma once

#include <map>
#include <vector>

#include "core/Proxy.h"
#include "rank/RankListInfo.h"

// All rankings, and those that the hall shows.
class RankListProxy : public Proxy<RankListProxy> {
 public:
  const RankListInfoPtr& GetRankListInfo(int rankListId);  // never none
  const std::vector<RankListInfoPtr>& BuildingRankList() const { return m_BuildingRankList; }
  RankListInfoPtr GetBuildingRank(int rankListId, bool bCreateNew);  // added at the end if it is to be made
  void DeleteInvalidRank(int rankId);
  void Reset() { m_BuildingRankList.clear(); }
  void NewOrClear();  // another player may have come
  void UpdateHaveReward();

  // When the server works out a ranking again; 0 for an unknown list.
  void UpdateRandRefreshTime(int key, int value) { rankRefreshTime[key] = value; }
  int GetRefreshTime(int key) const;

  bool HaveReward = false;  // one waits in the hall
  int RefreshTime = 0;

 private:
  std::map<int, RankListInfoPtr> m_DicRankList;
  std::vector<RankListInfoPtr> m_BuildingRankList;
  std::map<int, int> rankRefreshTime;
};
