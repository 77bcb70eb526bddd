// Robin and Ben play from the first day until level 20. They visit each other, trade on the market, share a
// guild, stand in the rankings and meet at the fair. Usually only single days are played. The whole story
// takes about half an hour: ./check DaysStory.ReachesLevel20
// With DAYS=FOLDER each evening is saved there with a report, and the next run continues after the last one.
// With LEVEL=14 Robin begins with a town of that level, and the play ends after DAYS_LONG=9 days.

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <optional>

#include "config/ConfigManager.h"
#include "config/data/ground.h"
#include "config/data/items.h"
#include "config/data/player.h"
#include "tests/TestFolder.h"
#include "tests/play/game/Ids.h"
#include "tests/play/game/Play.h"
#include "tests/play/players/TwoPlayers.h"
#include "tests/server/Caller.h"

namespace {

using namespace Ids;
namespace fs = std::filesystem;
constexpr double minute = 60, hour = 60 * minute, day = 24 * hour;
constexpr double firstMorning = 1'735'689'600 + 8 * hour;  // there is a newspaper from this day on

// A town as players have it at this level.
Start TownAt(int level)
{
  Start start{.level = level, .items = {{coins, 300 * level}, {gems, 40}, {axe, 2}}};
  for (const auto* flower : ConfigManager::FindAll<Vd_plant_cropConfig>()) {
    const auto* thing = ConfigManager::Find(&Module_item_defConfig::itemDefId, flower->seedId);
    if (thing && thing->unlockLv <= level && !thing->isCollection) start.items[flower->seedId] = 12;
  }
  const std::map<int, int> workshops{{25010001, 3},  {25020001, 5},  {25030001, 7},  {25070001, 8},
                                     {25040001, 10}, {25060001, 11}, {25090001, 13}, {27050001, 14}};
  for (const auto& [house, first] : workshops) {
    if (level > first) start.things.push_back({house});
  }
  const std::map<int, int> land{{13, 4}, {14, 5},  {15, 6},  {2, 6},   {16, 7},  {17, 8}, {18, 9},
                                {3, 10}, {19, 11}, {20, 11}, {21, 12}, {22, 14}, {4, 15}};
  for (const auto& [block, first] : land) {
    if (level > first) start.blocks.push_back(block);
  }
  for (int i = 0; i < level / 2; i++) start.things.push_back({bed});
  return start;
}

int Setting(const char* name, int otherwise)
{
  const char* value = std::getenv(name);
  return value ? std::stoi(value) : otherwise;
}

class DaysStory : public testing::Test {
 protected:
  DaysStory()
  {
    Play::End();
    if (const char* saved = std::getenv("DAYS")) {
      saved_ = saved;
      while (fs::exists(saved_ / std::to_string(today_))) today_++;
      if (today_ > 1)
        fs::copy(saved_ / std::to_string(today_ - 1), folder_ / "towns", fs::copy_options::recursive);
    }
    server.emplace(folder_ / "towns");
    if (today_ == 1) server->Pass(firstMorning - server->time());
    game.emplace(*server, folder_ / "device");
  }

