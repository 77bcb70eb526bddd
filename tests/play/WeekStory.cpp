// A week in Bloomfield, as somebody plays it who has an hour at first and fifty minutes a day from then on.
// At each day's end the books of game and server are compared. It takes some minutes, so it is only played as
// a whole when it is asked for by name: ./check Week

#include <gtest/gtest.h>

#include <iostream>
#include <random>

#include "tests/play/Florist.h"
#include "tests/play/Play.h"

namespace {

constexpr double minute = 60, hour = 60 * minute, day = 24 * hour;

bool IsAskedFor()
{
  return testing::GTEST_FLAG(filter).find("Week") != std::string::npos;
}

class WeekStory : public Play {
 protected:
  // After each few minutes `pause` may do something.
  void PlayWeek(const std::function<void()>& pause = [] {})
  {
    const bool isWhole = IsAskedFor();
    server.Begin("June", {});
    for (int today = 1; today <= (isWhole ? 7 : 2) && !HasFailure(); today++) {
      SCOPED_TRACE("day " + std::to_string(today));
      const double begin = server.time();
      ASSERT_TRUE(game.LogIn("June"));
      game.Rest(2);
      const double session = isWhole ? (today == 1 ? hour : 50 * minute) : 5 * minute;
      for (double played = 0; played < session && !HasFailure(); played += 5 * minute) {
        june.Play(5 * minute);
        pause();
      }
      june.GoToBed();
      game.TakePicture("week " + std::to_string(today));
      ASSERT_TRUE(game.Leave());
      server.Pass(begin + day - server.time());
    }
    if (isWhole) std::cout << june.Report();
  }
  // Seconds of play until a level, within a third of what is planned.
  void ExpectLevel(int level, double planned)
  {
    ASSERT_TRUE(june.levels.contains(level)) << level;
    EXPECT_LT(june.levels[level], planned * 4 / 3) << level;
  }
  Florist june{game};
};

TEST_F(WeekStory, RisesAsPlanned)
{
  PlayWeek();
  ExpectLevel(2, 2 * minute);
  if (!IsAskedFor()) return;
  ExpectLevel(6, 46 * minute);
  // From level 9 on he falls behind: he doesn't load trains yet, nor travel.
  ExpectLevel(8, hour + 25 * minute);
}

// With calls that are lost, late or doubled, and a server that falls over now and then.
TEST_F(WeekStory, IsTheSameOnABadLine)
{
  std::mt19937 chance(7);
  const auto begin = [&] {
    if (chance() % 3 == 0) server.Restart();
    server.Lose({.share = 0.05});
    server.Delay(3, {.share = 0.05});
    server.Double({.share = 0.05});
  };
  begin();
  PlayWeek(begin);
  EXPECT_GE(june.Level(), 2);
}

}  // namespace
