// The daily missions of a guild: taken, given up, finished and bought anew.

#include "config/ConfigManager.h"
#include "guild/members/COCHelper.h"
#include "guild/tasks/CocMissionProxy.h"
#include "items/town/UserDataManager.h"
#include "missions/MissionProxy.h"
#include "net/AppData.h"
#include "platform/scene/Scene.h"
#include "session/DataManager.h"
#include "tests/play/game/Books.h"
#include "tests/play/game/Play.h"
#include "tests/server/Caller.h"

namespace {

using namespace Ids;
using State = MissionInfo::MissionState;
// Plays the guild's daily missions through the guild window and checks progress, rewards and the
// tracker on the main screen. Begin has to run first, as it puts Robin in a guild and waits for
// her missions. Then Open brings up the tab, Choose picks a row, and the buttons of the chosen
// mission take, give up or finish it. Reach sets progress on the server, and reopening the tab
// makes the game fetch it.
constexpr int hall = 28950001, birchwater = 1003, cutting = 90860005, visiting = 90860007;
const std::string tab = "UI Root/COCUI/Frame/Tasks/", chosen = tab + "Task/",
                  rows = tab + "List/View/Grid/item", tracker = "UI Root/GameMainUI/TopLeftAnchor/GuildTask";

// How much is done of the mission that the player works on. The other missions aren't in the town's data.
REGISTER Books::Page<CocMissionProxy>("guild mission", [] {
  Vo::IntMapMap progress;
  // The records are keyed by their own id, while the settings are found by the mission's id.
  // Records without a settings row or of another type are left out.
  for (const auto& [id, record] : MissionProxy::Instance()->all()) {
    const auto* row = ConfigManager::Find(&Vd_taskConfig::taskId, record->missionId);
    if (row && MissionInfo::GetMissionType(row->taskType) == MissionInfo::MissionType::CocMission)
      progress[std::to_string(id)] = record->conditionsProgress;
  }
  return progress;
});

class GuildMissionsStory : public Play {
 protected:
  // Logs Robin in as a member of a guild. Her missions depend on `chance`: with 2 she can cut flowers for
  // Early Birds.
  void Begin(int gems, int guild = 0, int chance = 2)
  {
    {
      // This caller lives only in the inner block, so it is gone before the game logs in as the
      // same Robin. The parameter hides the item's name, hence the full Ids::gems.
      Caller robin(server, "Robin", {.level = 9, .items = {{Ids::gems, gems}}});
      // A guild of 0 means Early Birds, looked up by name.
      robin.Do("coc.request", {guild ? guild : robin.FindGuild("Early Birds")});
    }
    // Comes before the login, so that the missions awaited below are drawn from this seed.
    server.Seed(chance);
    ASSERT_TRUE(game.LogIn("Robin"));
    ASSERT_TRUE(game.Until([] { return !Missions().empty(); }));
  }
  static const std::vector<CocMissionInfoPtr>& Missions()
  {
    return CocMissionProxy::Instance()->MissionCocList();
  }
  static int Medals() { return UserDataManager::Instance()->cocMoney; }
  static int GuildExperience() { return COCHelper::Instance()->myCOCInfo()->cocExp(); }
  // A missing object counts as unseen, so this also works for windows that were never opened.
  static bool IsSeen(const std::string& path)
  {
    const auto object = Scene::Find(path);
    return object && object->activeInScene();
  }
  // Waits until the chosen mission shows this progress.
  Player::Result Shows(const std::string& progress)
  {
    // Reads the text anew on each try. If the time runs out, the failure tells what was there
    // instead.
    if (game.Until([&] { return Game::Read(chosen + "Bar/Text") == progress; }))
      return testing::AssertionSuccess();
    return testing::AssertionFailure() << "it shows " << Game::Read(chosen + "Bar/Text");
  }
  // Opens the tab, which also asks the server for news.
  Player::Result Open()
  {
    // The window may be open already, so the method can be called again after each Reach.
    if (!IsSeen("UI Root/COCUI")) {
      if (const auto result = game.Tap(hall); !result) return result;
      if (const auto result = game.Sees("COCUI"); !result) return result;
    }
    // Goes to the other tab and back, so that the second tab opens anew and asks for news even if
    // it was in front.
    if (const auto result = game.Tap("UI Root/COCUI/Frame/Tab1"); !result) return result;
    const auto result = game.Tap("UI Root/COCUI/Frame/Tab2");
    game.Rest(1);
    return result;
  }
  Player::Result Choose(std::int64_t mission)
  {
    for (size_t i = 0; i < Missions().size(); i++) {
      // The rows follow the order of the list but count from 1: the mission at index 0 is in
      // item1.
      if (Missions()[i]->MissionId == mission) return game.Tap(rows + std::to_string(i + 1));
    }
    return testing::AssertionFailure() << mission << " isn't offered";
  }
  // Sets how much of the mission the server has counted.
  void Reach(std::int64_t mission, int count)
  {
    const std::string id = std::to_string(mission);
    // The key is the mission's id with a 1 added as text: 59 for mission 90860005 is stored under
    // 908600051.
    const Json progress = Json::Object({{id + "1", count}});
    const Json record = Json::Object({{"conditionsProgress", progress}});
    server.Change("Robin", Json::Object({{"missionList", Json::Object({{id, record}})}}));
  }
  // Takes and finishes missions until none are left today.
  void FinishAll()
  {
    // Needs the tab to be open. Each round ends with a rest, so that the answer can lower the
    // count before it is tested again.
    while (CocMissionProxy::Instance()->CanFinishCount > 0) {
      // The projection reads the state through each pointer in the list and stops at the first
      // mission that can still be taken.
      const auto next = std::ranges::find(Missions(), State::CouldRequest, &MissionInfo::State);
      ASSERT_NE(next, Missions().end());
      // Copied now, because the answers below may renew the list and leave the iterator invalid.
      const std::int64_t mission = (*next)->MissionId;
      ASSERT_TRUE(Choose(mission));
      ASSERT_TRUE(game.Tap(chosen + "Offered/Take"));
      game.Rest(1);
      // Far above the goals seen in these tests, 60 and 3, so it does for whichever mission comes
      // next.
      Reach(mission, 999);
      // Reach changed only the server's data. The button to finish appears once the game has
      // fetched it.
      ASSERT_TRUE(Open());
      ASSERT_TRUE(game.Tap(chosen + "Reached/Finish"));
      game.Rest(1);
    }
  }
};

TEST_F(GuildMissionsStory, TakesOneGivesItUpAndFinishesIt)
{
  Begin(20);
  EXPECT_FALSE(IsSeen(tracker + "/Root"));
  ASSERT_TRUE(Open());
  ASSERT_TRUE(Choose(cutting));
  EXPECT_TRUE(game.TakePicture("guild-tasks"));
  server.Delay(2, {.call = "story.takeCocMission", .times = 1});
  ASSERT_TRUE(game.Tap(chosen + "Offered/Take"));
  // Longer than the delay of 2, so the answer is in before the picture.
  game.Rest(3);
  EXPECT_TRUE(game.TakePicture("guild-task-taken"));
  EXPECT_TRUE(Shows("0/60"));
  EXPECT_NE(game.AskWhy(chosen + "Taken/Wait"), "");
  const std::string notice = "UI Root/CocMissionTipUI";
  EXPECT_TRUE(IsSeen(notice));
  EXPECT_TRUE(game.Until([&] { return !IsSeen(notice); }));

  // She nearly does it, gives it up, and has to begin again.
  Reach(cutting, 59);
  ASSERT_TRUE(Open());
  EXPECT_TRUE(Shows("59/60"));
  EXPECT_FALSE(IsSeen(notice));  // the mission isn't new any more
  server.Double({.call = "story.giveUpCocMission"});
  ASSERT_TRUE(game.Tap(chosen + "Taken/GiveUp"));
  EXPECT_TRUE(game.TakePicture("guild-task-question"));
  ASSERT_TRUE(game.Answer("Give up this task?"));
  // The next take has to wait until the game has dealt with the answer to giving up.
  EXPECT_TRUE(game.Until([] { return !CocMissionProxy::Instance()->IsProcessing(); }));
  // The first call gets lost, and the game has to recover within the rest of 8. The count must
  // then be 0, not the 59 from before.
  server.Lose({.call = "story.takeCocMission", .times = 1});
  ASSERT_TRUE(game.Tap(chosen + "Offered/Take"));
  game.Rest(8);
  EXPECT_TRUE(Shows("0/60"));

  // One short of the goal again, so that the single cut of tulips below makes 59 + 1 = 60.
  Reach(cutting, 59);
  // The window has to go before she can reach the flowers and the tracker.
  ASSERT_TRUE(game.Tap("UI Root/COCUI/Frame/Close"));
  game.Rest(5);
  EXPECT_TRUE(game.TakePicture("guild-task-tracked"));
  ASSERT_TRUE(game.Tap(Grid(49, 55)));  // the ripe tulips
  ASSERT_TRUE(game.Sees("PlantUI"));
  game.Rest(1);
  ASSERT_TRUE(game.Swipe({"UI Root/PlantUI/Scissors/Scissor", Grid(49, 55)}));
  EXPECT_TRUE(game.Until([] { return IsSeen("UI Root/CocMissionTipUI/Reached"); }));
  game.Rest(0.5);
  EXPECT_EQ(Game::Read(tracker + "/Root/Count"), "60/60");
  EXPECT_TRUE(game.TakePicture("guild-task-reached"));

  ASSERT_TRUE(game.Tap(tracker));
  ASSERT_TRUE(game.Sees("COCUI"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("guild-task-to-finish"));
  // Noted before finishing, because the rewards are checked as differences.
  const int medals = Medals(), experience = GuildExperience();
  server.Lose({.call = "story.finishCocMission", .times = 1});
  // Together with the lost call, this checks that finishing pays once: 6 medals, 20 experience and
  // one of the day's 4 missions.
  server.Double({.call = "story.finishCocMission"});
  ASSERT_TRUE(game.Tap(chosen + "Reached/Finish"));
  game.Rest(8);
  EXPECT_EQ(Medals(), medals + 6);
  EXPECT_EQ(GuildExperience(), experience + 20);
  EXPECT_EQ(Game::Read(tab + "Left/Text"), "3/4");
  EXPECT_TRUE(game.TakePicture("guild-task-done"));
}

TEST_F(GuildMissionsStory, BuysNewOnes)
{
  Begin(5);
  ASSERT_TRUE(Open());
  FinishAll();
  EXPECT_TRUE(game.TakePicture("guild-tasks-all-done"));
  // No limit on the number of calls here, so the delay lasts until Behave. The second payment
  // falls while the first is under way.
  server.Delay(2, {.call = "story.manualRefCocMission"});
  for (int i = 0; i < 2; i++) ASSERT_TRUE(game.Pay(tab + "More/Buy"));
  game.Rest(5);
  // The 5 gems pay for one new set, which brings the count back to 4.
  EXPECT_EQ(Gems(), 0);
  EXPECT_EQ(Game::Read(tab + "Left/Text"), "4/4");
  server.Behave();
  FinishAll();
  // After the second set, no more can be bought that day.
  EXPECT_TRUE(IsSeen(tab + "Over"));
  EXPECT_TRUE(game.TakePicture("guild-tasks-over"));
  // A full day of 24 * 3600 seconds, after which the 4 missions are back.
  game.Pass(86400);
  EXPECT_TRUE(game.Until([] { return CocMissionProxy::Instance()->CanFinishCount == 4; }));
}

// Robin works for her guild until she is removed from it. In other towns she doesn't see her mission.
TEST_F(GuildMissionsStory, EndWithTheMembership)
{
  // Lives for the whole test, since Ben has to remove Robin at the end.
  Caller ben(server, "Ben", {.level = 9, .items = {{coins, 2000}}});
  // Ben's guild must exist before Robin can join it. With chance 5 she is offered the visiting
  // mission.
  Begin(0, ben.CreateGuild("Moss"), 5);
  const auto isTracked = [] { return IsSeen(tracker + "/Root"); };
  ASSERT_TRUE(Open());
  ASSERT_TRUE(Choose(visiting));
  ASSERT_TRUE(game.Tap(chosen + "Offered/Take"));
  game.Rest(1);
  ASSERT_TRUE(game.Tap("UI Root/COCUI/Frame/Close"));
  EXPECT_TRUE(game.Until(isTracked));
  // This visit is also what the mission counts, the first of 3.
  DataManager::Instance()->EnterVisit(birchwater, 0);
  EXPECT_TRUE(game.Until([] { return Session::Mode() == GameMode::Other; }));
  game.Rest(5);
  EXPECT_FALSE(isTracked());
  DataManager::Instance()->ExitVisit();
  // Tests both in one condition, as the tracker may come back before its count is up to date.
  EXPECT_TRUE(game.Until([&] { return isTracked() && Game::Read(tracker + "/Root/Count") == "1/3"; }));
  ben.Do("coc.remove", {AppData::USER_ID});
  // Robin does nothing here: the game has to learn of the removal by itself and drop the mission.
  EXPECT_TRUE(game.Until([&] { return !isTracked(); }));
  EXPECT_EQ(COCHelper::Instance()->myCOCId(), -1);
}

}  // namespace
