// Plays a week in Bloomfield and takes pictures of it:
//   story --pictures FOLDER [--size 1920x1080] [--language zhcn]

#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <iostream>

#include "catalogue/VerticalToggle.h"
#include "customers/NPCCtrller2.h"
#include "customers/NPCManager2.h"
#include "gallery/Finger.h"
#include "map/ground/Focus.h"
#include "orders/letters/TrackProxy.h"
#include "platform/base/Format.h"
#include "platform/device/Application.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Scene.h"
#include "session/DataManager.h"
#include "tests/TestFolder.h"
#include "tests/play/game/Game.h"
#include "tests/play/game/Houses.h"
#include "tests/play/game/Ids.h"
#include "tests/play/game/Server.h"

namespace {

using namespace Ids;
constexpr int blast = 42070003, stall = 28910001, tick = 1001;
const std::string player = "Bloomfield", top = "UI Root/", shop = top + "ThingFactoryUI/Content/";
const Grid middle(60, 57);
// Each bed is two cells from the one before: along y 55 to the right, then back along y 57. Swipe
// needs this order to go from neighbour to neighbour.
const std::vector<Grid> beds{{49, 55}, {51, 55}, {53, 55}, {53, 57}, {51, 57}, {49, 57}};

// The records of a player who has already seen much of the game.
Json Known()
{
  Json known;
  known["profileInfoList"]["111"] = Json::Object({{"infoType", 111}, {"info", "1"}});
  return known;
}

// The plants at the end of the week, also in beds that the town didn't have at first.
std::string Fields()
{
  // The rows are tab-separated lines, in the same form as land, so that WeeksEnd can simply join
  // the two.
  std::string rows;
  const auto plant = [&](int flower, int x, int y) {
    rows += Format("crop\t{0}\t{1}\t{2}\n", {flower, x, y});
  };
  // Whole-number division makes three columns of two from i. For i = 3, x is 60 and y is 42: a new
  // bed there gets flower 40010003. The second plant goes to (50, 56), where no bed is added, with
  // flower 40010002 + 1.
  for (int i = 0; i < 6; i++) {
    const int x = 58 + i / 2 * 2, y = 40 + i % 2 * 2;
    rows += Format("thing\t{0}\t{1}\t{2}\t\t\t3\n", {bed, x, y});
    plant(40010001 + i / 2 * 2, x, y);
    plant(40010002 + i / 2, 48 + i / 2 * 2, 54 + i % 2 * 2);
  }
  return rows;
}

// The last line is ended too, since Fields may follow.
const std::string land = "block\t13\nblock\t14\nblock\t15\nblock\t16\n";

// The week of someone who plays an hour a day.
class Story {
 public:
  Story(Game& game, const std::string& folder) : game_(game), folder_(folder) {}

  // The parts must run in this order: the first expects the open login, and the pictures are
  // numbered as they are taken. Each later part sets up a town of its own, so it doesn't build on
  // what was earned before.
  void Tell()
  {
    FirstMinutes();
    FirstHour();
    NextDays();
    WeeksEnd();
  }

 private:
  // The program fails if the subject of a picture is hidden.
  void Take(const std::string& name, const Target& subject)
  {
    // May be null when the subject isn't there; that is then reported as the obstacle.
    const Ref<Object> object = subject.object();
    const std::string obstacle = object ? Finger::Find(*object).obstacle : "isn't there";
    // An expectation only marks the run as failed. The picture is still taken, which helps to see
    // what was in the way.
    EXPECT_EQ(obstacle, "") << "\"" << name << "\" doesn't show " << subject.name;
    const Vec2 size(static_cast<float>(Screen::width), static_cast<float>(Screen::height));
    // The number goes up first, so the names start with "01 ", and it's used up even if the file
    // can't be written.
    if (!Game::TakePicture(folder_ + "/" + Format("{0:D2}", {++count_}) + " " + name, size))
      ADD_FAILURE() << name << " can't be written";
  }
  // Taps all these targets before a picture is taken. If a tap fails, the story still goes on.
  void Do(const std::vector<Target>& taps, double rest = 1)
  {
    for (const Target& target : taps) {
      EXPECT_TRUE(game_.Tap(target));
      // Gives the game time to answer before the next tap, whose target may only appear through
      // this one.
      game_.Rest(0.6);
    }
    game_.Rest(rest);
  }
  void Begin(const Start& start)
  {
    // At the login it goes straight in; otherwise the present town is left first. If leaving
    // fails, no login is tried.
    EXPECT_TRUE((Game::IsLoginOpen() || game_.Leave()) && game_.LogIn(player, start));
    game_.Rest(2);
  }
  void LookAt(const Grid& cell, float scale = 1)
  {
    // The scale is relative to the default zoom: 0.9 serves for views of the town, 1.5 for the
    // beds.
    Focus::I->SetCurrentCameraZoom(TouchCamera::defaultZoom * scale);
    Focus::I->SetPosition(Vec3(cell.Position()));
    game_.Rest(0.5);
  }

