/*
 * Lets one customer walk through a test town, enter the flower shop, buy and leave, while the
 * tests put things in the way or take them away. Come starts a visit and Until runs frames through
 * Step until a condition holds or the time is up. Step also checks the customer's cell in each
 * frame, so a walk through a wall or a lamp fails any test that uses it. The door events are
 * collected in `doors`, and leaving sets `hasLeft`.
 */
#include <gtest/gtest.h>

#include <set>

#include "core/grid/CommonItemID.h"
#include "core/news/Messenger.h"
#include "customers/NPCCtrller2.h"
#include "customers/NPCEnterTownState.h"
#include "customers/NPCManager2.h"
#include "customers/NPCTownWays.h"
#include "shop/FlowerShopOpenDoorEvent.h"
#include "tests/TestTime.h"
#include "tests/map/TestMap.h"

namespace {

using Grids = std::vector<Grid>;

// A town with a flower shop, and a customer without pictures who walks fast.
class CustomersTest : public testing::Test {
 protected:
  CustomersTest()
  {
    // NPCTownWays outlives the fixture, so ways from another town are cleared here and once more
    // at the end.
    NPCTownWays::Instance()->Clear();
    shop = town.PutShop();
    elsie = Object::New("Elsie")->Add<NPCCtrller2>();
    elsie->m_GOPosRoot = Object::New("feet", elsie->object());
    elsie->m_GOPosRoot->localPosition = {0, 0.64f};
    elsie->m_WalkSpeed = 8;
    elsie->leaveTownCallback = [this](int, const auto&) { hasLeft = true; };
    for (const std::string& event : {FlowerShopOpenDoorEvent::OpenDoor, FlowerShopOpenDoorEvent::CloseDoor})
      Messenger::AddListener(event, onDoor);
  }
  ~CustomersTest() override
  {
    // `onDoor` writes to this fixture, so it has to leave the messenger before the members are
    // destroyed.
    for (const std::string& event : {FlowerShopOpenDoorEvent::OpenDoor, FlowerShopOpenDoorEvent::CloseDoor})
      Messenger::RemoveListener(event, onDoor);
    NPCTownWays::Instance()->Clear();
  }

  // Starts a visit at the entrance; without `buy` there is nothing to purchase. The data takes the
  // shop from the `shop` member, which must be up to date by then.
  void Come(Grid entrance, const NPCBuyInfoPtr& buy = nullptr)
  {
    const auto data = std::make_shared<NPCConfigData>();
    data->defId = 99010002;
    data->flowerShopCtrller = shop;
    data->verdaniaEntrance = {entrance};
    data->shopDoors = CommonItemID::DoorsPosition;
    data->lifeTime = {20, 20};
    data->idleStayTime = {0.5f, 0.5f};
    elsie->StartState(data);
    elsie->SetBuyInfo(buy);
  }
  // Runs one frame. The customer must never stand in a thing or a wall.
  void Step()
  {
    // The search for ways is driven by hand, once before each frame.
    NPCTownWays::Instance()->Search();
    time.Pass(0.05, 0.05);
    if (!elsie->currentGrid() || hasLeft) return;
    const Grid cell = *elsie->currentGrid();
    const auto& doors = CommonItemID::DoorsPosition;
    const bool isAtDoor = std::find(doors.begin(), doors.end(), cell) != doors.end();
    // The shop itself is left out, since a customer inside it would always stand in that thing.
    // Its walls are checked separately below, except at the door cells.
    const ThingOnMapPtr thing = town.map->GetThingOnMap([&](const ThingOnMap& one) {
      return one.Type != ThingType::FlowerShop && one.Layer == PutItemLayer::Building && one.IsIn(cell);
    });
    EXPECT_FALSE(thing) << cell.ToString();
    EXPECT_TRUE(isAtDoor || shop->IsOverlapsWallAreas(cell, cell) != 1) << cell.ToString();
  }
  bool Until(const std::function<bool()>& isSo, double seconds = 90)
  {
    // The condition is checked before each step and once more at the end, so it may be called
    // twice for the same frame and must bear that.
    for (double left = seconds; left > 0 && !isSo(); left -= 0.05) Step();
    return isSo();
  }
  static NPCBuyInfoPtr Purchase(Grid stand)
  {
    auto buy = std::make_shared<NPCBuyInfo>();
    buy->fsDefId = TestMap::stand;
    buy->fsGrid = stand;
    buy->flowerDefId = TestMap::tulip;
    return buy;
  }

