#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "rank/rankings/RankRewards.h"
#include "rank/rankings/RankUserInfo.h"

// When a ranking or the newspaper began, in Unix seconds.
struct RankStartUpdateTime {
  std::int64_t startTime = 0;
};

// One ranking: the present places, the places in an issue of the newspaper, and the rewards.
class RankListInfo : public std::enable_shared_from_this<RankListInfo> {
 public:
  REFLECTED_RECORD
  using Users = std::vector<RankUserInfoPtr>;

  void InitWithListId(int rankListId);
  void InitListUserInfo(Users users);        // the ranking of an issue; sorted here
  void InitListRTRankUserInfo(Users users);  // the present ranking, in the server's order
  // With `bcover` a known reward takes the state of the new one.
  void AddMyRewards(const std::vector<RankRewardInfoPtr>& listRewards, bool bClear, bool bcover);

  int listId() const { return m_Config ? m_Config->listId : 0; }
  std::string rankListName() const { return m_Config ? m_Config->listNameId : ""; }  // ids of texts
  std::string rankScoreName() const { return m_Config ? m_Config->listPointId : ""; }
  int maxRanking() const { return m_Config ? m_Config->ranking : -1; }
  bool IsUnlcok() const;
  const Users& listUserInfo() const { return m_ListUserInfo; }
  const Users& listRTRankUserInfo() const { return m_ListRTRankUserInfo; }
  const std::vector<RankRewardInfoPtr>& myRewards() const { return m_myRewards; }
  // The badge for the reward of this place; "" when it has no reward.
  std::string BadgeFor(int rank) const;

  const Vd_rank_listConfig* config() const { return m_Config; }  // none for an unknown list
  const RankStartUpdateTime& updateTime() const { return m_UpdateTime; }
  const std::shared_ptr<RankRewardsConfig>& rewardsInfo() const { return m_RewardsInfo; }
  int journalId() const { return m_JournalId; }  // the issue whose ranking is stored
  void SetjournalId(int journalId) { m_JournalId = journalId; }

  RankUserInfoPtr myUserInfo;  // the player's entry in it; none without a place

 private:
  void Take(Users& list, Users users);

  const Vd_rank_listConfig* m_Config = nullptr;
  RankStartUpdateTime m_UpdateTime;
  std::shared_ptr<RankRewardsConfig> m_RewardsInfo = std::make_shared<RankRewardsConfig>();
  int m_JournalId = -1;
  Users m_ListUserInfo, m_ListRTRankUserInfo;
  std::vector<RankRewardInfoPtr> m_myRewards;
};
using RankListInfoPtr = std::shared_ptr<RankListInfo>;
