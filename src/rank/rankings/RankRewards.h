#pragma once

#include <memory>
#include <vector>

#include "config/data/missions.h"
#include "items/goods/EntityData.h"
#include "platform/base/Reflected.h"

class RankListInfo;

enum class RankRewardGrade { None, Diamond, Gold, Silver, Copper };

// The reward for a range of places in a ranking.
class RankRewardConfig {
 public:
  void InitWithConfig(const Vd_rank_rewardConfig* row, const Vd_rank_listConfig* rank);
  bool IsInRank(int rank) const { return m_MinRank <= rank && rank <= m_MaxRank; }

  const Vd_rank_rewardConfig* config() const { return m_Config; }
  int minRank() const { return m_MinRank; }
  int maxRank() const { return m_MaxRank; }
  RankRewardGrade grade() const { return m_Grade; }
  const EntityList& rewards() const { return m_ListReward; }  // paid with each issue of the newspaper

  const Vd_rank_listConfig* rankConfig = nullptr;  // the ranking
  const Vd_rank_currentConfig* currConfig = nullptr;
  EntityData currRewardEntity;  // can be taken in the hall when the player has reached such a place

 private:
  void InitCurrentReward();

  const Vd_rank_rewardConfig* m_Config = nullptr;
  int m_MinRank = -1, m_MaxRank = -1;
  RankRewardGrade m_Grade = RankRewardGrade::None;
  EntityList m_ListReward;
};
using RankRewardConfigPtr = std::shared_ptr<RankRewardConfig>;

// The rewards of a ranking, for all ranges of places.
class RankRewardsConfig {
 public:
  REFLECTED_RECORD
  void InitWithRewardType(const Vd_rank_listConfig* config);
  std::vector<RankRewardConfigPtr> GetListRewardDataByGrade(RankRewardGrade grade) const;
  RankRewardConfigPtr GetRewardDataByRank(int rank) const;  // none for a place without a reward
  RankRewardConfigPtr GetRewardDataById(int rankRewardId) const;

  int rewardType() const { return m_RewardType; }
  const std::vector<RankRewardConfigPtr>& listRewardData() const { return m_ListRewardData; }

  const Vd_rank_listConfig* rankConfig = nullptr;

 private:
  int m_RewardType = -1;
  std::vector<RankRewardConfigPtr> m_ListRewardData;
};

// A reward of the hall that the player has reached.
struct RankRewardInfo {
  REFLECTED_RECORD
  RankRewardInfo() = default;
  RankRewardInfo(int myrank, const RankListInfo& list);
  RankRewardInfo(int rewardId, int myrank, const RankListInfo& list);

  int RewardId() const
  {
    return RewardConfig && RewardConfig->config() ? RewardConfig->config()->rankRewardId : 0;
  }

  int Rank = 0;  // the player's place when the reward was listed; 0 for none
  bool HaveGetReward = false;
  RankRewardConfigPtr RewardConfig;
};
using RankRewardInfoPtr = std::shared_ptr<RankRewardInfo>;
