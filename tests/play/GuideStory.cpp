// The guided beginning: a new player does what June says.

#include <gtest/gtest.h>

#include "engine/BeginnerGuidance.h"
#include "items/UserDataManager.h"
#include "orders/TrackProxy.h"
#include "platform/device/Preferences.h"
#include "tests/play/Play.h"

namespace {

constexpr int bakery = 25010001, tulip = 40010001, bed = 21010001, stand = 28120001, station = 28130001;
const std::string dialog = "UI Root/Guidance/Dialog/Page", scissors = "UI Root/PlantUI/Scissors/Scissor",
                  firstSeed = "UI Root/PlantUI/Menu/Frame/List/Seed1",
                  shelves = "UI Root/FlowerStandSellUI/Frame/";

// The tests take turns between an action and Reaches, which waits for the step that must follow. A
// lesson that gets stuck therefore fails at the action that didn't lead on.
class GuideStory : public Play {
 protected:
  // The base class is constructed before this runs, and the tests log in later, so the guidance is
  // switched on before a player enters the town.
  GuideStory() { Preferences::SetInt("JuneGuidanceEnable", 1); }

  // Lesson and step as "1/3", or "" when nobody is being guided.
  static std::string Step()
  {
    return BeginnerGuidance::GuideToString(BeginnerGuidance::Instance()->CurrentGuide());
  }
  // The step comes by itself, and is seen.
  Player::Result Reaches(const std::string& step)
  {
    // Step is asked again for the message, so it names where the guide stood when the time ran
    // out.
    if (!game.Until([&] { return Step() == step; }))
      return testing::AssertionFailure() << "the step is " << Step() << " and not " << step;
    game.Rest(1.5);
    // A slash would make a folder of the name, so "1/3" is kept as "guide 1-3". The step needs a
    // slash: without one, `replace` would throw.
    game.TakePicture("guide " + std::string(step).replace(step.find('/'), 1, "-"));
    return testing::AssertionSuccess();
  }
  // A tap for all letters at once, and one to turn the page.
  Player::Result Listen()
  {
    if (const auto result = game.Tap(dialog); !result) return result;
    return game.Tap(dialog);
  }
  // Names the corners of the field, (48, 54) to (52, 54) to (52, 56) to (48, 56); the beds at 50
  // lie on the lines between them.
  static std::vector<Target> OverTheBeds(const std::string& tool)
  {
    return {tool, Grid(48, 54), Grid(52, 54), Grid(52, 56), Grid(48, 56)};
  }
};

TEST_F(GuideStory, LeadsFromTheFirstFlowerToTheSecondLevel)
{
  ASSERT_TRUE(game.LogIn("June"));
  ASSERT_TRUE(Reaches("1/1"));
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(Reaches("1/2"));
  ASSERT_TRUE(game.Tap(tulip));
  ASSERT_TRUE(Reaches("1/3"));
  ASSERT_TRUE(game.Drag(OverTheBeds(scissors)));
  ASSERT_TRUE(Reaches("1/4"));
  ASSERT_TRUE(game.Tap(bed));
  ASSERT_TRUE(Reaches("1/5"));
  ASSERT_TRUE(game.Drag(OverTheBeds(firstSeed)));
  ASSERT_TRUE(Reaches("2/1"));
  ASSERT_TRUE(game.Tap(stand));
  ASSERT_TRUE(Reaches("2/2"));
  ASSERT_TRUE(game.Tap(shelves + "Flowers/List/View/Grid/0"));
  ASSERT_TRUE(Reaches("2/3"));
  ASSERT_TRUE(game.Tap(shelves + "Choice/Place"));
  // Reaches waits for the step it is given and passes over those before it, so 2/4 needs no line
  // here, nor does 3/2 below.
  ASSERT_TRUE(Reaches("2/5"));
  ASSERT_TRUE(game.Tap(stand));
  game.Rest(2);
  // From here on the player does what he likes: two harvests make up the level.
  ASSERT_TRUE(game.Tap(tulip));
  ASSERT_TRUE(game.Drag(OverTheBeds(scissors)));
  ASSERT_TRUE(game.Tap(bed));
  ASSERT_TRUE(game.Drag(OverTheBeds(firstSeed)));
  // Tulips are ripe after a minute, so the second harvest needs no real waiting.
  game.Pass(60);
  ASSERT_TRUE(game.Tap(tulip));
  ASSERT_TRUE(game.Drag(OverTheBeds(scissors)));
  EXPECT_TRUE(game.Until([] { return UserDataManager::Instance()->user->level == 2; }));
  ASSERT_TRUE(game.Celebrate());
  ASSERT_TRUE(Reaches("3/1"));
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(Reaches("3/3"));
  EXPECT_TRUE(game.Sees("GameMainUI"));
  ASSERT_TRUE(game.Tap(TrackProxy::Instance()->GetTruck()));
  ASSERT_TRUE(Reaches("3/4"));
  ASSERT_TRUE(game.Tap("UI Root/OrderPanel/CenterAnchor/CompleteBtn"));
  ASSERT_TRUE(Reaches("3/5"));
  game.Pass(60);
  game.Rest(20);
  ASSERT_TRUE(Reaches("3/6"));
  ASSERT_TRUE(game.Tap(TrackProxy::Instance()->GetTruck()));
  game.Rest(3);
}

// The first workshop, at level 3.
TEST_F(GuideStory, LeadsThroughTheBakery)
{
  Json records;
  // The records write a finished step with an underscore. With 3_6 done, the third lesson is over
  // and the guide goes on at 4/1.
  records["profileInfoList"]["210"]["info"] = R"(["3_6"])";
  ASSERT_TRUE(game.LogIn("June", {.level = 3, .items = {{40010002, 20}}, .records = records}));
  ASSERT_TRUE(Reaches("4/1"));
  game.Rest(8);
  game.TakePicture("guide 4-1 ok");
  ASSERT_TRUE(game.Tap("UI Root/Guidance/Animation/Ok"));
  ASSERT_TRUE(Reaches("4/2"));
  const std::string oven = "UI Root/ThingFactoryUI/Content/2_fs_tab_icon_workshop/Grid/25010001/Icon";
  ASSERT_TRUE(game.Drag({oven, Grid(64, 64)}, 0));
  ASSERT_TRUE(Reaches("4/3"));
  // An hour passes at once, so that the bakery is built by the time it is tapped.
  game.Pass(3600);
  ASSERT_TRUE(game.Tap(bakery));  // the ribbon
  ASSERT_TRUE(Reaches("4/4"));
  // The tap before was spent on the ribbon; it takes this second one to open the workshop's panel.
  ASSERT_TRUE(game.Tap(bakery));
  ASSERT_TRUE(Reaches("4/5"));
  const std::string panel = "UI Root/BuildingWorkmenPanel/CenterAnchor/";
  ASSERT_TRUE(game.Drag({panel + "PageGridList/GridList/children_1", panel + "SlotList/children_2"}, 0.1));
  ASSERT_TRUE(Reaches("4/6"));
  // Nothing is done between these two: 4/6 has to turn into 4/7 by itself.
  ASSERT_TRUE(Reaches("4/7"));
  ASSERT_TRUE(Listen());
  game.Rest(2);
}

// The first train comes while June shows the station.
TEST_F(GuideStory, ShowsTheFirstTrain)
{
  Json records;
  records["profileInfoList"]["210"]["info"] = R"(["12_2","13_1"])";
  // Just short of the next level, so that cutting the ripe tulips is enough to reach it. That
  // level brings the lesson about the station.
  records["profile"]["exp"] = 3499;
  ASSERT_TRUE(game.LogIn("June", {.level = 7, .records = records}));
  ASSERT_TRUE(game.Tap(tulip));
  ASSERT_TRUE(game.Drag(OverTheBeds(scissors)));
  ASSERT_TRUE(game.Celebrate());
  ASSERT_TRUE(Reaches("14/2"));
  EXPECT_TRUE(game.Sees("GameMainUI"));
  ASSERT_TRUE(game.Tap(station));
  ASSERT_TRUE(Reaches("14/3"));
  ASSERT_TRUE(game.Tap("UI Root/TrainStationPanel/CenterAnchor/Normal/TrainOrder/children_1/Open/Sprite"));
  // No further step is waited for here, so the test asks whether this one was completed.
  EXPECT_TRUE(game.Until([] { return BeginnerGuidance::Instance()->IsCompleted(14, 3); }));
}

// Somebody who does everything else first.
TEST_F(GuideStory, BearsWithWhoDoesntListen)
{
  ASSERT_TRUE(game.LogIn("June"));
  ASSERT_TRUE(Reaches("1/1"));
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(Reaches("1/2"));
  // A window that has nothing to do with the lesson is opened and closed. The tulip must still
  // lead to 1/3 afterwards.
  ASSERT_TRUE(game.Tap("UI Root/GameMainUI/BottomLeftAnchor/Build"));
  ASSERT_TRUE(game.Sees("ThingFactoryUI"));
  ASSERT_TRUE(game.Tap("UI Root/ThingFactoryUI/LeftAnchor/Frame/Close"));
  ASSERT_TRUE(game.Misses("ThingFactoryUI"));
  ASSERT_TRUE(game.Tap(tulip));
  ASSERT_TRUE(Reaches("1/3"));
  // These are points on the screen, not cells of the town as a Grid is. Tapping there must neither
  // move the step nor close the PlantUI.
  for (const Vec2 beside : {Vec2{60, 60}, Vec2{1000, 300}}) ASSERT_TRUE(game.Tap(beside));
  EXPECT_EQ(Step(), "1/3");
  EXPECT_TRUE(game.Sees("PlantUI"));
  // With ripe flowers left it begins again.
  ASSERT_TRUE(game.Drag({scissors, Grid(48, 54)}));
  // The drag ended on the first bed, and a new town has three ripe ones. Two are left, so the step
  // goes back to 1/2 instead of on to 1/4.
  ASSERT_TRUE(Reaches("1/2"));
  ASSERT_TRUE(game.Tap(tulip));
  ASSERT_TRUE(Reaches("1/3"));
  ASSERT_TRUE(game.Drag(OverTheBeds(scissors)));
  ASSERT_TRUE(Reaches("1/4"));
}

// Who stops in the middle of a lesson begins that lesson anew, and nothing that was learned before it.
TEST_F(GuideStory, GoesOnAtTheNextLogin)
{
  // What is done, and where the guide then starts. Lesson 1 ends with 1_5: with 1_4 alone it
  // begins again at 1/1, with 1_5 it goes on to 2/1. Having done 2_1 and 2_2 still gives 2/1, as
  // lesson 2 isn't over before 2_5.
  const std::pair<const char*, std::string> ways[] = {
      {R"(["1_1","1_4"])", "1/1"}, {R"(["1_1","1_5"])", "2/1"}, {R"(["1_5","2_1","2_2"])", "2/1"}};
  for (const auto& [done, next] : ways) {
    Json records;
    records["profileInfoList"]["210"]["info"] = done;
    ASSERT_TRUE(game.LogIn("June", {.records = records}));
    EXPECT_TRUE(Reaches(next)) << done;
    // Leaving brings back the login window, which the next round needs.
    ASSERT_TRUE(game.Leave());
  }
  // There is no truck before its lesson.
  Json records;
  records["profileInfoList"]["210"]["info"] = R"(["2_5"])";
  ASSERT_TRUE(game.LogIn("June", {.level = 2, .records = records}));
  ASSERT_TRUE(Reaches("3/1"));
  // Level 2 alone doesn't bring the truck. It is still missing at 3/1 and has to be there at 3/3,
  // where it is to be tapped.
  EXPECT_FALSE(TrackProxy::Instance()->IsActive());
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(Reaches("3/3"));
  EXPECT_TRUE(TrackProxy::Instance()->IsActive());
  ASSERT_TRUE(game.Leave());
  // Nobody is led through what is long behind.
  ASSERT_TRUE(game.LogIn("June", {.level = 3}));
  // Steps come a while after the login, so an empty one seen at once would prove little.
  game.Rest(3);
  EXPECT_EQ(Step(), "");
}

}  // namespace
