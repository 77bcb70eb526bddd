/*
 * Loads the player's town again under bad conditions and compares what stands on the map before
 * and after. The fixture logs Robin in, then listens to two messages: one marks the start of a
 * load, the other counts entrances. Leave starts a new load, Arrives waits for its end, and Things
 * takes a census by name for the tests to compare. The last test does without the fixture, because
 * it has to watch the first login itself.
 */
#include <gtest/gtest.h>

#include <map>
#include <utility>

#include "core/basics/DebugUtil.h"
#include "core/news/Messenger.h"
#include "engine/loaders/KAbstractResourceLoader.h"
#include "engine/messages/LoadingPanel.h"
#include "engine/scripts/XLuaFramework.h"
#include "farm/PlantProxy.h"
#include "guide/BeginnerGuidance.h"
#include "map/ground/MapBuildingManager.h"
#include "map/things/ThingCtrller.h"
#include "map/things/UtilityItemManager.h"
#include "platform/lua/PatchSlot.h"
#include "platform/sprites/TouchItem.h"
#include "session/DataManager.h"
#include "session/GameEnterEvent.h"
#include "social/LikeProxy.h"
#include "tests/TestFolder.h"
#include "tests/play/game/Play.h"

namespace {

using namespace Ids;

class TownStory : public Play {
 protected:
  void SetUp() override
  {
    ASSERT_TRUE(game.LogIn("Robin"));
    Messenger::AddListener(DataManager::Event_User_Initial, onBegin);
    Messenger::AddListener(GameEnterEvent::GameMainUILoadSuccess, onEntrance);
  }
  void TearDown() override
  {
    // The first test ends with this static set to false, which would carry over to later tests.
    DebugUtil::IsLoadAll = true;
    // Both delegates capture this, so they must be gone before the fixture is destroyed.
    Messenger::RemoveListener(DataManager::Event_User_Initial, onBegin);
    Messenger::RemoveListener(GameEnterEvent::GameMainUILoadSuccess, onEntrance);
  }

  void Leave() { DataManager::Instance()->ExitVisit(); }  // goes home, so that the town is loaded again
  bool Arrives()
  {
    // Entrances from before the call don't count, so call this right after Leave, before any frame
    // runs.
    const int before = entrances;
    return game.Until([&] { return entrances > before && MapCtrller::I->bInitedData; });
  }
  // All things on the map by their names. It makes the camera see everything, so that nothing waits.
  static std::map<std::string, int> Things()
  {
    const auto view = MapBuildingCamera::Instance();
    const float height = std::exchange(view->m_camera->halfHeight, 1e4f);
    view->UpdateWorldPosition();
    MapBuildingManager::singleton()->Check();
    view->m_camera->halfHeight = height;
    std::map<std::string, int> names;
    for (const Object* layer : Scene::Find("MapRoot")->children()) {
      for (const Object* thing : layer->children()) {
        // Things of the same name add up, so a doubled house changes the census just as a missing
        // one does.
        if (thing->name != "Butterflies") names[thing->name]++;  // their number changes
      }
    }
    return names;
  }

