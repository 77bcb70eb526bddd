// Plays a week in Bloomfield: an hour on the first day and fifty minutes on each later day. At the end of
// each day the data of game and server is compared. It takes some minutes, so the whole week is played only
// when the test is named: ./check Week. The town at the end can be saved:
//   WEEK_TOWN=FOLDER ./check WeekStory.RisesAsPlanned
// `Server(FOLDER)` continues with that town, and so does the practice server with "--data FOLDER --clock
// FOLDER/clock".

#include <gtest/gtest.h>

#include <cstdlib>
#include <iostream>

#include "items/town/UserDataManager.h"
#include "tests/play/game/Play.h"
#include "tests/play/players/Florist.h"

namespace {

constexpr double minute = 60, hour = 60 * minute, day = 24 * hour;
constexpr double firstMorning = 1'735'689'600 + 8 * hour;  // there is a newspaper from this day on

bool IsAskedFor()
{
  return testing::GTEST_FLAG(filter).find("Week") != std::string::npos;
}

class WeekStory : public Play {
 protected:
  // `begin` is called every few minutes.
  void PlayWeek(const std::function<void()>& begin = [] {})
  {
    const bool isWhole = IsAskedFor();
    if (isWhole) server.Pass(firstMorning - server.time());
    server.Begin("Robin", {});
    for (int today = 1; today <= (isWhole ? 7 : 2) && !HasFailure(); today++) {
      SCOPED_TRACE("day " + std::to_string(today));
      const double morning = server.time();
      ASSERT_TRUE(game.LogIn("Robin"));
      game.Rest(2);
      const double session = isWhole ? (today == 1 ? hour : 50 * minute) : 4 * minute;
      constexpr double slice = 4 * minute;
      for (double played = 0; played < session && !HasFailure(); played += slice) {
        begin();
        robin.Play(std::min(slice, session - played));
      }
      robin.GoToBed();
      server.Restart();  // ends all connection errors before comparing the data
      robin.ReturnIfCutOff();
      game.TakePicture("week " + std::to_string(today));
      game.exceptions = Florist::MayDiffer();
      ASSERT_TRUE(game.Leave());
      server.Pass(morning + day - server.time());
    }
    if (!isWhole) return;
    std::cout << robin.Report();
    if (const char* folder = std::getenv("WEEK_TOWN"); folder && !HasFailure()) server.Keep(folder);
  }
  // Checks the seconds of play until a level. They may be a third more than planned.
  void ExpectLevel(int level, double planned)
  {
    constexpr double moment = 30;  // an allowance, as the first levels take only a little longer
    ASSERT_TRUE(robin.levels.contains(level)) << level;
    EXPECT_LT(robin.levels[level], planned * 4 / 3 + moment) << level;
  }
  void ExpectWeek()
  {
    ExpectLevel(2, 2 * minute);
    if (!IsAskedFor()) return;
    ExpectLevel(6, 46 * minute);
    ExpectLevel(8, hour + 25 * minute);
    ExpectLevel(10, 3 * hour + 5 * minute);
    // The week is planned to end at level 12.
    constexpr int planned = 16500;
    EXPECT_GT(UserDataManager::Instance()->UserExp(), planned * 7 / 8);
  }
  Florist robin{game};
};

TEST_F(WeekStory, RisesAsPlanned)
{
  PlayWeek();
  ExpectWeek();
}

// One call in twenty is lost, late or doubled. Sometimes the server crashes during a call.
TEST_F(WeekStory, IsTheSameOnABadLine)
{
  const double falls = IsAskedFor() ? 0.001 : 0.01;
  PlayWeek([&] {
    server.Watch();
    server.Behave();
    server.Lose({.share = 0.05 / 3});
    server.Delay(3, {.share = 0.05 / 3});
    server.Double({.share = 0.05 / 3});
    server.Fall({.share = falls});
  });
  ExpectWeek();
}

}  // namespace
