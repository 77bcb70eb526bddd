// The player sees how the town opens after a new level: first the windows, then the trees fall and the houses
// wake.

#include <algorithm>

#include "core/time/ServerTime.h"
#include "engine/windows/JumpCenter.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIModule.h"
#include "farm/PlantRequests.h"
#include "gallery/Finger.h"
#include "hud/NewLevelScene.h"
#include "items/town/BlockProxy.h"
#include "items/town/BuildingProxy.h"
#include "items/town/TownLook.h"
#include "items/town/UserDataManager.h"
#include "map/ground/Focus.h"
#include "map/ground/MapCtrller.h"
#include "map/things/ThingCtrller.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/RequestPacker.h"
#include "platform/input/Input.h"
#include "platform/scene/Scene.h"
#include "platform/sprites/MapText.h"
#include "render/MapBackgroundProxy.h"
#include "session/DataManager.h"
#include "tests/play/game/Broken.h"
#include "tests/play/game/Play.h"

namespace {

using namespace Ids;
using KelEngine::UI::UIModule;
const std::string newLevelWindow = "UserLevelUpRewardUI", flowers = "TheNewFlowerPanel";
const std::string shop = "UI Root/ThingFactoryUI/Content/";
constexpr int cloverField = 13, neighbour = 1001, stall = 28910001;

class NewLevelStory : public Play {
 protected:
  // With one flower less than needed for the next level. Level 4 brings the clover field and wakes some
  // houses.
  Player::Result Begin(int level = 3)
  {
    return Player::Result(
        game.LogIn("Robin", {.level = level, .almostLevel = level + 1, .items = {{coins, 5000}}}));
  }
  Player::Result CutTulips()
  {
    if (const auto result = game.Tap(tulip); !result) return result;
    return game.Drag({"UI Root/PlantUI/Scissors/Scissor", Grid(48, 54), Grid(52, 54)});
  }
  Player::Result Rise()
  {
    const auto result = CutTulips();
    return result ? game.Sees(newLevelWindow) : result;
  }
  void Close(const std::string& window)
  {
    UIModule::Instance()->CloseWindow(window);
    game.Rest(0.1);
  }
  // The town opens after them.
  void CloseWindows()
  {
    Close(newLevelWindow);
    Close(flowers);
  }
  // The land has small growth and one large plant.
  static bool IsWooded()
  {
    const bool isOvergrown = !MapBackgroundProxy::Instance()->lockPieces[cloverField].empty();
    const auto isPlant = [](const ThingOnMap& thing) { return thing.Start == Grid(64, 50); };
    EXPECT_EQ(MapCtrller::I->GetThingOnMap(isPlant) != nullptr, isOvergrown);
    return isOvergrown;
  }
  static auto Sleepers()
  {
    return std::ranges::count_if(Scene::FindComponents<ThingCtrller>(),
                                 [](const auto& thing) { return thing->WillWake(); });
  }
  static bool IsClosed() { return IsWooded() && Sleepers() > 0; }
  static bool IsOpen() { return !IsWooded() && Sleepers() == 0; }
  bool Visit()
  {
    DataManager::Instance()->EnterVisit(neighbour, 0);
    return IsIn(GameMode::Other);
  }
  bool ComeHome()
  {
    DataManager::Instance()->ExitVisit();
    return IsIn(GameMode::Self);
  }
  // Until the town is loaded.
  bool IsIn(GameMode town)
  {
    return game.Until([=] {
      return DataManager::Instance()->Mode() == town && !RequestPacker::CanSendPacket;
    }) && game.Until([] { return RequestPacker::CanSendPacket; });
  }
};

TEST_F(NewLevelStory, OpensTheTownAfterTheWindows)
{
  ASSERT_TRUE(Begin());
  ASSERT_TRUE(Rise());
  const Vec3 home = Focus::I->object()->position();
  game.Rest(6);
  EXPECT_TRUE(BlockProxy::Instance()->GetBlockById(cloverField)->bUnlock);
  EXPECT_TRUE(IsClosed());
  game.TakePicture("new-level-window");
  Close(newLevelWindow);
  ASSERT_TRUE(game.Sees(flowers));
  game.Rest(2);
  Close(flowers);
  game.Rest(0.2);
  const auto land = MapCtrller::I->GetThingOnMap([](const auto& one) { return one.DefID == bed; });
  const auto passes = Finger::Find(*land->Trans).point;
  ASSERT_TRUE(passes);
  Finger::Tap(*passes);  // meant for what was there before the camera moved
  game.Rest(0.1);
  for (int picture = 1; picture <= 8; picture++) {
    EXPECT_TRUE(picture > 2 || IsClosed()) << "the player must see it first";
    game.TakePicture("new-level-" + std::to_string(picture));
    game.Rest(0.35);
  }
  EXPECT_TRUE(IsOpen());
  EXPECT_TRUE(game.Misses("PlantUI"));
  game.Rest(2.5);
  EXPECT_NEAR((Focus::I->object()->position() - home).length(), 0, 0.01);
}

TEST_F(NewLevelStory, WaitsWhileThePlayerIsBusy)
{
  ASSERT_TRUE(Begin());
  ASSERT_TRUE(Rise());
  game.Rest(5);
  Input::Put(1, Vec2(100, 360));
  CloseWindows();
  const Vec3 home = Focus::I->object()->position();
  game.Rest(5);
  EXPECT_TRUE(IsClosed());
  EXPECT_EQ(Focus::I->object()->position(), home);
  Input::Put(1, {});
  const float zoom = Focus::I->zoomGoal();
  EXPECT_TRUE(game.Until(IsOpen));
  ASSERT_TRUE(game.Tap(Vec2(100, 360)));  // the player goes on playing
  game.Rest(2.5);
  EXPECT_TRUE(NewLevelScene::IsOver()) << "it waits until the player rests";
  EXPECT_EQ(Focus::I->zoomGoal(), zoom) << "the town stays small";
  ASSERT_TRUE(game.Tap("UI Root/GameMainUI/BottomLeftAnchor/Build"));
  ASSERT_TRUE(game.Until([] { return UIModule::Instance()->IsOpen("ThingFactoryUI"); }));
  game.Rest(0.1);
  EXPECT_TRUE(Finger::Tap("UI Root/ThingFactoryUI/LeftAnchor/Frame/Close"))
      << "the player has asked for this window";
}

// At level 6 some houses learn what they have to do before the player sees them wake.
TEST_F(NewLevelStory, WakesAllHouses)
{
  ASSERT_TRUE(Begin(5));
  ASSERT_TRUE(Rise());
  game.Rest(5);
  CloseWindows();
  ASSERT_TRUE(game.Until([] { return !TownLook::IsOld(); }));
  for (const auto& sign : Scene::FindComponents<MapText>()) {
    if (sign->object()->name == "Level" && sign->object()->activeInScene()) {
      EXPECT_GT(std::stoi(sign->text), 6) << sign->object()->path();
    }
  }
  ASSERT_TRUE(game.Tap(stall));
  EXPECT_TRUE(game.Sees("FlowerLittleShopUI"));
}

// The camera is away when the player takes a bed out of the build shop. The map doesn't move under the
// finger.
TEST_F(NewLevelStory, LeavesTheViewToWhoBuilds)
{
  ASSERT_TRUE(Begin());
  ASSERT_TRUE(Rise());
  game.Rest(5);
  CloseWindows();
  game.Rest(0.6);
  JumpCenter::Instance()->GoToBuildShop(bed);
  ASSERT_TRUE(game.Press(shop + "1_fs_tab_icon_field/Grid/21010001/Icon"));
  ASSERT_TRUE(game.MoveTo(Vec2(640, 360)));
  const Vec3 place = Focus::I->object()->position();
  game.Rest(4);
  EXPECT_EQ(Focus::I->object()->position(), place);
}

// The player builds one of the new houses before seeing the town open.
TEST_F(NewLevelStory, ShowsTheSiteOfANewHouse)
{
  constexpr int bees = 25020001;
  ASSERT_TRUE(Begin(4));
  ASSERT_TRUE(Rise());
  game.Rest(5);
  CloseWindows();
  JumpCenter::Instance()->GoToBuildShop(bees);
  EXPECT_TRUE(TownLook::IsOld());
  const Grid place(65, 65);
  // Holds the finger there while the camera moves.
  ASSERT_TRUE(game.Drag({shop + "2_fs_tab_icon_workshop/Grid/25020001/Icon", place, place, place, place}, 0));
  ASSERT_TRUE(BuildingProxy::Instance()->GetBuildingByBuildingDefId(bees));
  EXPECT_FALSE(TownLook::IsOld());
}

TEST_F(NewLevelStory, OpensWithoutTheScene)
{
  ASSERT_TRUE(Begin());
  ASSERT_TRUE(Rise());
  game.Rest(5);
  const Broken camera("Focus", "ShowAll");
  CloseWindows();
  EXPECT_TRUE(game.Until(IsOpen));
}

// A script can raise the level without the window and the scene.
TEST_F(NewLevelStory, WakesTheHousesWithoutTheWindow)
{
  ASSERT_TRUE(Begin());
  game.exceptions = {""};  // the server doesn't know the level
  UserDataManager* const user = UserDataManager::Instance();
  user->AddUserExp(user->GetMaxExp(4) - user->UserExp(), false, true, false);
  ASSERT_EQ(user->UserLevel(), 4);
  EXPECT_EQ(Sleepers(), 0);
}

// The level allows everything at once.
TEST_F(NewLevelStory, OpensAtATapOnAHouse)
{
  ASSERT_TRUE(Begin());
  ASSERT_TRUE(Rise());
  game.Rest(5);
  CloseWindows();
  ASSERT_TRUE(IsClosed());
  ASSERT_TRUE(game.Tap(mine));
  EXPECT_TRUE(IsOpen());
  EXPECT_TRUE(game.Sees("MinePanel"));
}

TEST_F(NewLevelStory, GoesOnAfterAVisit)
{
  ASSERT_TRUE(Begin());
  ASSERT_TRUE(CutTulips());
  ASSERT_TRUE(Visit()) << "before the window has come";
  EXPECT_EQ(Sleepers(), 0);
  ASSERT_TRUE(ComeHome());
  EXPECT_TRUE(IsClosed());
  ASSERT_TRUE(game.Sees(newLevelWindow));
  game.Rest(5);
  EXPECT_TRUE(IsClosed());
  ASSERT_TRUE(Visit()) << "before the player has seen the flowers";
  ASSERT_TRUE(ComeHome());
  ASSERT_TRUE(game.Sees(flowers));
  EXPECT_TRUE(IsClosed());
  Close(flowers);
  EXPECT_TRUE(game.Until(IsOpen));
  EXPECT_TRUE(game.Misses(newLevelWindow)) << "the player has seen it";
}

// The loading screen would cover the window, also when its bar is full and the answer is late.
TEST_F(NewLevelStory, WaitsForThePlayerWhoLeavesAtOnce)
{
  for (const bool isLate : {false, true}) {
    SCOPED_TRACE(isLate);
    ASSERT_TRUE(Begin());
    ASSERT_TRUE(CutTulips());
    game.Rest(1);
    if (isLate) server.Delay(8, {.call = "visit.init", .times = 1});
    ASSERT_TRUE(Visit());
    ASSERT_TRUE(ComeHome());
    EXPECT_TRUE(game.Sees(newLevelWindow));
    ASSERT_TRUE(game.Leave());
  }
}

TEST_F(NewLevelStory, IsOverAfterALogout)
{
  ASSERT_TRUE(Begin());
  ASSERT_TRUE(Rise());
  game.Rest(5);
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Robin"));
  EXPECT_TRUE(IsOpen());
}

// The answer to the harvest that brings the level gets lost, so the game sends the call again.
TEST_F(NewLevelStory, OpensAfterALostAnswer)
{
  ASSERT_TRUE(Begin());
  server.Lose({.call = APINameConst::PlantHarvest, .times = 1});
  ASSERT_TRUE(Rise());
  game.Rest(5);
  CloseWindows();
  EXPECT_TRUE(game.Until(IsOpen));
  EXPECT_TRUE(game.Misses(newLevelWindow));
}

TEST_F(NewLevelStory, OpensWhatWasReachedElsewhere)
{
  ASSERT_TRUE(Begin());
  ASSERT_TRUE(Visit());
  std::make_shared<PlantHarvestReq>(AppData::USER_ID, Grid(48, 54), ServerTime::Now())->Do();
  game.Rest(1);
  ASSERT_TRUE(ComeHome());
  EXPECT_TRUE(IsClosed());
  ASSERT_TRUE(game.Sees(newLevelWindow));
  game.Rest(5);
  CloseWindows();
  EXPECT_TRUE(game.Until(IsOpen));
}

// Another level may come before the player has seen the last one.
TEST_F(NewLevelStory, ShowsTwoLevels)
{
  ASSERT_TRUE(Begin());
  game.exceptions = {""};  // the server doesn't know the second level
  ASSERT_TRUE(Rise());
  game.Rest(5);
  const Vec3 home = Focus::I->object()->position();
  CloseWindows();
  game.Rest(0.5);
  const auto isOver = std::make_shared<bool>(false);  // as the lessons wait after a login
  PopupProxy::Instance()->StartPopUp([isOver] { *isOver = true; });
  UserDataManager* const user = UserDataManager::Instance();
  const int enough = user->GetMaxExp(5);
  server.Change("Robin", Json::Object({{"profile", Json::Object({{"level", 5}, {"exp", enough}})}}));
  user->AddUserExp(enough - user->user->exp, false);
  EXPECT_EQ(UserDataManager::Instance()->UserLevel(), 5);
  game.Rest(6);
  EXPECT_TRUE(IsClosed());
  CloseWindows();
  EXPECT_TRUE(game.Until(IsOpen));
  EXPECT_FALSE(TownLook::IsOld());
  EXPECT_FALSE(*isOver);
  game.Rest(5);
  EXPECT_TRUE(*isOver);
  EXPECT_NEAR((Focus::I->object()->position() - home).length(), 0, 0.01);
}

}  // namespace