  // Moves the tool over all beds, and takes the picture on the way.
  void Swipe(const std::string& tool, size_t until, const std::string& name, int flower)
  {
    // The plant menu must be open already, by a tap on a bed. The tool stays held until Lift,
    // through all the moves below.
    EXPECT_TRUE(game_.Press(top + "PlantUI/" + tool));
    for (size_t i = 0; i < beds.size(); i++) {
      EXPECT_TRUE(game_.MoveTo(beds[i]));
      // Counted from 0: with 4, the picture is taken over the fifth bed while one is still to
      // come. A number beyond the last bed would give no picture.
      if (i == until) Take(name, flower);
    }
    game_.Lift();
    game_.Rest(3);
  }

  // Starts with the lessons on, to show June's dialog, and then begins anew without them, as she
  // would otherwise stand in the way of the taps.
  void FirstMinutes()
  {
    game_.Until(Game::IsLoginOpen);
    game_.Rest(1);
    Take("Who's playing", top + "LoginPanelNoSDK/Frame");
    // Must be set before the login that it's meant for.
    Game::SetLessons(player, true);
    EXPECT_TRUE(game_.LogIn(player));
    game_.Rest(8);
    Take("June brings the post", top + "Guidance/Dialog");
    Game::SetLessons(player, false);
    // The next Begin leaves this town in the middle of a lesson, so the data may differ from the
    // server's, as at the end of main.
    game_.exceptions = {""};

    Begin({.items = {{tulip, 9}, {daisy, 9}}});
    LookAt(middle, 0.9f);
    Take("Bloomfield sleeps", cafe);
    LookAt({52, 56}, 1.5f);
    Do({Grid(49, 55)});
    Swipe("Scissors/Scissor", 0, "The first tulips", tulip);
    Do({bed});
    Swipe("Menu/Frame/List/Seed2", 4, "Sown in one go", daisy);
  }

  // Goes from the stand to the letters and on to a new bakery. Each step closes or uses up the
  // panel of the one before.
  void FirstHour()
  {
    Begin(
        {.level = 6, .items = {{tulip, 40}, {daisy, 20}, {sunflower, 20}, {coins, 900}}, .records = Known()});
    Do({stand, top + "FlowerStandSellUI/Frame/Flowers/List/View/Grid/0"});
    Take("Something for the stand", top + "FlowerStandSellUI/Frame");
    Do({top + "FlowerStandSellUI/Frame/Choice/Place"});
    LookAt({54, 66}, 1.3f);
    // Customers may walk about for a while before they buy, so the picture waits for the goods and
    // not for a fixed time.
    const auto hasBought = [](const auto& customer) { return customer->ownGoods() != nullptr; };
    const auto& customers = NPCManager2::Instance()->InTown();
    EXPECT_TRUE(game_.Until([&] { return std::ranges::any_of(customers, hasBought); }));
    Take("The first customers", stand);
    LookAt({57, 62});
    Do({board});
    Take("Letters", top + "OrderPanel/CenterAnchor");
    Do({top + "OrderPanel/CenterAnchor/LeftScrollView/children_1",
        top + "OrderPanel/CenterAnchor/CompleteBtn"},
       3);
    Take("Off it goes", TrackProxy::Instance()->GetTruck());
    LookAt({76, 65}, 1.2f);
    Do({top + "GameMainUI/BottomLeftAnchor/Build"});
    // The tab is recognized by its weight, which is also the name of its page in the path below.
    for (const auto& tab : Scene::FindComponents<VerticalToggle>()) {
      if (tab->weight == "2_fs_tab_icon_workshop") Do({tab});
    }
    const std::string choice = shop + "2_fs_tab_icon_workshop/Grid/25010001/Icon";
    Take("A bakery would be nice", choice);
    EXPECT_TRUE(game_.Drag({choice, Grid(80, 65)}, 0));
    LookAt({82, 67}, 1.3f);
    // The new bakery needs this time before the tap can open it.
    game_.Rest(24);
    Do({bakery}, 1.2);
    Take("The bakery opens", bakery);
    game_.Rest(4);
  }

