#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "rank/RankRewards.h"
#include "rank/RankUserInfo.h"

// When a ranking or the newspaper began, in Unix seconds.
struct RankStartUpdateTime {
  std::int64_t startTime = 0;
};

// One ranking: who leads it now, who did in an issue of the newspaper, and what its places earn.
class RankListInfo : public std::enable_shared_from_this<RankListInfo> {
 public:
  REFLECTED_RECORD
  using Users = std::vector<RankUserInfoPtr>;

  void InitWithListId(int rankListId);
  void InitListUserInfo(Users users);        // of an issue; sorted
  void InitListRTRankUserInfo(Users users);  // of now, as they come
  // With `bcover` a reward that is known takes the new one's state.
  void AddMyRewards(const std::vector<RankRewardInfoPtr>& listRewards, bool bClear, bool bcover);

  int listId() const { return config ? config->listId : 0; }
  std::string rankListName() const { return config ? config->listNameId : ""; }  // ids of texts
  std::string rankScoreName() const { return config ? config->listPointId : ""; }
  int maxRanking() const { return config ? config->ranking : -1; }
  bool IsUnlcok() const;
  const Users& listUserInfo() const { return m_ListUserInfo; }
  const Users& listRTRankUserInfo() const { return m_ListRTRankUserInfo; }
  const std::vector<RankRewardInfoPtr>& myRewards() const { return m_myRewards; }
  // The badge for a place, by what that earns; "" where it earns nothing.
  std::string BadgeFor(int rank) const;

  const Vd_rank_listConfig* config = nullptr;  // none for an unknown list
  RankStartUpdateTime updateTime;
  const std::shared_ptr<RankRewardsConfig> rewardsInfo = std::make_shared<RankRewardsConfig>();
  int journalId = -1;  // the issue whose ranking is held

 private:
  void Take(Users& list, Users users);

  Users m_ListUserInfo, m_ListRTRankUserInfo;
  std::vector<RankRewardInfoPtr> m_myRewards;
};
using RankListInfoPtr = std::shared_ptr<RankListInfo>;
