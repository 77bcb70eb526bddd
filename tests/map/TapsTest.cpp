/*
 * Presses on the map in simulated time and counts what comes of it: a click or release on the
 * pressed thing, or a tap on the ground that arrives through Messenger. The fixture puts one thing
 * under the finger by way of the static TouchItems::pressed, and the tests change how long the
 * press lasts, whether the thing can be lifted, and whether the mask says window or map at each
 * end of the press. MapStatus and TouchItems outlive a test, so the destructor resets both.
 */
#include <gtest/gtest.h>

#include "core/news/Messenger.h"
#include "map/ground/MapStatus.h"
#include "map/things/ThingCtrller.h"
#include "session/DataManager.h"
#include "tests/TestTime.h"
#include "tests/map/TestMap.h"
#include "ui/drag/tk2dUIItemWrapper.h"

namespace {

class TapsTest : public testing::Test {
 protected:
  TapsTest()
  {
    thing = Object::New("thing");
    TouchItems::pressed = thing->Add<TouchItem>();
    tk2dUIItemWrapper::AddClick(thing, [this] { clicks++; });
    tk2dUIItemWrapper::AddRelease(thing, [this] { releases++; });
    Messenger::AddListener(MapEvent::MAP_CLICK, onGround);
    town.map->bInitedData = true;
  }
  ~TapsTest() override
  {
    // The delegate captures this, so it has to leave Messenger before the fixture is gone.
    Messenger::RemoveListener(MapEvent::MAP_CLICK, onGround);
    status->ChangeUIMaskStatus(MapEvent::HoverMapErea);
    status->LeaveDrag();
    TouchItems::Clear();
  }
  // The time between down and up passes in steps of 0.01 s, so code that watches the press sees
  // many short frames and not one jump.
  void Press(double seconds)
  {
    town.map->OnMapDown({});
    time.Pass(seconds, 0.01);
    town.map->OnMapUp({});
  }

  TestTime time;
  TestMap town;
  MapStatus* status = MapStatus::Instance();
  Ref<Object> thing;
  int clicks = 0, releases = 0, groundTaps = 0;
  const CallbackDelegate onGround = [this](const std::string&, const Args&) { groundTaps++; };
};

// A longer press lifts a thing, so it's no tap. On everything else it's one.
TEST_F(TapsTest, AreShortOnWhatCanBeLifted)
{
  Press(0.4);
  EXPECT_EQ(std::vector({clicks, releases, groundTaps}), std::vector({1, 1, 0}));

  DataManager::Instance()->_ = std::make_shared<GameInitAck>();
  const auto barn = thing->Add<ThingCtrller>();
  barn->uiItem = TouchItems::pressed;
  barn->SetItem(town.Put(TestMap::barn, {10, 10}));
  Press(0.45);
  EXPECT_EQ(std::vector({clicks, releases, groundTaps}), std::vector({2, 2, 0}));
  // The limit lies between 0.45 and 0.6 s. Past it no click comes, but the release does, and the
  // ground hears a tap: {2, 2, 0} becomes {2, 3, 1}.
  Press(0.6);
  EXPECT_EQ(std::vector({clicks, releases, groundTaps}), std::vector({2, 3, 1}));

  // With nothing under the finger, only the count for the ground may rise.
  TouchItems::pressed = {};
  Press(0.1);
  EXPECT_EQ(std::vector({clicks, releases, groundTaps}), std::vector({2, 3, 2}));
}

TEST_F(TapsTest, ReachTheMapOnlyBesideWindows)
{
  status->ChangeUIMaskStatus(MapEvent::PressUIErea);
  Press(0.1);
  EXPECT_EQ(clicks, 0);
  status->ChangeUIMaskStatus(MapEvent::HoverMapErea);
  town.map->OnMapDown({});
  status->ChangeUIMaskStatus(MapEvent::PressUIErea);
  town.map->OnMapUp({});
  EXPECT_EQ(std::vector({clicks, releases}), std::vector({0, 1})) << "moved from the map to a window";
  // Starts from zero again, so that the check below sees only the press that begins on a window.
  groundTaps = 0;
  town.map->OnMapDown({});
  status->ChangeUIMaskStatus(MapEvent::HoverMapErea);
  town.map->OnMapUp({});
  EXPECT_EQ(std::vector({clicks, groundTaps}), std::vector({0, 0})) << "moved from a window to the map";
  status->EnterDrag();
  status->LeaveDecorate();  // this ends decorating, not the drag
  EXPECT_TRUE(status->IsDraging());
  Press(0.1);
  EXPECT_EQ(clicks, 1) << "what is dragged stays in hand wherever the finger is";
  status->LeaveDrag();
  status->ChangeUIMaskStatus(MapEvent::HoverMapErea);
  EXPECT_TRUE(status->IsClickable());

  // When the town is left, the drag ends too.
  status->EnterDrag();
  town.map->ClearAllThings();
  EXPECT_FALSE(status->IsDraging());
}

}  // namespace
