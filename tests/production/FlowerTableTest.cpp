/*
 * Checks that the records of a flower table become slots with products, that the parts of a recipe
 * become materials, and that a picture gets the right size for its panel. The first two tests fill
 * the config tables of a TestTown before they enter it. The slot test also puts its records into
 * the server's answer beforehand, and then reads the outcome from BuildingWorkmenProxy. The
 * picture test calls a static function and needs no town.
 */
#include <gtest/gtest.h>

#include "config/data/items.h"
#include "core/time/ServerTime.h"
#include "net/records/making.h"
#include "production/bouquets/FlowerMakeTablePanel.h"
#include "production/bouquets/FlowerTableProductConfig.h"
#include "production/making/BuildingWorkmenInfo.h"
#include "production/making/BuildingWorkmenProxy.h"
#include "tests/TestTown.h"

namespace {

constexpr int bouquetTable = 27010001, posy = 43010001, tulip = 40010001, daisy = 40010002, now = 1000;

// Three products in a table with two slots. The last one isn't finished yet.
TEST(FlowerTableTest, FindsASlotForEachBouquet)
{
  TestTown town;
  Vd_flower_workbenchConfig bench;
  bench.flowerWorkbenchId = bouquetTable;
  bench.flowerArrangementLists = {posy};
  bench.produceListUnlocks = {1};
  bench.produceQueueLimit = 4;
  bench.produceQueueOwen = 1;
  Vd_flower_arrangementConfig recipe;
  recipe.flowerArrangementId = recipe.itemDefId = posy;
  recipe.productCount = 1;
  town.tables.Add<Vd_flower_workbenchConfig>({bench}).Add<Vd_flower_arrangementConfig>({recipe});
  // The town gives the placed table this number, and the building and queue records below repeat
  // it to belong to that table.
  const int number = town.Place(bouquetTable, {10, 10})->decorId;
  town.ack.flowerBuildingList["a"] = std::make_shared<Vo::FlowerBuilding>(Vo::FlowerBuilding{1, number, 1});
  Vo::FlowerQueue queue{1, number, {{"9", 1}}};  // names a product that doesn't exist any more
  for (int i = 1; i <= 3; i++) {
    const std::string id = std::to_string(i);
    queue.produceArray[id] = i;
    // The ends are 985, 995 and 1005. With the clock at 1000, two products are done and the third
    // is still being made.
    const Vo::FlowerProduceInfo making{i, 1, posy, "", now - 25 + 10 * i, 0, 0};
    town.ack.flowerProduceList[id] = std::make_shared<Vo::FlowerProduceInfo>(making);
  }
  town.ack.flowerQueueList["q"] = std::make_shared<Vo::FlowerQueue>(queue);
  town.ack.flowerArrangementList[posy] =
      std::make_shared<Vo::FlowerArrangement>(Vo::FlowerArrangement{1, posy, 7});
  ServerTime::Instance()->SetServerSecond(now);
  town.Enter();

  const auto state = BuildingWorkmenProxy::Instance()->GetBuildingWorkmenInfo("10x10");
  ASSERT_TRUE(state);
  EXPECT_EQ(state->produces.at(0)->ProduceCount, 7);
  // produceQueueOwen gives one slot and the FlowerBuilding record adds another.
  EXPECT_EQ(state->slotQueue->unLockSlotNum(), 2);
  const auto& slots = state->slotQueue->slots;
  ASSERT_TRUE(slots[0]->workingProduce());
  EXPECT_EQ(slots[0]->workingProduce()->endTime, now + 5);
  EXPECT_EQ(slots[0]->produceList.size(), 2u);
  EXPECT_EQ(slots[1]->produceList.size(), 1u);
  EXPECT_EQ(BuildingWorkmenProxy::Instance()->GetDoneProduces(state).size(), 2u);
}

TEST(FlowerTableTest, TakesEachPartByItself)
{
  TestTown town;
  town.tables.Add<Vd_flower_partConfig>({{1, tulip, 2, "", ""}, {2, daisy, 3, "", ""}});
  town.Enter();
  Vd_flower_arrangementConfig recipe;
  recipe.flowerRequirement_1s = {0, 1, 99};  // 0 stands for no part, and there is no part 99
  recipe.flowerRequirement_3s = {2, 1};
  recipe.exp = 4;
  const FlowerTableProductConfig bouquet(recipe);
  std::vector<std::pair<int, int>> materials;
  for (const EntityData& material : bouquet.needMaterial())
    materials.emplace_back(material.itemDefId, material.count);
  // Part 1 is needed twice and stays two entries instead of one with the count 4. The order is
  // that of the requirement lists, and 0 and 99 add nothing.
  EXPECT_EQ(materials, (std::vector<std::pair<int, int>>{{tulip, 2}, {daisy, 3}, {tulip, 2}}));
  EXPECT_EQ(bouquet.exp(), 4);
}

TEST(FlowerTableTest, FitsPictures)
{
  // The width becomes 390 and the height keeps the ratio: 200 by 100 gives 100 * 390 / 200 = 195.
  // Small pictures grow too, and the height may exceed 390.
  const struct {
    int width, height;
    Vec2 shown;
  } cases[] = {{390, 200, {390, 200}},
               {200, 100, {390, 195}},
               {1000, 1000, {390, 390}},
               {128, 128, {390, 390}},
               {390, 600, {390, 600}}};
  for (const auto& picture : cases)
    EXPECT_EQ(FlowerMakeTablePanel::Fit(picture.width, picture.height), picture.shown) << picture.width;
}

}  // namespace
