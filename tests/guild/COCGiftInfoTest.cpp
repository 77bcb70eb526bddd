/*
 * Checks which guild members the gift board lists as asking and which it ranks as the biggest
 * givers. The fixture first sets how long a request stays and makes robin the player. Board then
 * turns short entries into member records for COCGiftInfo::Init, and Each reads one number per
 * listed member for the comparison.
 */
#include "guild/gifts/COCGiftInfo.h"

#include <gtest/gtest.h>

#include "core/time/ServerTime.h"
#include "items/town/UserDataManager.h"
#include "tests/TestTown.h"

namespace {

constexpr int robin = 1, stay = 100;
enum Phase { Idle, Asking, Resting };

class COCGiftInfoTest : public testing::Test {
 protected:
  COCGiftInfoTest()
  {
    Vd_gameConfig rules;
    rules.donationStayTime = stay;
    town.tables.Add<Vd_gameConfig>({rules});
    town.Enter();
    UserDataManager::Instance()->user->userId = robin;
  }
  struct Entry {
    int userId, asked = 0, phase = Idle, since = 0, given = 0;
  };
  COCGiftInfo Board(const std::vector<Entry>& entries)
  {
    std::vector<std::shared_ptr<Vo::CocMember>> members;
    for (const Entry& entry : entries) {
      members.push_back(std::make_shared<Vo::CocMember>());
      members.back()->userId = entry.userId;
      members.back()->askNum = entry.asked;
      members.back()->cdType = entry.phase;
      // The record holds the second at which the phase began, so since is its age. With a stay of
      // 100, an age of 99 is still open and an age of 100 has run out.
      members.back()->cd = ServerTime::Now() - entry.since;
      members.back()->giftSumNum = entry.given;
    }
    COCGiftInfo board;
    board.Init(members);
    return board;
  }
  template <class F>
  static std::vector<int> Each(const COCGiftInfo::Members& members, F number)
  {
    std::vector<int> numbers;
    for (const auto& member : members) numbers.push_back(((*member).*number)());
    return numbers;
  }

  TestTown town;
};

TEST_F(COCGiftInfoTest, ListsWhoIsAskingNow)
{
  // Robin asks for nothing but is listed first as the player. Member 3 has run out, 4 asks for 0
  // and 5 is resting, which leaves 2 and 6.
  const auto board = Board({{2, 3, Asking, stay - 1},
                            {3, 3, Asking, stay},
                            {4, 0, Asking},
                            {5, 3, Resting},
                            {robin},
                            {6, 1, Asking}});
  EXPECT_EQ(Each(board.listMemberGift(), &COCMemberInfo::userId), (std::vector{robin, 2, 6}));
  EXPECT_EQ(board.myGiftInfo()->userId(), robin);
  const auto foreign = Board({{2, 3, Asking}});
  EXPECT_EQ(foreign.myGiftInfo(), nullptr);
  EXPECT_EQ(foreign.listMemberGift().size(), 1u);
}

TEST_F(COCGiftInfoTest, NamesTheThreeWhoGaveMost)
{
  const auto board =
      Board({{2, 0, 0, 0, 7}, {robin, 0, 0, 0, 0}, {3, 0, 0, 0, 3}, {4, 0, 0, 0, 9}, {5, 0, 0, 0, 3}});
  // Two members gave 3, but there are just three places, so one of them drops out. Members who
  // gave 0 take no place, even if that leaves the board empty.
  EXPECT_EQ(Each(board.giftLeaderboard(), &COCMemberInfo::giftSumNum), (std::vector{9, 7, 3}));
  EXPECT_TRUE(Board({{robin}, {2}}).giftLeaderboard().empty());
}

}  // namespace