  // Shows one panel after another. Most calls of Do start by closing the last panel, so that the
  // next building can be tapped.
  void NextDays()
  {
    const Start days{.level = 10,
                     .items = {{tulip, 20},
                               {daisy, 30},
                               {sunflower, 30},
                               {40010004, 20},
                               {42010001, 9},
                               {42010002, 9},
                               {42020001, 9},
                               {blast, 3},
                               {coins, 4200},
                               {gems, 64},
                               {15000001, 30}},
                     .things = weekOfHouses,
                     .rows = land,
                     .records = Known()};
    Begin(days);
    Do({bakery});
    const std::string oven = top + "BuildingWorkmenPanel/CenterAnchor/";
    // Both products are dropped on the same slot, first 2 and then 1; the picture afterwards looks
    // at the first slot.
    for (const char* product : {"2", "1"})
      EXPECT_TRUE(game_.Drag(
          {oven + "PageGridList/GridList/children_" + product, oven + "SlotList/children_2"}, 0.1));
    game_.Rest(2);
    Take("Bread in the oven", oven + "SlotList/children_1/SkipBtn");
    const std::string table = top + "FlowerMakeTablePanel/Bottom/";
    Do({oven + "Frame/Close", bouquetTable, table + "CenterAnchor/BtnMake"});
    Take("A posy for somebody", table + "RightAnchor/SlotList/children_1/SkipBtn");
    Do({table + "Frame/Close", cafe}, 2);
    Take("Clara has a wish", top + "ConstructionOrderUI/Frame");
    Do({top + "ConstructionOrderUI/Frame/Close", stall, top + "FlowerLittleShopUI/Frame/Goods/Partner"}, 2);
    Take("Basil minds the stall", top + "FlowerLittleShopHireUI/Partner/Basil/Portrait");
    Do({top + "FlowerLittleShopHireUI/Partner/Corner/Close", station}, 2);
    Take("The train is in", top + "TrainStationPanel/CenterAnchor");
    Do({top + "TrainStationPanel/CenterAnchor/Close", office}, 3);
    Take("Where to go", top + "StoryPanel/Office/Frame");
    Do({top + "StoryPanel/Office/Frame/List/View/Lines/line0/Card", top + "StoryPanel/Departure/Frame/Go"},
       3);
    Take("By the sea", top + "StoryDetailPanel/Frame");
    Do({top + "StoryDetailPanel/Frame/Close"});
    // The visit is started directly, not by taps, so nothing else waits for it: the mode tells
    // when the other town is there.
    DataManager::Instance()->EnterVisit(tick, 0);
    EXPECT_TRUE(game_.Until([] { return DataManager::Instance()->Mode() == GameMode::Other; }));
    game_.Rest(4);
    LookAt({52, 57});
    Take("Tick's garden", bed);
    // The way back must be complete before WeeksEnd, whose Begin leaves the player's own town.
    DataManager::Instance()->ExitVisit();
    EXPECT_TRUE(game_.Until([] { return DataManager::Instance()->Available(); }));
    game_.Rest(2);
  }

  void WeeksEnd()
  {
    Begin({.level = 12,
           .items = {{tulip, 20}, {daisy, 20}, {coins, 9200}, {gems, 81}},
           .things = weekOfHouses,
           .rows = land + Fields(),
           .records = Known()});
    // The long rest lets customers come into town before the wide picture.
    Do({stand, top + "FlowerStandSellUI/Frame/Flowers/List/View/Grid/0",
        top + "FlowerStandSellUI/Frame/Choice/Place"},
       22);
    LookAt(middle, 0.9f);
    Take("Bloomfield is awake", cafe);
  }

  // Belongs to main and must outlive the story.
  Game& game_;
  const std::string folder_;
  int count_ = 0;
};

}  // namespace

int main(int count, char** arguments)
{
  // Takes the options of GoogleTest out of the arguments, so that those copied below are the
  // program's own.
  testing::InitGoogleTest(&count, arguments);
  const std::vector<std::string> options{arguments + 1, arguments + count};
  // Declared before the server and the game, so that it's destroyed after them: both keep their
  // data in it.
  const TestFolder own;
  const Server server(own / "towns");
  Game game(server, own / "device", options);
  const std::string folder =
      std::filesystem::absolute(Application::Option("pictures").value_or("build/pictures"));
  std::filesystem::create_directories(folder);
  int width = 1280, height = 720;
  // Without the option both numbers keep their defaults. "1920x1080" sets both, while "1920" alone
  // sets the width and leaves the height at 720.
  std::sscanf(Application::Option("size").value_or("").c_str(), "%dx%d", &width, &height);
  Screen::SetResolution(width, height);
  Story(game, folder).Tell();
  game.exceptions = {""};  // the data may differ from the server's, as nobody plays on
  std::cout << "The pictures are in " << folder << "\n";
  // No TEST is ever run, but GoogleTest also counts failures outside of tests. One failed
  // expectation makes the exit code 1.
  return testing::Test::HasFailure();
}
