// Plays a week in Bloomfield and takes pictures of it:
//   story --pictures FOLDER [--size 1920x1080] [--language zhcn]

#include <gtest/gtest.h>

#include <filesystem>
#include <iostream>

#include "catalogue/VerticalToggle.h"
#include "map/ground/Focus.h"
#include "platform/base/Format.h"
#include "platform/device/Application.h"
#include "platform/device/Preferences.h"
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
const std::string top = "UI Root/", shop = top + "ThingFactoryUI/Content/";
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
  std::string rows;
  const auto plant = [&](int flower, int x, int y) {
    rows += Format("crop\t{0}\t{1}\t{2}\n", {flower, x, y});
  };
  for (int i = 0; i < 6; i++) {
    const int x = 58 + i / 2 * 2, y = 40 + i % 2 * 2;
    rows += Format("thing\t{0}\t{1}\t{2}\t\t\t3\n", {bed, x, y});
    plant(40010001 + i / 2 * 2, x, y);
    plant(40010002 + i / 2, 48 + i / 2 * 2, 54 + i % 2 * 2);
  }
  return rows;
}

const std::string land = "block\t13\nblock\t14\nblock\t15\nblock\t16\n";

// The week of someone who plays an hour a day.
class Story {
 public:
  Story(Game& game, const std::string& folder) : game_(game), folder_(folder) {}

  void Tell()
  {
    FirstMinutes();
    FirstHour();
    NextDays();
    WeeksEnd();
  }

 private:
  void Take(const std::string& name)
  {
    const Vec2 size(static_cast<float>(Screen::width), static_cast<float>(Screen::height));
    if (!Game::TakePicture(folder_ + "/" + Format("{0:D2}", {++count_}) + " " + name, size))
      ADD_FAILURE() << name << " can't be written";
  }
  // Taps all these targets before a picture is taken. If a tap fails, the story still goes on.
  void Do(const std::vector<Target>& taps, double rest = 1)
  {
    for (const Target& target : taps) {
      EXPECT_TRUE(game_.Tap(target));
      game_.Rest(0.6);
    }
    game_.Rest(rest);
  }
  void Begin(const Start& start)
  {
    EXPECT_TRUE((Game::IsLoginOpen() || game_.Leave()) && game_.LogIn("Bloomfield", start));
    game_.Rest(2);
  }
  void LookAt(const Grid& cell, float scale = 1)
  {
    Focus::I->SetCurrentCameraZoom(TouchCamera::defaultZoom * scale);
    Focus::I->SetPosition(Vec3(cell.Position()));
    game_.Rest(0.5);
  }

  // Moves the tool over all beds, and takes the picture on the way.
  void Swipe(const std::string& tool, size_t until, const std::string& name)
  {
    EXPECT_TRUE(game_.Press(top + "PlantUI/" + tool));
    for (size_t i = 0; i < beds.size(); i++) {
      EXPECT_TRUE(game_.MoveTo(beds[i]));
      if (i == until) Take(name);
    }
    game_.Lift();
    game_.Rest(3);
  }

  void FirstMinutes()
  {
    game_.Until(Game::IsLoginOpen);
    game_.Rest(1);
    Take("Bloomfield sleeps");
    Preferences::SetInt("JuneGuidanceEnable", 1);
    EXPECT_TRUE(game_.LogIn("Bloomfield"));
    game_.Rest(14);
    Take("June brings the post");
    Preferences::SetInt("JuneGuidanceEnable", 0);
    game_.exceptions = {""};

    Begin({.items = {{tulip, 9}, {daisy, 9}}});
    LookAt({52, 56}, 1.5f);
    Do({Grid(49, 55)});
    Swipe("Scissors/Scissor", 1, "The first tulips");
    Do({bed});
    Swipe("Menu/Frame/List/Seed2", 4, "Sown in one go");
  }

  void FirstHour()
  {
    Begin(
        {.level = 6, .items = {{tulip, 40}, {daisy, 20}, {sunflower, 20}, {coins, 900}}, .records = Known()});
    Do({stand, top + "FlowerStandSellUI/Frame/Flowers/List/View/Grid/0"});
    Take("Something for the stand");
    Do({top + "FlowerStandSellUI/Frame/Choice/Place"}, 22);
    LookAt({54, 66}, 1.3f);
    Take("The first customers");
    LookAt({57, 62});
    Do({board});
    Take("Letters");
    Do({top + "OrderPanel/CenterAnchor/LeftScrollView/children_1",
        top + "OrderPanel/CenterAnchor/CompleteBtn"},
       3);
    Take("Off it goes");
    Do({top + "GameMainUI/BottomLeftAnchor/Build"});
    for (const auto& tab : Scene::FindComponents<VerticalToggle>()) {
      if (tab->weight == "2_fs_tab_icon_workshop") Do({tab});
    }
    Take("A bakery would be nice");
    Do({shop + "2_fs_tab_icon_workshop/Grid/25010001/Icon", top + "ManipulateUI/BuyItem/Box/Yes"}, 24);
    Do({bakery}, 0.6);
    Take("It opens");
    game_.Rest(4);
  }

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
    for (const char* product : {"1", "2"})
      EXPECT_TRUE(game_.Drag(
          {oven + "PageGridList/GridList/children_" + product, oven + "SlotList/children_2"}, 0.1));
    game_.Rest(2);
    Take("Bread in the oven");
    Do({top + "BuildingWorkmenPanel/CenterAnchor/Frame/Close", bouquetTable});
    Take("A posy for somebody");
    Do({top + "FlowerMakeTablePanel/Bottom/Frame/Close", cafe}, 2);
    Take("Clara has a wish");
    Do({top + "ConstructionOrderUI/Frame/Close", stall}, 2);
    Take("Basil minds the stall");
    Do({top + "FlowerLittleShopUI/Frame/Close", station}, 2);
    Take("The train is in");
    Do({top + "TrainStationPanel/CenterAnchor/Close", office}, 3);
    Take("Where to?");
    Do({top + "StoryPanel/Office/Frame/List/View/Lines/line0/Card", top + "StoryPanel/Departure/Frame/Go"},
       3);
    Take("By the sea");
    Do({top + "StoryDetailPanel/Frame/Close"});
    DataManager::Instance()->EnterVisit(tick, 0);
    EXPECT_TRUE(game_.Until([] { return DataManager::Instance()->Mode() == GameMode::Other; }));
    game_.Rest(4);
    Take("Tick's garden");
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
    Do({stand, top + "FlowerStandSellUI/Frame/Flowers/List/View/Grid/0",
        top + "FlowerStandSellUI/Frame/Choice/Place"},
       22);
    LookAt({60, 57}, 0.9f);
    Take("Bloomfield is awake");
  }

  Game& game_;
  const std::string folder_;
  int count_ = 0;
};

}  // namespace

int main(int count, char** arguments)
{
  testing::InitGoogleTest(&count, arguments);
  const std::vector<std::string> options{arguments + 1, arguments + count};
  const TestFolder own;
  const Server server(own / "towns");
  Game game(server, own / "device", options);
  const std::string folder =
      std::filesystem::absolute(Application::Option("pictures").value_or("build/pictures"));
  std::filesystem::create_directories(folder);
  int width = 1280, height = 720;
  std::sscanf(Application::Option("size").value_or("").c_str(), "%dx%d", &width, &height);
  Screen::SetResolution(width, height);
  Story(game, folder).Tell();
  game.exceptions = {""};  // the data may differ from the server's, as nobody plays on
  std::cout << "The pictures are in " << folder << "\n";
  return testing::Test::HasFailure();
}
