// The player's actions count for missions, and each reward is given once.

#include <gtest/gtest.h>

#include "config/ConfigManager.h"
#include "config/data/missions.h"
#include "core/time/ServerTime.h"
#include "items/town/TownLook.h"
#include "missions/AchievementCtrller.h"
#include "missions/AchievementProxy.h"
#include "missions/AchievementTipUI.h"
#include "missions/GlobalextDropProxy.h"
#include "missions/MissionConditionManager.h"
#include "missions/MissionProxy.h"
#include "missions/StoryProxy.h"
#include "missions/StoryTipUI.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Label.h"
#include "tests/play/game/Books.h"
#include "tests/play/game/Play.h"

namespace {

using namespace Ids;
constexpr int cutting = 95010002;

// Leave out missions whose reward was taken, as their records aren't needed.
REGISTER Books::Page<MissionProxy>("missions", [] {
  // Used as a set of ids, since each value is true. A record without mission info stays in, and
  // the null check has to come before State is read.
  std::map<std::string, bool> known;
  for (const auto& [id, record] : MissionProxy::Instance()->all()) {
    const auto info = MissionProxy::Instance()->GetMissionInfo(id);
    if (!info || info->State != MissionInfo::MissionState::Done) known[std::to_string(id)] = true;
  }
  return known;
});
// This data is requested a moment later, so there is nothing to compare.
REGISTER Books::Page<MissionConditionManager>("counted missions", [] { return true; });
REGISTER Books::Page<GlobalextDropProxy>("presents", [] {
  std::map<std::string, int> counts;
  for (const auto& [id, drop] : GlobalextDropProxy::Instance()->dropList) counts[id] = drop->behaviour;
  return counts;
});
REGISTER Books::Page<AchievementProxy>("achievements", [] {
  auto* const holder = AchievementProxy::Instance();
  return std::map<std::string, int>{{"claimed", holder->CompletedNum()}, {"score", holder->Score}};
});
// Goes through the rows of the config and not through the player's travels, so a travel that was
// never begun has an entry too.
REGISTER Books::Page<StoryProxy>("travels", [] {
  std::map<std::string, int> travels;
  for (const auto* row : ConfigManager::FindAll<Vd_storyConfig>())
    travels[std::to_string(row->storyId)] =
        static_cast<int>(StoryProxy::Instance()->GetStoryState(row->storyId));
  return travels;
});

class MissionsStory : public Play {
 protected:
};

TEST_F(MissionsStory, RewardWhoCutsManyFlowers)
{
  // The key of the condition is the mission's id with "1" added: 95010002 becomes "950100021". The
  // record starts at 299, so the flowers cut below carry it over the 300 at which the reward waits
  // in the next story.
  const std::string id = std::to_string(cutting);
  const Json record = Json::Object({{"userId", 1},
                                    {"missionId", cutting},
                                    {"conditionsProgress", Json::Object({{id + "1", 299}})},
                                    {"drop", Json::Object({{"721010000001", 5}})}});
  ASSERT_TRUE(game.LogIn(
      "Robin", {.level = 5, .records = Json::Object({{"missionList", Json::Object({{id, record}})}})}));
  const int before = Gems();
  server.Reword(R"({"time":1})", {.call = "story.getMissionVo"});  // a member that the game doesn't know
  ASSERT_TRUE(game.Tap(Grid(49, 55)));                             // the ripe tulips
  ASSERT_TRUE(game.Sees("PlantUI"));
  game.Rest(1);
  ASSERT_TRUE(game.Swipe({"UI Root/PlantUI/Scissors/Scissor", Grid(49, 55)}));
  game.Rest(4);
  EXPECT_TRUE(game.TakePicture("mission complete"));
  game.Rest(3);  // the player reads it first
  ASSERT_TRUE(game.Tap("UI Root/AchievementTipUI/Ground"));
  ASSERT_TRUE(game.Sees("AchievementPanel"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("achievements"));
  // The answer is lost, and the game asks again.
  server.Lose({.call = "story.finishAchievement", .times = 1});
  ASSERT_TRUE(game.Tap("UI Root/AchievementPanel/Frame/List/View/Lines/line0/Row/Reached/Take"));
  game.Rest(8);
  // Only 5 more gems, though the claim was sent again after its answer was lost. A reward given
  // for each request would make it 10.
  EXPECT_EQ(Gems(), before + 5);
  EXPECT_TRUE(game.TakePicture("achievement claimed"));
}

// A reward waits from the first levels on, but the trophy house opens later.
TEST_F(MissionsStory, ShowTheirRewardOnlyAboveTheOpenTrophyHouse)
{
  const std::string id = std::to_string(cutting);
  const Json record = Json::Object({{"userId", 1},
                                    {"missionId", cutting},
                                    {"conditionsProgress", Json::Object({{id + "1", 300}})},
                                    {"drop", Json::Object({{"721010000001", 5}})}});
  // Level 5 is the first with an open trophy house. The record is the same both times, so only the
  // level can make the difference.
  for (const int level : {4, 5}) {
    ASSERT_TRUE(game.LogIn(
        "Robin", {.level = level, .records = Json::Object({{"missionList", Json::Object({{id, record}})}})}));
    game.Rest(1);
    const auto house = Scene::FindComponent<AchievementCtrller>();
    ASSERT_TRUE(house);
    EXPECT_EQ(house->RewardBubble->activeSelf(), level == 5) << "level " << level;
    // Asks for the note directly, without a mission being completed. At level 4 it must be held
    // back, and its object may not even exist, so the check below allows for null.
    AchievementTipUI::ShowTip(AchievementProxy::Instance()->GetAchievementInfo(cutting));
    game.Rest(2);
    const auto note = Scene::Find("UI Root/AchievementTipUI");
    EXPECT_EQ(note && note->activeSelf(), level == 5) << "its button leads to the house";
    TownLook::Keep(4);
    // The bubble follows the kept look only after a refresh. At level 5 it was visible until now,
    // so this is the round in which it really has to go away.
    AchievementProxy::Instance()->RefreshBuilding();
    EXPECT_FALSE(house->RewardBubble->activeSelf()) << "it still looks closed";
    ASSERT_TRUE(game.Leave());
  }
}

TEST_F(MissionsStory, ListTheMostProgressFirst)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 5}));
  // Some flowers are cut first, so that at least one achievement has moved. A list in which all
  // had the same progress would pass as sorted in any order.
  ASSERT_TRUE(game.Tap(tulip));
  ASSERT_TRUE(game.Swipe({"UI Root/PlantUI/Scissors/Scissor", Grid(49, 55)}));
  game.Rest(4);
  ASSERT_TRUE(game.Tap(trophies));
  ASSERT_TRUE(game.Sees("AchievementPanel"));
  const auto progress = [](const auto& info) { return info->Progress(); };
  // Sorted from high to low, with equal neighbours allowed: 0.5, 0.2, 0.2 passes and 0.2, 0.5
  // fails.
  EXPECT_TRUE(
      std::ranges::is_sorted(AchievementProxy::Instance()->AchievementInfoList(), std::greater(), progress));
}

