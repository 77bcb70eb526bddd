/*
 * Checks how issues of the rank newspaper follow one another, which rankings they contain, how
 * pages are numbered and how past issues are kept. The fixture's tables give the time of the first
 * issue, the length of an issue and the composes that take turns. The proxies are single objects
 * that outlast a test, so the tests set them up by Init or ClearHistory before they look at them.
 */
#include <gtest/gtest.h>

#include "config/data/missions.h"
#include "core/time/ServerTime.h"
#include "net/GameInitAck.h"
#include "net/records/events.h"
#include "rank/newspaper/RankJournalEasyFlipPaper.h"
#include "rank/newspaper/RankJournalHistoryProxy.h"
#include "rank/newspaper/RankJournalProxy.h"
#include "tests/config/GameData.h"

namespace {

constexpr int kiosk = 28980001, friends = 96100001;

class RankJournalTest : public testing::Test {
 protected:
  RankJournalTest()
  {
    // Issues last 100 seconds and the first begins at 5000. The composes 5, 6 and 7 follow in a
    // circle, and 7 has no rankings.
    GameData()
        .Add<Vd_rank_newspaperConfig>({{kiosk, 5000, 100}})
        .Add<Vd_rank_composeConfig>({{5, {101, friends, 102}}, {6, {103}}, {7, {}}})
        .Use();
  }
  // Issue 12 runs from 900 up to, but not including, 1000.
  static RankJournalInfo Issue(int composeId)
  {
    RankJournalInfo issue;
    issue.Init(12, 900, 1000, composeId, kiosk);
    return issue;
  }
};

TEST_F(RankJournalTest, IsFollowedByTheIssueOfItsTime)
{
  // Each issue that has passed moves the number, the times and the compose one step on. At 1250
  // three have passed: 12 becomes 15, it begins at 1200, and the compose goes from 5 over 6 and 7
  // back to 5. If forced, it takes one step even at 999, before the end. The unknown compose 99
  // goes on like the first row, 5, and gives 6.
  const struct {
    int now, compose;
    bool forced;
    int journalId, begin, end, nextCompose;
  } cases[] = {{999, 6, false, 12, 900, 1000, 6},   {1000, 6, false, 13, 1000, 1100, 7},
               {1250, 5, false, 15, 1200, 1300, 5}, {1000, 7, false, 13, 1000, 1100, 5},
               {1330, 5, false, 16, 1300, 1400, 6}, {999, 6, true, 13, 1000, 1100, 7},
               {1000, 99, false, 13, 1000, 1100, 6}};
  for (const auto& expected : cases) {
    SCOPED_TRACE(testing::Message() << expected.now << " after " << expected.compose);
    ServerTime::Instance()->SetServerSecond(expected.now);
    const auto next = Issue(expected.compose).GetNextRankJournalInfo(expected.forced);
    EXPECT_EQ(next->journalId(), expected.journalId);
    EXPECT_EQ(next->beginTime(), expected.begin);
    EXPECT_EQ(next->endTime(), expected.end);
    EXPECT_EQ(next->composeId(), expected.nextCompose);
  }
}

TEST_F(RankJournalTest, StaysWithoutTablesThatTellTheNext)
{
  // Replaces the fixture's tables with empty ones. Without a length or composes there is nothing
  // to step to, so even a forced call keeps number 12.
  GameData().Use();
  ServerTime::Instance()->SetServerSecond(2000);
  const auto next = Issue(5).GetNextRankJournalInfo(true);
  EXPECT_EQ(next->journalId(), 12);
  EXPECT_TRUE(next->listArrays(false).empty());
}

TEST_F(RankJournalTest, LeavesOutTheFriendsWhomNoServerRanks)
{
  const RankJournalInfo issue = Issue(5);
  EXPECT_EQ(issue.listArrays(true), std::vector({101, 102}));
  EXPECT_EQ(issue.listArrays(false), std::vector({101, friends, 102}));
  // The index counts the friends' ranking too, so 102 has 2 here although it is second in the
  // server's list.
  EXPECT_EQ(issue.GetRankIdx(102), 2);
  EXPECT_FALSE(issue.Contains(103));
}

TEST_F(RankJournalTest, BeginsWithWhatTheServerTells)
{
  auto* const proxy = RankJournalProxy::Instance();
  GameInitAck ack;
  proxy->Init(ack);
  EXPECT_EQ(proxy->currentJournalId, 0);
  // Without an issue from the server, number 0 fills the time until the first one begins at 5000.
  EXPECT_EQ(proxy->GetCurrentJournalInfo()->endTime(), 5000);
  ServerTime::Instance()->SetServerSecond(5000);
  proxy->UpdateNextJournalInfo();
  EXPECT_EQ(proxy->GetCurrentJournalInfo()->journalId(), 1);
  EXPECT_EQ(proxy->GetCurrentJournalInfo()->composeId(), 6);

  // Holds the pointer over the second Init, to show that whoever keeps an issue sees the server's
  // compose 5 replace the 6 worked out here.
  const auto shown = proxy->GetCurrentJournalInfo();
  ack.journalInfo = std::make_shared<Vo::JournalInfo>(Vo::JournalInfo{1, 1, 5, 5000, 5100});
  proxy->Init(ack);
  EXPECT_EQ(shown->composeId(), 5);  // the known object was changed
}

TEST(RankJournalPaper, HasTwoPagesOpen)
{
  // From 0 on, flipPage is number / 2 + 1, and a front lies on the page after it: 3 gives flipPage
  // 2 and page 3. The number -1, before the first, gives 0 for both.
  const struct {
    int number, page;
    bool front;
    int flipPage;
  } cases[] = {{0, 1, false, 1}, {1, 2, true, 1}, {2, 2, false, 2},
               {3, 3, true, 2},  {5, 4, true, 3}, {-1, 0, true, 0}};
  for (const auto& expected : cases) {
    const PaperInfo place(expected.number);
    EXPECT_EQ(std::tuple(place.page, place.front, place.flipPage),
              std::tuple(expected.page, expected.front, expected.flipPage))
        << expected.number;
  }
}

TEST(RankJournalHistory, ReadsPlacesFromTheLastToTheFirst)
{
  auto* const history = RankJournalHistoryProxy::Instance();
  history->ClearHistory();
  RankJournerGetHistoryAck reply;
  const auto add = [&](int issue) {
    const auto list = std::make_shared<Vo::JournalHistoryList>();
    list->userId = 4;
    list->journalPeriods = issue;
    // The number before the underscore is the ranking. "x_1" has none and is dropped, which leaves
    // two records for an issue.
    list->historyInfoLKey = {{"0", "101_0"}, {"1", "102_7"}, {"2", "x_1"}};
    list->selfRanking["101"] = {{"3", {{"0", 4}}}, {"2", {{"1", 8}}}, {"1", {{"0", 9}}}};
    reply.historyRankList[issue] = list;
  };
  // Added out of order, since the history must sort the issues itself, the newest first.
  for (const int issue : {3, 5, 4}) add(issue);
  history->UpdateHistoryData(reply);
  std::vector<int> issues;
  for (const auto& record : history->listHistory()) issues.push_back(record->journalId);
  EXPECT_EQ(issues, std::vector({5, 5, 4, 4, 3, 3}));
  for (const auto& record : history->listHistory())
    EXPECT_EQ(record->myRank(), record->rankId == 101 ? 2 : -1);

  // After new data about the same issue its places are fetched again.
  history->listHistory().front()->InitListUserInfo({});
  history->UpdateHistoryData(reply);
  // The same issues replace their records, so there are still six.
  EXPECT_EQ(history->listHistory().size(), 6u);
  EXPECT_FALSE(history->listHistory().front()->listUserInfo);
}

}  // namespace