  TestTime time;
  TestMap town;
  Ref<FlowerShopCtrller> shop;
  Ref<NPCCtrller2> elsie;
  bool hasLeft = false;
  std::string doors;
  const CallbackDelegate onDoor = [this](const std::string& event, const Args&) {
    // One passage through the door reads "<>", so a visit with entry and exit gives "<><>".
    doors += event == FlowerShopOpenDoorEvent::OpenDoor ? "<" : ">";
  };
};

}  // namespace

TEST_F(CustomersTest, ComeRoundOneCorner)
{
  Come({60, 21});
  const Grids& way = elsie->listShopPath();
  EXPECT_EQ(way, (Grids{{60, 21}, {56, 21}, {56, 69}}));
  // Cells compare by whole numbers, but the last point keeps its fraction within row 69.
  EXPECT_FLOAT_EQ(way.back().SingleY(), 69.7f);
  EXPECT_EQ(elsie->outdoorOpenPos(), Grid(56, 67));
  EXPECT_EQ(elsie->innerDoorOpenPos(), Grid(54, 70));
  Come({70, 69});
  EXPECT_EQ(elsie->listShopPath(), (Grids{{70, 69}, {56, 69}})) << "none is needed";

  const Grids whole{{0, 0}, {4, 0}, {4, 4}, {8, 4}};
  const auto rest = [&](Grid start) { return NPCEnterTownState::RestOfWay(whole, start); };
  EXPECT_EQ(rest({0, 0}), whole);
  // (4, 2) lies on the second leg, so the points before it are dropped. A start beside the way, as
  // (9, 5), goes on to the last point.
  EXPECT_EQ(rest({4, 2}), (Grids{{4, 2}, {4, 4}, {8, 4}}));
  EXPECT_EQ(rest({9, 5}), (Grids{{9, 5}, {8, 4}}));
}

TEST_F(CustomersTest, LookWhereTheyGo)
{
  const struct {
    Vec3 way;
    NPCDirectionType direction;
    bool isFlipX, isTurnBack;
  } cases[] = {
      {{-1, 0}, NPCDirectionType::LeftDown, false, false},
      {{-1, -1}, NPCDirectionType::LeftDown, false, false},
      {{0, 1}, NPCDirectionType::LeftUp, true, true},
      {{1, 1}, NPCDirectionType::RightUp, false, true},
      {{1, 0}, NPCDirectionType::RightDown, true, false},
  };
  for (const auto& one : cases) {
    // Each case gets a new object, so that no former direction can influence the result.
    NPCDirectionCtrller looks;
    const NPCDirectionInfo info = looks.ChangeDirection(one.way);
    EXPECT_EQ(looks.direction(), one.direction);
    EXPECT_EQ(info.isFlipX, one.isFlipX);
    EXPECT_EQ(info.isTurnBack, one.isTurnBack);
  }
  // A customer who stands lower on a cell is drawn in front.
  Come({60, 21});
  elsie->object()->SetPosition(Vec3(elsie->currentGrid()->Position()));
  const int middle = elsie->priority();
  // The division drops the lower digits of the priority. It rises from 25 to 30 thousand when the
  // customer stands two units lower.
  EXPECT_EQ(middle / 1000, 25);
  elsie->object()->SetPosition(Vec3(elsie->currentGrid()->Position() - Vec2(0, 2)));
  EXPECT_EQ(elsie->priority() / 1000, 30);
}

TEST_F(CustomersTest, BuyAndCarryItHome)
{
  town.Put(TestMap::stand, {52, 69});
  int sales = 0;
  const NPCBuyInfoPtr buy = Purchase({52, 69});
  buy->callback = [&] {
    sales++;
    // The failing callback must neither stop the customer nor be called again: one sale is counted
    // and the walk home goes on.
    throw std::runtime_error("a till that fails");
  };
  Come({60, 21}, buy);
  ASSERT_TRUE(Until([&] { return elsie->isInShop(); }));
  EXPECT_EQ(doors, "<>");
  ASSERT_TRUE(Until([&] { return elsie->ownGoods() != nullptr; }));
  // The distances in X and Y add up to 1, so the customer stands directly beside the stand,
  // neither on it nor diagonal to it.
  EXPECT_EQ(std::abs(elsie->currentGrid()->X() - 52) + std::abs(elsie->currentGrid()->Y() - 69), 1);
  ASSERT_TRUE(Until([&] { return hasLeft; }));
  EXPECT_EQ(sales, 1);
  EXPECT_EQ(doors, "<><>");
  EXPECT_EQ(*elsie->currentGrid(), Grid(60, 21));
}

