/*
 * Checks the rules of a ranking: what a place earns, how users are ordered and how the player's
 * rewards are gathered. The fixture puts one ranking into the tables and clears the shared
 * RankListProxy before each test. Tests then get the ranking from the proxy, change it and read it
 * again.
 */
#include <gtest/gtest.h>

#include "config/data/missions.h"
#include "rank/rankings/RankListProxy.h"
#include "tests/config/GameData.h"

namespace {

constexpr int flowers = 96020001;

class RankListTest : public testing::Test {
 protected:
  RankListTest()
  {
    // The second number of a reward row is its group. The ranking uses group 1, so it gets three
    // of the four rows. A range with one number stands for a single place.
    GameData()
        .Add<Vd_rank_listConfig>(
            {{flowers, 9, 6, 201, 3600, 1, "plant_ranking", "plant_points", 50, "rank", "score"}})
        .Add<Vd_rank_rewardConfig>({{1, 1, {1}, 1, "721011000001", 10, "", 5, "721111000001", 0},
                                    {2, 1, {4, 10}, 3},
                                    {3, 1, {8, 50}, 4},
                                    {4, 2, {2}, 4}})
        .Add<Vd_rank_currentConfig>({{1, 1, 10, 3, "721111000001", 40}, {2, 2, 10, 3, "721111000001", 90}})
        .Use();
    ranks.NewOrClear();
  }
  static RankUserInfoPtr Somebody(int userId, int score, int rank)
  {
    const auto user = std::make_shared<RankUserInfo>();
    user->userId = userId;
    user->score = score;
    user->rank = rank;
    return user;
  }
  // Makes a reward of the flower ranking. Two calls with the same id give separate objects of one
  // kind, which may differ in whether they were taken.
  RankRewardInfoPtr Reward(int id, bool isTaken = false)
  {
    const auto reward = std::make_shared<RankRewardInfo>(id, 5, *ranks.GetRankListInfo(flowers));
    reward->HaveGetReward = isTaken;
    return reward;
  }

  RankListProxy& ranks = *RankListProxy::Instance();
};

TEST_F(RankListTest, PaysByRangesOfPlaces)
{
  const auto& rewards = *ranks.GetRankListInfo(flowers)->rewardsInfo();
  ASSERT_EQ(rewards.listRewardData().size(), 3u);
  EXPECT_EQ(rewards.listRewardData()[0]->rewards().size(), 1u);  // things with the count 0 are left out
  // Place 8 is in two ranges, and the first one counts.
  EXPECT_EQ(rewards.GetRewardDataByRank(8)->maxRank(), 10);
  // The current table has a row for each group too: 40 belongs to group 1, 90 to the other.
  EXPECT_EQ(rewards.GetRewardDataByRank(8)->currRewardEntity.count, 40);
  // Place 3 falls into the gap between 1 and the range from 4 to 10, so it has neither a reward
  // nor a badge.
  EXPECT_EQ(rewards.GetRewardDataByRank(3), nullptr);
  EXPECT_EQ(ranks.GetRankListInfo(flowers)->BadgeFor(20), "rank_4");
  EXPECT_EQ(ranks.GetRankListInfo(flowers)->BadgeFor(3), "");
}

TEST_F(RankListTest, OrdersAnIssueByScoreThenPlace)
{
  const auto list = ranks.GetRankListInfo(flowers);
  // User 2 leads with 9 points. The others have 5 each and follow by place, 1 before 2, and -1
  // comes last because it means no place.
  list->InitListUserInfo({Somebody(1, 5, 2), Somebody(2, 9, 3), Somebody(3, 5, -1), Somebody(4, 5, 1)});
  std::vector<int> order;
  for (const auto& user : list->listUserInfo()) order.push_back(user->userId);
  EXPECT_EQ(order, std::vector({2, 4, 1, 3}));
}

TEST_F(RankListTest, KeepsOneRewardOfAKind)
{
  const auto list = ranks.GetBuildingRank(flowers, true);
  // The first flag empties the list beforehand. The second decides what happens to a reward that
  // is already there: without it the old one stays, with it the new one replaces it and moves to
  // the end.
  list->AddMyRewards({Reward(1), Reward(2)}, true, false);
  list->AddMyRewards({Reward(1, true)}, false, false);
  EXPECT_FALSE(list->myRewards()[0]->HaveGetReward);
  list->AddMyRewards({Reward(1, true)}, false, true);
  EXPECT_EQ(list->myRewards().size(), 2u);
  EXPECT_TRUE(list->myRewards()[1]->HaveGetReward);
  // HaveReward is a stored value that changes on this call. Reward 2 hasn't been taken yet, so it
  // is true.
  ranks.UpdateHaveReward();
  EXPECT_TRUE(ranks.HaveReward);
  list->AddMyRewards({}, true, false);
  ranks.UpdateHaveReward();
  EXPECT_FALSE(ranks.HaveReward);
}

TEST_F(RankListTest, BearsAListThatNoTableHas)
{
  // An unknown id still gives an object here, with -1 as its limit, while GetBuildingRank gives
  // null.
  EXPECT_EQ(ranks.GetRankListInfo(5)->maxRanking(), -1);
  EXPECT_FALSE(ranks.GetRankListInfo(5)->IsUnlcok());
  EXPECT_EQ(ranks.GetBuildingRank(5, true), nullptr);
  EXPECT_EQ(ranks.GetRefreshTime(5), 0);
}

}  // namespace