// The notices have the same place, so each must be shown alone and once.
TEST_F(MissionsStory, TellsOfOneMissionAtATime)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 5}));
  const auto info = [](int mission) {
    const auto* row = ConfigManager::Find(&Vd_taskConfig::taskId, mission);
    return std::make_shared<MissionInfo>(row, MissionInfo::MissionState::CouldRequest, nullptr,
                                         MissionInfo::MissionState::Processing);
  };
  // The three calls come without a pause, so the later notices are requested while the first is
  // still due. The middle one belongs to the other class, so both classes must wait for each
  // other.
  AchievementTipUI::ShowTip(info(cutting));
  StoryTipUI::ShowTip(info(90010001));
  AchievementTipUI::ShowTip(info(95010001));
  std::string seen;
  // Each call also takes a sample. A title that stays is added once, because seen already ends
  // with it. Two notices at once would add "t_95010002, t_90010001, " as one piece and spoil the
  // expected text. It is over when nothing is shown after something was, so the notices must
  // follow each other without an empty sample between them.
  const auto isOver = [&] {
    std::string now;
    for (const std::string tip : {"AchievementTipUI", "StoryTipUI"}) {
      const auto object = Scene::Find("UI Root/" + tip);
      if (object && object->activeSelf()) now += object->Find("Title")->Get<Label>()->text() + ", ";
    }
    if (!now.empty() && !seen.ends_with(now)) seen += now;
    return now.empty() && !seen.empty();
  };
  // Gives up after 300 samples, which is 30 seconds of rest, so a notice that never closes can't
  // hang the story.
  for (int waits = 0; waits < 300 && !isOver(); waits++) game.Rest(0.1);
  EXPECT_EQ(seen, "t_95010002, t_90010001, t_95010001, ");
}