// The stand is changed while a customer walks to it. The customer must go on, walk around things, and go home
// at the end.
TEST_F(CustomersTest, BearAStandThatChanges)
{
  const Grid place(52, 71), elsewhere(52, 68);
  const auto remove = [&] {
    // The type of a thing is the part of its id above the millions.
    town.map->DestroyAndRemoveThing(ThingType(TestMap::stand / 1'000'000), place, PutItemLayer::Building);
  };
  const struct {
    std::string what;
    std::function<void()> change;
    bool buys;
  } cases[] = {
      {"moved",
       [&] {
         remove();
         town.Put(TestMap::stand, elsewhere);
       },
       true},
      {"walled in",
       [&] {
         // The lamps take three of the four cells beside the stand and leave (52, 72), so a
         // purchase is still expected.
         town.Put(TestMap::lamp, {53, 71});
         town.Put(TestMap::lamp, {52, 70});
         town.Put(TestMap::lamp, {51, 71});
       },
       true},
      {"gone", remove, true},
      {"emptied", [&] { elsie->SetBuyInfo(nullptr); }, false},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(one.what);
    town.map->ClearAllThings();
    MapCtrller::IsInitPut = false;
    // Clearing the map took the old shop away. Come needs the new one, so it is put before the
    // visit starts.
    shop = town.PutShop();
    town.Put(TestMap::stand, place);
    // Left at true from the former case, this would turn off the checks in Step and end the last
    // wait at once.
    hasLeft = false;
    Come({60, 21}, Purchase(place));
    ASSERT_TRUE(Until([&] { return elsie->isInShop(); }));
    one.change();
    bool hasBought = false;
    ASSERT_TRUE(Until([&] {
      // Goods count if they were seen in any frame, whether or not the customer still has them on
      // leaving.
      hasBought |= elsie->ownGoods() != nullptr;
      return hasLeft;
    }));
    EXPECT_EQ(hasBought, one.buys);
  }
}

TEST_F(CustomersTest, GoRoundWhatIsPutBeforeThem)
{
  Come({60, 21});
  ASSERT_TRUE(Until([&] { return elsie->currentGrid()->Y() > 30; }));
  // The customer is on the long leg along column 56 towards row 69 and has to find another way
  // while walking.
  town.Put(TestMap::barn, {55, 40});
  ASSERT_TRUE(Until([&] { return elsie->isInShop(); }));

  ASSERT_TRUE(Until([&] { return elsie->currentGrid()->X() < 53; }));
  // With these things before the door the customer can't leave the shop. Meanwhile it must walk around, and
  // leave when there is room again.
  for (const Grid cell : {Grid(53, 69), Grid(53, 70), Grid(54, 71), Grid(54, 68)})
    town.Put(TestMap::lamp, cell);
  std::set<std::string> seen;
  EXPECT_FALSE(Until(
      [&] {
        // More than one cell in the set proves that the customer kept moving while shut in.
        seen.insert(elsie->currentGrid()->ToString());
        return hasLeft;
      },
      40));
  EXPECT_GT(seen.size(), 1u);
  town.map->DestroyAndRemoveThing(ThingType(TestMap::lamp / 1'000'000), {53, 70}, PutItemLayer::Building);
  EXPECT_TRUE(Until([&] { return hasLeft; }));
}

// A customer between things on all sides can't walk, but must still disappear after some time.
TEST_F(CustomersTest, GetAwayFromAPocket)
{
  // No stand is put at (50, 66); the purchase just draws the customer into the shop.
  Come({60, 21}, Purchase({50, 66}));
  ASSERT_TRUE(Until([&] { return elsie->isInShop() && elsie->currentGrid()->X() < 53; }));
  const Grid at = *elsie->currentGrid();
  // The four neighbours in X and Y are enough to shut the customer in.
  for (const Grid step : {Grid(1, 0), Grid(-1, 0), Grid(0, 1), Grid(0, -1)})
    town.Put(TestMap::lamp, at + step);
  EXPECT_TRUE(Until([&] { return hasLeft; }, 120));
}
