/*
 * Checks two rules of StoryProxy: which state a story is in, and how tickets come back with time.
 * Both tests set the server's second and fill the tables before they enter the town. The first
 * takes its states from the town's records, while the second hands ticket records straight to the
 * proxy and moves the clock between calls.
 */
#include <gtest/gtest.h>

#include <limits>

#include "config/data/missions.h"
#include "config/data/player.h"
#include "core/time/ServerTime.h"
#include "missions/StoryProxy.h"
#include "net/records/orders.h"
#include "tests/TestTown.h"

namespace {

constexpr int now = 1000;

TEST(TravelTest, KnowsWhereOneMayTravel)
{
  TestTown town;
  ServerTime::Instance()->SetServerSecond(now);
  const auto story = [](int id, int previous, int level) {
    Vd_storyConfig row;
    row.storyId = id;
    row.preStory = previous;
    row.unlockLv = level;
    return row;
  };
  // With the player at level 3, story 1 is just open and story 2, which needs 4, is not. Story 3
  // waits for story 1, while story 4 follows story 5, which is done.
  town.tables.Add<Vd_storyConfig>({story(1, -1, 3), story(2, -1, 4), story(3, 1, 1), story(4, 5, 1),
                                   story(5, -1, 1), story(6, -1, 1), story(7, -1, 1)});
  const auto open = [&](int id, int times, int end, Vo::IntMap missions) {
    town.ack.storyList[id] =
        std::make_shared<Vo::Story>(Vo::Story{1, id, std::move(missions), times, {}, 0, end, 0});
  };
  // Story 5 was finished once, so it is Done although its end is now. Stories 6 and 7 differ only
  // in their end, one second ahead or one second past.
  open(5, 1, now, {});
  open(6, 0, now + 1, {{"0", 9}});
  open(7, 0, now - 1, {{"0", 9}});
  town.ack.profile->level = 3;
  town.Enter();
  using S = StoryProxy::StoryState;
  const std::map<int, S> expected = {{1, S::CanStart}, {2, S::Locked},  {3, S::Locked}, {4, S::CanStart},
                                     {5, S::Done},     {6, S::Running}, {7, S::Expired}};
  for (const auto& [id, state] : expected) EXPECT_EQ(StoryProxy::Instance()->GetStoryState(id), state) << id;
}

TEST(TravelTest, GetsTicketsBackWithTime)
{
  TestTown town;
  ServerTime::Instance()->SetServerSecond(2000);
  const auto setting = [](const char* key, const char* value) { return Module_profileConfig{key, value}; };
  town.tables.Add<Module_profileConfig>({setting("ticketLimit", "5"), setting("ticketChargeInterval", "300"),
                                         setting("ticketChargeAmount", "2")});
  town.Enter();
  auto* const holder = StoryProxy::Instance();
  holder->TakeTicketInfo({1, 0, "\"1\"", 1000});
  EXPECT_EQ(holder->AirTicketCount(), 4);
  // From 1000 to 2000 three whole intervals of 300 s pass, and the count goes from 1 to 4. The
  // time moves on by 900 and not to 2000, so the 100 s left over count towards the next ticket.
  EXPECT_EQ(holder->lastRecoverTime, 1900);
  holder->RecoverTickets();  // two tickets at a time, or none if they don't fit
  EXPECT_EQ(holder->AirTicketCount(), 4);
  // Impossible times and numbers.
  holder->TakeTicketInfo({1, 0, "\"2147483647\"", std::numeric_limits<int>::min()});
  // However many tickets the record claims, the limit of 5 holds.
  EXPECT_EQ(holder->AirTicketCount(), 5);
  holder->TakeTicketInfo({1, 0, "\"1\"", std::numeric_limits<int>::max()});
  EXPECT_EQ(holder->AirTicketCount(), 1);
  // A time in the future is taken as now. Otherwise no ticket would come back for years.
  EXPECT_EQ(holder->lastRecoverTime, 2000);
  // The computer has slept for two intervals and a half.
  ServerTime::Instance()->SetServerSecond(2750);
  holder->RecoverTickets();
  // 750 s hold two whole intervals of two tickets, so 1 + 4 = 5, and the odd 150 s remain counted
  // from 2600.
  EXPECT_EQ(holder->AirTicketCount(), 5);
  EXPECT_EQ(holder->lastRecoverTime, 2600);
}

}  // namespace
