/*
 * Checks where things may stand on the map and in the flower shop, and what the map remembers of
 * them. Fits asks the ConstructionManager as for a new thing and the map as for a dragged one, and
 * expects the same answer. WhyNot gives the reason that the player sees. The tests put things on a
 * small town and try cells at the borders of other things, roads, land and shop, then take things
 * away, turn them and look at their records.
 */
#include <gtest/gtest.h>

#include "items/goods/ItemProxy.h"
#include "tests/map/TestMap.h"

namespace {

using M = TestMap;

class PlacementTest : public testing::Test {
 protected:
  // Whether it may stand there. It must be the same for a new thing and for one that is dragged there.
  bool Fits(int defId, Grid cell) const
  {
    // CanPut answers 0 if the thing may stand there; other values are refusals.
    const bool isNew = ConstructionManager::Instance()->CanPut(defId, cell, PutItemOrient::West, {}) == 0;
    const Grid end =
        ConstructionManager::Instance()->GetConstructionEndGrid(defId, cell, PutItemOrient::West);
    PutItem item;
    item.itemInfo = ItemProxy::Instance()->GetItemInfo(defId);
    // Things for the flower shop are left out of the comparison, so for them the answer of CanPut
    // alone counts.
    if (!item.ForFlowerShop()) {
      EXPECT_EQ(town.map->IsAvailable(cell, end, item, {}), isNew);
    }
    return isNew;
  }

  static std::string WhyNot(int defId, Grid cell)
  {
    const Grid end =
        ConstructionManager::Instance()->GetConstructionEndGrid(defId, cell, PutItemOrient::West);
    return ConstructionManager::Instance()->WhyNot(defId, cell, end, {});
  }