// Other servers may not write when a mission ends.
TEST_F(MissionsStory, TellsOnlyOfTravelsThatAreNotOver)
{
  // The round with false comes first and shows that the notice does appear in this situation. Its
  // absence in the second round is then due to the end of the travel.
  for (const bool isOver : {false, true}) {
    ASSERT_TRUE(game.LogIn("Robin", {.level = 9}));
    ASSERT_TRUE(game.Tap(office));
    ASSERT_TRUE(game.Tap("UI Root/StoryPanel/Office/Frame/List/View/Lines/line0/Card"));
    ASSERT_TRUE(game.Tap("UI Root/StoryPanel/Departure/Frame/Go"));
    ASSERT_TRUE(game.Sees("StoryDetailPanel"));
    ASSERT_TRUE(game.Tap("UI Root/StoryDetailPanel/Frame/Close"));
    // Moves the time to one second past the end of the travel. This must happen before the
    // conditions are refreshed, since that refresh is what may bring the notice.
    if (isOver) game.Pass(ServerTime::Until(StoryProxy::Instance()->GetStoryData(coast)->storyEndTime) + 1);
    const auto mission = StoryProxy::Instance()->GetMissionList(coast).front();
    mission->missionEndTime = 0;
    // Fills each condition in the game's own data, with no action by the player. The refresh below
    // makes the game look at them.
    for (auto& [condition, reached] : mission->conditionsProgress) reached = 1000;
    MissionConditionManager::Instance()->RefreshConditionData(mission->missionId);
    game.Rest(1);
    const auto tip = Scene::Find("UI Root/StoryTipUI");
    EXPECT_EQ(tip && tip->activeSelf(), !isOver);
    // The mission was changed only on the game's side, so what Leave compares may differ. The
    // exceptions are emptied again so that they don't cover the next round.
    game.exceptions = {""};
    ASSERT_TRUE(game.Leave());
    game.exceptions = {};
  }
}

// The first travel is free. Each mission can be completed for gems.
TEST_F(MissionsStory, TravelToTheCoastAndHome)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 9, .items = {{gems, 100}}}));
  // Read before the departure, so a fare for the travel would show in the sum at the end.
  const int before = Coins();
  ASSERT_TRUE(game.Tap(office));
  ASSERT_TRUE(game.Sees("StoryPanel"));
  game.Rest(3);
  EXPECT_TRUE(game.TakePicture("travel office"));
  ASSERT_TRUE(game.Tap("UI Root/StoryPanel/Office/Frame/List/View/Lines/line0/Card"));
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("travel departure"));
  ASSERT_TRUE(game.Tap("UI Root/StoryPanel/Departure/Frame/Go"));
  ASSERT_TRUE(game.Sees("StoryDetailPanel"));
  for (int mission = 0; mission < 3; mission++) {
    const std::string stop =
        "UI Root/StoryDetailPanel/Frame/Way/View/Lines/line" + std::to_string(mission) + "/Stop";
    ASSERT_TRUE(game.Tap(stop));
    ASSERT_TRUE(game.Sees("StoryMissionPanel"));
    ASSERT_TRUE(game.Pay("UI Root/StoryMissionPanel/Frame/Conditions/children_1/Buy"));
    game.Rest(1);
    if (mission == 1) game.TakePicture("travel mission");
    // Only the middle mission loses its answer, and only once. Its window must still close, and
    // the next stop must still open.
    if (mission == 1) server.Lose({.call = "story.finishMission", .times = 1});
    ASSERT_TRUE(game.Tap("UI Root/StoryMissionPanel/Frame/Finish"));
    ASSERT_TRUE(game.Misses("StoryMissionPanel"));
    if (mission == 1) game.TakePicture("travel on the way");
  }
  game.Rest(1.5);
  const auto tip = Scene::Find("UI Root/StoryTipUI");
  EXPECT_FALSE(tip && tip->activeSelf());  // its mission was already finished
  EXPECT_TRUE(game.TakePicture("travel home"));
  game.Rest(4);
  // 650 more coins in all. If the mission with the lost answer were paid twice, or the travel cost
  // anything, the sum wouldn't match.
  EXPECT_EQ(Coins(), before + 80 + 120 + 150 + 300);
  EXPECT_EQ(StoryProxy::Instance()->GetStoryState(coast), StoryProxy::StoryState::Done);
  ASSERT_TRUE(game.Tap("UI Root/StoryDetailPanel/Frame/Close"));
  ASSERT_TRUE(game.Misses("StoryDetailPanel"));
}

}  // namespace
