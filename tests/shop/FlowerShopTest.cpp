/*
 * Puts a corner shop on a test map and checks the cells its walls and floor take, where customers
 * may walk, when its door is open and how it shows on locked land. The tests ask the shop itself
 * for its cells, and the map for the shop's record and cached info. The door is driven by
 * broadcast events alone.
 */
#include <gtest/gtest.h>

#include "core/news/Messenger.h"
#include "shop/FlowerShopOpenDoorEvent.h"
#include "shop/FlowerShopThingInfo.h"
#include "tests/map/TestMap.h"

namespace {

using Grids = std::vector<Grid>;

// Both ends count. The cells come out by x and then by y, the order that Sort gives, so the result
// can be compared with a sorted list as it is.
Grids Rectangle(Grid from, Grid to)
{
  Grids cells;
  for (int x = from.X(); x <= to.X(); x++) {
    for (int y = from.Y(); y <= to.Y(); y++) cells.emplace_back(x, y);
  }
  return cells;
}

void Sort(Grids& cells)
{
  std::sort(cells.begin(), cells.end(),
            [](const Grid& a, const Grid& b) { return std::pair(a.X(), a.Y()) < std::pair(b.X(), b.Y()); });
}

}  // namespace

// The shop has 4 cells along the left wall and 6 along the right one, both with the corner. A door is two
// cells wide.
TEST(FlowerShopTest, GrowsToTheFrontOfItsCorner)
{
  TestMap town;
  const auto shop = town.PutShop();
  EXPECT_EQ(shop->LeftWallGrids(), (Grids{{54, 72}, {53, 72}, {52, 72}}));
  // The wall runs from y 72 down to 67. The corner and the two door cells, 70 and 69, are left
  // out, which leaves three.
  EXPECT_EQ(shop->RightWallGrids(), (Grids{{55, 71}, {55, 68}, {55, 67}}));
  ASSERT_EQ(shop->FloorGrids().size(), 15u);
  EXPECT_EQ(shop->FloorGrids()[1], Grid(54, 70));
  const ThingOnMapPtr record = town.map->GetFlowerShopThing();
  EXPECT_EQ(record->Start, Grid(51, 66));
  EXPECT_EQ(record->End, Grid(55, 72));
  EXPECT_EQ(town.map->GetThingsOnMap([](const ThingOnMap&) { return true; }).size(), 1u);
}

TEST(FlowerShopTest, TellsCustomersWhereTheyCanWalk)
{
  TestMap town;
  town.PutShop();
  town.Put(TestMap::bookshelf, {52, 68});
  town.Put(TestMap::carpet, {54, 68});
  auto info = town.map->GetFlowerShopThingInfoCache();
  ASSERT_TRUE(info);
  EXPECT_EQ(info->door, (Grids{{55, 69}, {55, 70}}));
  EXPECT_EQ(info->things.size(), 2u);
  Grids free = Rectangle({51, 66}, {54, 71});
  // 4 x 6 cells make 24. The bookshelf covers two of them, so 22 stay free; the carpet blocks
  // none.
  std::erase_if(free, [](const Grid& cell) { return cell == Grid(52, 68) || cell == Grid(53, 68); });
  Sort(info->validGrids);
  EXPECT_EQ(info->validGrids, free);

  town.Put(TestMap::stand, {51, 70});
  EXPECT_EQ(town.map->GetFlowerShopThingInfoCache()->validGrids.size(), free.size() - 1);
}

TEST(FlowerShopTest, KeepsItsDoorOpenUntilEverybodyHasPassed)
{
  TestMap map;
  const auto shop = map.PutShop();
  const auto after = [&](const std::string& event) {
    Messenger::Broadcast(event);
    return shop->IsDoorOpen();
  };
  using Door = FlowerShopOpenDoorEvent;
  EXPECT_FALSE(shop->IsDoorOpen());
  EXPECT_TRUE(after(Door::OpenDoor));
  EXPECT_TRUE(after(Door::OpenDoor));
  // The door was opened twice, so the first close leaves one opening outstanding.
  EXPECT_TRUE(after(Door::CloseDoor));
  EXPECT_FALSE(after(Door::CloseDoor));
}

TEST(FlowerShopTest, IsShownBeforeItOpens)
{
  TestMap town;
  const auto land = BlockProxy::Instance()->GetBlockById(1);
  land->bUnlock = false;
  const auto shop = town.PutShop();
  EXPECT_FALSE(shop->IsAvailable());
  EXPECT_TRUE(shop->GetOpenGrides().empty());
  const auto sprite = [&] {
    const auto pieces = shop->object()->GetInChildren<FlowerShopDeco>();
    return pieces.back()->Sprites[1]->object()->Get<MapSprite>();
  };
  EXPECT_EQ(sprite()->color.r, 0) << "gray";
  // Counted while the land is locked, to show that unlocking recolours the pieces instead of
  // adding a second set.
  const int pieces = shop->object()->childCount();

  land->bUnlock = true;
  town.map->UnlockBlockCallback(land);
  EXPECT_TRUE(shop->IsAvailable());
  EXPECT_FALSE(shop->GetOpenGrides().empty());
  EXPECT_EQ(sprite()->color.r, 1);
  EXPECT_EQ(shop->object()->childCount(), pieces) << "the same pieces";
}