  TestMap town;
};

TEST_F(PlacementTest, KeepsTheOpenInOrder)
{
  town.Put(M::barn, {10, 10});
  struct Case {
    int what;
    Grid cell;
    bool fits;
    const char* why;
    const char* words = "";  // the reason that the player sees
  };
  // Facing west a barn takes 3 by 2 cells, so the one at {10, 10} reaches to {12, 11}. That is why
  // {13, 10} and {10, 8} are just free. At {78, 50} it would need column 80, which is beyond the
  // open land. An unknown thing is refused without a reason.
  const Case cases[] = {{M::barn, {13, 10}, true, "beside the other"},
                        {M::barn, {12, 11}, false, "over its corner", "place_hint_taken"},
                        {M::barn, {10, 8}, true, "before it"},
                        {M::lamp, {5, 21}, false, "on the road", "place_hint_road"},
                        {M::barn, {5, 19}, false, "half on the road", "place_hint_road"},
                        {M::lamp, {79, 50}, true, "at the end of the open land"},
                        {M::barn, {78, 50}, false, "half on locked land", "place_hint_land"},
                        {M::lamp, {100, 50}, false, "beyond all land", "place_hint_land"},
                        {M::bookshelf, {30, 30}, false, "of the flower shop", "place_hint_shop"},
                        {99, {30, 30}, false, "unknown"}};
  for (const Case& c : cases) {
    EXPECT_EQ(Fits(c.what, c.cell), c.fits) << c.why;
    EXPECT_EQ(WhyNot(c.what, c.cell), c.words) << c.why;
  }
}

TEST_F(PlacementTest, PlantsOnlyOnFreeBeds)
{
  const auto bed = town.Put(M::bed, {30, 30});
  const auto plants = [&](Grid cell) {
    return ConstructionManager::Instance()->CanPut(M::tulip, cell, PutItemOrient::West, {}) == 0;
  };
  EXPECT_FALSE(plants({35, 30})) << "grass";
  EXPECT_TRUE(plants({30, 30}));

  // A minimal flower of one cell, enough for the map to file it under the bed's first cell.
  struct Tulip : PutItem {
    int itemDefId() const override { return M::tulip; }
    Grid startGrid() const override { return {30, 30}; }
    Grid endGrid() const override { return {30, 30}; }
  };
  town.map->PutThing(std::make_shared<Tulip>(), false, {}, false);
  EXPECT_FALSE(plants({30, 30}));
  EXPECT_TRUE(town.map->GetFlowerByGrid({30, 30}));
  EXPECT_FALSE(town.map->GetField({31, 30})) << "a bed is known by its first cell";
}

TEST_F(PlacementTest, SortsThingsIntoTheFlowerShop)
{
  const auto shop = town.PutShop();
  // The cases below need an open shop, so there is no point in going on without it.
  ASSERT_TRUE(shop && shop->IsAvailable());
  struct Case {
    int what;
    Grid cell;
    bool fits;
    const char* why;
  };
  const Case cases[] = {
      {M::stand, {53, 68}, true, "on the floor"},       {M::stand, {54, 70}, false, "inside the door"},
      {M::stand, {54, 72}, false, "in the wall"},       {M::stand, {30, 30}, false, "on the meadow"},
      {M::bookshelf, {51, 68}, false, "half outside"},  {M::lamp, {53, 68}, false, "a street lamp inside"},
      {M::paper, {54, 72}, true, "on the wall"},        {M::paper, {53, 68}, false, "on the floor"},
      {M::window, {55, 68}, true, "on the right wall"}, {M::door, {55, 69}, true, "in the door"},
      {M::door, {55, 68}, false, "beside the door"},    {M::floor, {54, 70}, true, "inside the door too"}};
  for (const Case& c : cases) EXPECT_EQ(Fits(c.what, c.cell), c.fits) << c.why;
  EXPECT_EQ(WhyNot(M::stand, {54, 70}), "place_hint_walls");

  town.Put(M::stand, {53, 68});
  EXPECT_FALSE(Fits(M::stand, {53, 68}));
  EXPECT_TRUE(Fits(M::carpet, {53, 68})) << "it lies on another layer";
}

TEST_F(PlacementTest, FreesTheCellsOfWhatIsTakenAway)
{
  const auto barn = town.Put(M::barn, {10, 10});
  EXPECT_FALSE(Fits(M::lamp, {12, 11}));
  // The thing is named by its first cell, but the cells it covered must become free as well, such
  // as its far corner {12, 11}.
  town.map->DestroyAndRemoveThing(ThingType::Warehouse, {10, 10}, PutItemLayer::Building);
  EXPECT_TRUE(Fits(M::lamp, {12, 11}));
  EXPECT_FALSE(BuildingProxy::Instance()->GetBuidlingByGrid({10, 10}, 3));
}

TEST_F(PlacementTest, KeepsRecordsWithTheirThings)
{
  const auto barn = town.Put(M::barn, {10, 10});
  town.Put(M::barn, {10, 10});
  const auto records =
      town.map->GetThingsOnMap([](const ThingOnMap& thing) { return thing.DefID == M::barn; });
  ASSERT_EQ(records.size(), 1u) << "the same thing twice";
  ThingOnMap& record = *records[0];
  EXPECT_TRUE(record.IsIn({12, 11}));
  barn->Rotate();
  EXPECT_EQ(barn->orient(), PutItemOrient::East);
  // Turning the barn swaps its sides from 3 by 2 to 2 by 3. Once the record is updated, {12, 11}
  // lies outside and {11, 12} inside.
  record.UpdateItem(*barn);
  EXPECT_FALSE(record.IsIn({12, 11}));
  EXPECT_TRUE(record.IsIn({11, 12}));

  record.Start = {5, 7};
  // The rows run from 7 down to 5, so IsIn has to put the corners in order before it can find row
  // 6.
  record.End = {6, 5};  // with the other corner first
  EXPECT_TRUE(record.IsIn({5, 6}));
  EXPECT_FALSE(record.IsIn({4, 6}));
}

}  // namespace
