/*
 * Checks how an item id decides what a thing becomes. ThingKinds gives the name of the art and the
 * controller, ConstructionManager adds that controller to an object, and UtilityItemManager puts
 * crops and trees on the map. A refused thing raises no error in these tests, so they notice it by
 * counting what stands on the TestMap.
 */
#include "config/data/buildings.h"
#include "config/data/ground.h"
#include "map/things/ThingKinds.h"

#include <gtest/gtest.h>

#include "building/DecorationCtrllers.h"
#include "building/DepotCtrller.h"
#include "farm/FlowerCtrller.h"
#include "farm/TreeCtrller.h"
#include "map/things/UtilityItemManager.h"
#include "tests/map/TestMap.h"

namespace {

using M = TestMap;

class ThingKindsTest : public testing::Test {
 protected:
  // Carries nothing but the item info, which is enough to look up the kind.
  static PutItem Item(int defId)
  {
    PutItem item;
    item.itemInfo = std::make_shared<ItemInfo>(defId, nullptr);
    return item;
  }
  // Puts a thing as after a drag onto the map, so it may be refused.
  void Put(const PutItemPtr& item) { UtilityItemManager::Instance()->Put(item, false, {}, false); }
  size_t Count(ThingType type) const
  {
    return town.map->GetThingsOnMap([&](const ThingOnMap& thing) { return thing.Type == type; }).size();
  }

  TestMap town;
};

TEST_F(ThingKindsTest, GiveThingsTheirControllersAndCommonArt)
{
  constexpr int counter = 23030003, workshop = 25010001, axe = 41010001;
  struct Case {
    int what;
    // Null means that AddCtrller has to return nothing for this id.
    const std::type_info* controller;
    std::string art;
  };
  const Case cases[] = {{M::lamp, &typeid(OutdoorDecrorationCtrller), "OutdoorDecrorationThing"},
                        {M::bookshelf, &typeid(IndoorDecrorationCtrller), "IndoorDecrorationThing"},
                        {counter, &typeid(SpecialIndoorDecrorationCtrller), "IndoorDecrorationThing"},
                        {M::barn, &typeid(DepotCtrller), ""},
                        {axe, nullptr, ""}};
  for (const Case& c : cases) {
    const auto made = ConstructionManager::Instance()->AddCtrller(Item(c.what), Object::New("thing"));
    ASSERT_EQ(bool(made), c.controller != nullptr) << c.what;
    const ThingCtrller* controller = made.get();
    // typeid on a dereferenced pointer gives the dynamic type, so a class derived from the
    // expected one fails too. The null check must come first, because typeid throws on a null
    // pointer.
    EXPECT_TRUE(!controller || typeid(*controller) == *c.controller) << c.what;
    EXPECT_EQ(ThingKinds::Of(Item(c.what)).art, c.art) << c.what;
  }
  EXPECT_EQ(ThingKinds::Of(Item(workshop)).art, "BuildingWorkmenThing");
}

TEST_F(ThingKindsTest, AreSaidOnce)
{
  constexpr int nobodys = 98760001;
  // Making a Kind registers it, and two of them may each tell one half about the same id: here the
  // first gives the art and the second the controller, and Of returns both. Telling the art again
  // with another value throws.
  const ThingKinds::Kind first(nobodys, {.art = "one"});
  const ThingKinds::Kind second(nobodys, {.controller = ThingKinds::Add<SimpleWallCtrller>});
  EXPECT_EQ(ThingKinds::Of(Item(nobodys)).art, "one");
  EXPECT_TRUE(ThingKinds::Of(Item(nobodys)).controller);
  EXPECT_THROW(ThingKinds::Kind(nobodys, {.art = "other"}), std::logic_error);
}

TEST_F(ThingKindsTest, PutCropsAndTreesAsWhatTheyAre)
{
  Vd_plant_cropConfig crop;
  crop.seedId = M::tulip;
  const auto tulip = std::make_shared<FlowerPutItem>();
  tulip->plantInfo = std::make_shared<PlantInfo>(PlantInfo{&crop, {}, {}, {30, 30}});
  Put(tulip);
  EXPECT_EQ(Count(ThingType::Flower), 0u) << "without a bed";
  town.Put(M::bed, {30, 30});
  // The same item is put a second time, so the new bed is the only thing that can have changed the
  // outcome.
  Put(tulip);
  EXPECT_TRUE(town.map->GetFlowerByGrid({30, 30}));

  Vd_building_fruiterConfig fruiter;
  fruiter.fruiterId = M::tree;
  const auto tree = std::make_shared<TreePutItem>();
  // (31, 31) is the far corner of the 2 by 2 bed put at (30, 30), so the tree meets a taken cell
  // although the bed starts elsewhere.
  tree->treeInfo = std::make_shared<TreeInfo>(TreeInfo{&fruiter, {}, {}, {31, 31}});
  Put(tree);
  EXPECT_EQ(Count(ThingType::Trees), 0u) << "on the bed";
  tree->MoveTo({40, 40});
  Put(tree);
  EXPECT_EQ(Count(ThingType::Trees), 1u);
}

}  // namespace