  // `TownAt` needs the tables, which the game loads when it first logs in.
  void LoadTables()
  {
    ASSERT_TRUE(game->LogIn("Ben"));
    ASSERT_TRUE(game->Leave());
  }
  // Days at some levels, a few minutes each.
  void PlaySingleDays(const std::function<void()>& begin)
  {
    constexpr int withGuild = 11;
    LoadTables();
    for (const int level : {6, withGuild, 19}) {
      SCOPED_TRACE("level " + std::to_string(level));
      server->Begin("Robin", TownAt(level));
      server->Begin("Ben", TownAt(level));
      Caller ben(*server, "Ben"), robin(*server, "Robin");
      ben.Do("friend.follow", {robin.userId, 0});
      robin.Do("friend.follow", {ben.userId, 0});
      if (level == withGuild) robin.Do("coc.request", {ben.CreateGuild("Moss")});
      TwoPlayers(*server, *game, begin).Live(4 * minute, 2 * minute);
      if (HasFailure()) return;
    }
  }
  // Robin plays for so many seconds on the first day and on each later one.
  void PlayAll(const std::function<void()>& begin, double firstDay = hour, double laterDays = 50 * minute,
               int lastDay = 45)
  {
    constexpr int lastLevel = 20;
    lastDay = Setting("DAYS_LONG", lastDay);
    if (testing::GTEST_FLAG(filter).find("Days") == std::string::npos) GTEST_SKIP() << "it takes too long";
    const int firstLevel = Setting("LEVEL", 1);
    if (today_ == 1) {
      if (firstLevel > 1) {
        BeginGrown(firstLevel);
      } else {
        server->Begin("Robin", {});
      }
      server->Begin("Ben", {.level = 5, .items = {{coins, 3000}, {tulip, 40}, {daisy, 40}}});
    }
    TwoPlayers two(*server, *game, begin);
    for (; today_ <= lastDay && two.level < lastLevel; today_++) {
      SCOPED_TRACE("day " + std::to_string(today_));
      const double morning = server->time();
      const double robin = today_ == 1 ? firstDay : laterDays;
      two.Live(robin, robin / 8);
      if (HasFailure()) break;
      std::cout << "day " << today_ << ": level " << two.level << ", " << two.experience << " experience"
                << std::endl;
      server->Pass(morning + day - server->time());
      if (saved_.empty()) continue;
      server->Keep(saved_ / std::to_string(today_));
      std::ofstream(saved_ / "report") << two.Report();
    }
    std::cout << two.Report();
    if (std::getenv("DAYS_LONG")) return;
    EXPECT_EQ(two.level, lastLevel);
  }
  // Robin's town with the experience and the depots of this level.
  void BeginGrown(int level)
  {
    LoadTables();
    Start start = TownAt(level);
    const auto* step = ConfigManager::Find(&Module_profile_levelConfig::level, level);
    start.records["profile"]["exp"] = step ? step->exp : 0;
    server->Begin("Robin", start);
    const Json town = Caller(*server, "Robin").Town();
    Json depots;
    for (const auto& [key, building] : town["buildingList"].members()) {
      const int smallest = static_cast<int>(building["buildingDefId"].whole());
      if (smallest / 1'000'000 != 24) continue;
      int largest = smallest;
      for (const auto* row : ConfigManager::FindAll<Module_item_defConfig>()) {
        if (row->itemDefId / 10'000 == smallest / 10'000 && row->unlockLv <= level)
          largest = std::max(largest, row->itemDefId);
      }
      depots["buildingList"][key]["buildingDefId"] = largest;
    }
    server->Change("Robin", depots);
  }
  // One call in twenty is lost, late or doubled.
  void Disturb()
  {
    server->Behave();
    server->Lose({.share = 0.05 / 3});
    server->Delay(3, {.share = 0.05 / 3});
    server->Double({.share = 0.05 / 3});
  }

  std::optional<Server> server;
  std::optional<Game> game;

 private:
  const TestFolder folder_;
  int today_ = 1;
  fs::path saved_;
};

TEST_F(DaysStory, HasGoodDaysAtEachStage)
{
  PlaySingleDays([] {});
}

TEST_F(DaysStory, HasTheSameDaysOnABadLine)
{
  PlaySingleDays([this] { Disturb(); });
}

TEST_F(DaysStory, ReachesLevel20)
{
  PlayAll([] {});
}

// It takes four times as many days.
TEST_F(DaysStory, ReachesLevel20InTenMinutesADay)
{
  constexpr int lastDay = 150;
  PlayAll([] {}, 20 * minute, 10 * minute, lastDay);
}

TEST_F(DaysStory, ReachesLevel20OnABadLine)
{
  PlayAll([this] { Disturb(); });
}

}  // namespace