  bool hasBegun = false;
  int entrances = 0;
  const CallbackDelegate onBegin = [this](const std::string&, const Args&) { hasBegun = true; };
  const CallbackDelegate onEntrance = [this](const std::string&, const Args&) { entrances++; };
};

// The town is left in each of the first frames of its loading, while its pictures aren't loaded yet.
TEST_F(TownStory, ComesWholeHoweverSoonItWasLeft)
{
  for (const bool isAllAtOnce : {true, false}) {
    DebugUtil::IsLoadAll = isAllAtOnce;
    Leave();
    ASSERT_TRUE(Arrives());
    const auto things = Things();
    for (const int frames : {0, 2, 4, 5}) {
      SCOPED_TRACE(testing::Message() << (isAllAtOnce ? "all at once" : "in view") << ", frame " << frames);
      Leave();
      for (int i = 0; i < 3; i++) KelEngine::KAbstractResourceLoader::DoGarbageCollect();
      // Earlier loads have left this true. Without the reset the wait would end at once, and the
      // frames below would be counted from the wrong moment.
      hasBegun = false;
      ASSERT_TRUE(game.Until([&] { return hasBegun; }));
      for (int i = 0; i < frames; i++) Scene::Step();
      entrances = 0;
      Leave();
      ASSERT_TRUE(Arrives());
      // Gives the load that was broken off time to report an entrance of its own, which would make
      // the count 2 instead of 1.
      game.Rest(2);
      EXPECT_EQ(entrances, 1);
      EXPECT_EQ(Things(), things);
    }
  }
}

TEST_F(TownStory, TakesAlongWhatHasNoPlaceOfItsOwn)
{
  Leave();
  ASSERT_TRUE(Arrives());
  const auto things = Things();
  const auto record =
      MapCtrller::I->GetThingOnMap([](const ThingOnMap& thing) { return thing.DefID == cafe; });
  const PutItemPtr item = record->Trans->Get<ThingCtrller>()->Item();
  bool isMade = false;
  UtilityItemManager::Instance()->Put(
      item, true, [&](const Ref<Object>& thing) { isMade = bool(thing); }, false);
  ASSERT_TRUE(game.Until([&] { return isMade; }));
  // Shows that the census notices the extra café; otherwise the comparison at the end would prove
  // nothing.
  EXPECT_NE(Things(), things) << "a second café in the same place";
  Leave();
  ASSERT_TRUE(Arrives());
  EXPECT_EQ(Things(), things);
}

// Another player logs in. Nothing of the first one may be left.
TEST_F(TownStory, BeginsAnewForTheNextPlayer)
{
  BeginnerGuidance::SellFlowerDefindId = daisy;
  PlantProxy::Instance()->EnQueue(Grid(48, 54));
  LikeProxy::Instance()->Refresh(daisy, 3, 20, 7, 0, 0, 0);
  game.exceptions = {"likes"};
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Ada"));
  EXPECT_EQ(BeginnerGuidance::SellFlowerDefindId, 0) << "Ada's first customer asks for Robin's flower";
  EXPECT_EQ(PlantProxy::Instance()->QueueCount(), 0);
  EXPECT_EQ(LikeProxy::Instance()->sum_total, 0);
}

TEST_F(TownStory, ComesThoughSomethingIsWrongWithItsThings)
{
  const auto things = Things();
  Leave();
  XLuaFramework::instance->luaEnv.Run(
      "patch('OutdoorDecrorationCtrller', '_OnFinish', function() error('no paint') end)"
      "patch('ThingCtrller', 'SetItem', function(self, item) error('no paper') end)",
      "test");
  // EXPECT instead of ASSERT, so that the patches are emptied even when the town fails to arrive.
  EXPECT_TRUE(Arrives());
  PatchSlot::EmptyAll();
  Leave();
  EXPECT_TRUE(Arrives());
  EXPECT_EQ(Things(), things);
}

TEST(FirstTownStory, IsSeenWithItsHouses)
{
  const TestFolder folder;
  const Server server(folder / "towns");
  Game game(server, folder / "robin");
  int bare = 0, seen = 0;
  const Delegate<void()> look = [&] {
    const auto screen = Scene::FindTag("LoadingPanel");
    // Frames before the map exists or while the loading picture covers it aren't judged. Of the
    // others, one with 19 standing things counts as bare, one with 20 as seen.
    if (!MapCtrller::I || !screen || screen->Get<LoadingPanel>()->LoadingBkgnd->enabled()) return;
    const auto stands = [](const ThingOnMap& thing) { return bool(thing.Trans); };
    (MapCtrller::I->GetThingsOnMap(stands).size() < 20 ? bare : seen)++;
  };
  TouchItems::onInputUpdate += look;
  EXPECT_TRUE(game.LogIn("Robin"));
  // The delegate refers to locals of this test, so it must be taken off before they go. That is
  // why a failed login doesn't end the test early.
  TouchItems::onInputUpdate -= look;
  EXPECT_EQ(bare, 0) << "frames";
  // Without this the test would pass even if no frame had been judged.
  EXPECT_GT(seen, 0);
}

}  // namespace
