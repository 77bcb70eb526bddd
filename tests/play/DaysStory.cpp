// June plays from her first day until level 20, and Ben lives on the same server. They visit each other,
// trade on the market, share a guild, stand in the rankings and meet at the fair. At the end of each day the
// data of both is compared with the server's. The short form plays single days; all 45 days take a quarter of
// an hour:
//   ./check DaysStory.ReachLevel20
// With DAYS=FOLDER each evening is saved there, and the next run goes on after the last one.

#include <gtest/gtest.h>

#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <iostream>
#include <optional>

#include "config/ConfigManager.h"
#include "config/data/ground.h"
#include "config/data/items.h"
#include "items/UserDataManager.h"
#include "net/AppData.h"
#include "tests/TestFolder.h"
#include "tests/play/Errands.h"
#include "tests/play/Ids.h"
#include "tests/play/Play.h"
#include "tests/play/Shelves.h"
#include "tests/server/Caller.h"

namespace {

using namespace Ids;
namespace fs = std::filesystem;
constexpr double minute = 60, hour = 60 * minute, day = 24 * hour;
constexpr double firstMorning = 1'735'689'600 + 8 * hour;  // there is a newspaper from this day on
constexpr int lastDay = 45;

bool IsAskedFor()
{
  return testing::GTEST_FLAG(filter).find("Days") != std::string::npos;
}

// A town as most players have it at this level.
Start TownAt(int level)
{
  Start start{.level = level, .items = {{coins, 300 * level}, {gems, 40}, {axe, 2}}};
  for (const auto* flower : ConfigManager::FindAll<Vd_plant_cropConfig>()) {
    const auto* thing = ConfigManager::Find(&Module_item_defConfig::itemDefId, flower->seedId);
    if (thing && thing->unlockLv <= level && thing->collectionRequests.empty())
      start.items[flower->seedId] = 12;
  }
  const std::map<int, int> levels{{25010001, 3},  {25020001, 5},  {25030001, 7},  {25070001, 8},
                                  {25040001, 10}, {25060001, 11}, {25090001, 13}, {27050001, 14}};
  for (const auto& [house, first] : levels) {
    if (level > first) start.things.push_back({house});
  }
  const std::vector<std::pair<int, int>> land{{13, 4}, {14, 5}, {15, 6}, {16, 7}, {17, 8}, {18, 9}, {20, 11}};
  for (const auto& [block, first] : land) {
    if (level > first) start.blocks.push_back(block);
  }
  for (int i = 0; i < level / 2; i++) start.things.push_back({bed});
  for (int i = 0; i < level / 3; i++) start.things.push_back({22020004});
  return start;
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
        fs::copy(saved_ / std::to_string(today_ - 1), folder / "towns", fs::copy_options::recursive);
    }
    server.emplace(folder / "towns");
    if (today_ == 1) server->Pass(firstMorning - server->time());
    game.emplace(*server, folder / "device");
  }

  // `begin` is called every few minutes.
  void PlayDays(const std::function<void()>& begin = [] {})
  {
    if (today_ == 1) {
      const char* level = std::getenv("LEVEL");
      server->Begin("June", level ? TownAt(atoi(level)) : Start());
      server->Begin("Ben", {.level = 5, .items = {{coins, 3000}, {tulip, 40}, {daisy, 40}}});
    }
    const int ben = Caller(*server, "Ben").userId, june = Caller(*server, "June").userId;
    Florist florist(*game), friendly(*game, "Ben");
    Errands errands(*game, florist, ben), errandsOfBen(*game, friendly, june);
    for (; today_ <= lastDay && !HasFailure(); today_++) {
      SCOPED_TRACE("day " + std::to_string(today_));
      const double morning = server->time();
      const std::clock_t since = std::clock();
      Spend("June", florist, errands, today_ == 1 ? hour : 50 * minute, begin);
      if (HasFailure()) return;
      std::cout << "day " << today_ << ": " << evening_ << std::endl;
      LiftBen();
      Spend("Ben", friendly, errandsOfBen, 6 * minute, begin);
      if (HasFailure()) return;
      std::cout << "  Ben: " << evening_ << ", " << (std::clock() - since) / CLOCKS_PER_SEC << " s"
                << std::endl;
      server->Pass(morning + day - server->time());
      if (!saved_.empty()) server->Keep(saved_ / std::to_string(today_));
    }
    std::cout << florist.Report() << friendly.Report();
  }

  const TestFolder folder;
  std::optional<Server> server;
  std::optional<Game> game;

 private:
  void Spend(const std::string& name, Florist& player, Errands& errands, double seconds,
             const std::function<void()>& begin)
  {
    SCOPED_TRACE(name);
    ASSERT_TRUE(game->LogIn(name));
    game->Rest(2);
    constexpr double slice = 5 * minute;
    for (double played = 0; played < seconds && !HasFailure(); played += slice) {
      begin();
      player.Play(std::min(slice, seconds - played));
      // On the first day most errands are possible only at the end.
      if (played < 0.8 * seconds && played + slice >= 0.8 * seconds) errands.Run();
    }
    player.GoToBed();
    server->Restart();  // ends all connection errors before comparing the data
    const auto* user = UserDataManager::Instance();
    level_ = user->user->level;
    experience_ = user->UserExp();
    evening_ = "level " + std::to_string(level_) + ", " + std::to_string(experience_) + " experience, " +
               std::to_string(Sight::Coins()) + " coins, " + std::to_string(Sight::Gems()) + " gems";
    ASSERT_TRUE(game->Leave());
  }
  // Ben plays only a few minutes a day, so he gets June's level.
  void LiftBen()
  {
    constexpr int firstLevel = 5;
    if (level_ <= firstLevel) return;
    server->Change("Ben",
                   Json::Object({{"profile", Json::Object({{"level", level_}, {"exp", experience_}})}}));
  }

  int today_ = 1, level_ = 1, experience_ = 0;
  std::string evening_;
  fs::path saved_;
};

TEST_F(DaysStory, ReachLevel20)
{
  if (!IsAskedFor()) GTEST_SKIP();
  PlayDays();
}

}  // namespace
