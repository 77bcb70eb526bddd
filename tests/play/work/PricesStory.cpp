// Nobody may get coins by only buying things and selling them again.

#include <gtest/gtest.h>

#include "config/ConfigManager.h"
#include "config/data/Prices.h"
#include "config/data/StoreType.h"
#include "config/data/buildings.h"
#include "config/data/items.h"
#include "config/data/orders.h"
#include "core/grid/CommonItemID.h"
#include "items/goods/EntityData.h"
#include "items/goods/ID.h"
#include "tests/play/game/Play.h"

namespace {

// Trade rows hold their currency as a number, so they are compared with this one. The other tables
// hold it as text, which goes through CostsCoins.
constexpr int inCoins = 1;

bool CostsCoins(const std::string& moneyType)
{
  // The amount of 1 has no effect here, since only the id is compared.
  return EntityData(moneyType, 1).itemDefId == CommonItemID::Token;
}

// The lowest price of each thing that can be bought for coins.
std::map<int, double> LowestPrices()
{
  std::map<int, double> prices;
  const auto add = [&](int thing, double price) {
    // An existing entry stays as it is, and the iterator points to it either way, so the next line
    // can lower it. Prices of 12, 9 and 10 leave 9.
    const auto known = prices.try_emplace(thing, price).first;
    known->second = std::min(known->second, price);
  };
  for (const auto* row : ConfigManager::FindAll<Vd_item_tradeConfig>()) {
    if (row->moneyType == inCoins) add(row->itemDefId, Prices::AtNeighbours(*row));
  }
  // These rows sell count pieces for one cost, so the price of a piece is a fraction: 5 coins for
  // 2 make 2.5. Rounding down to 2 would report gains that nobody can make.
  const auto addAll = [&](const auto& rows) {
    for (const auto* row : rows) {
      if (CostsCoins(row->moneyType))
        add(EntityData(row->itemId, 1).itemDefId, static_cast<double>(row->cost) / row->count);
    }
  };
  addAll(ConfigManager::FindAll<Vd_item_lucky_goodsConfig>());
  addAll(ConfigManager::FindAll<Vd_item_coc_goodsConfig>());
  for (const auto* row : ConfigManager::FindAll<Module_item_storeConfig>()) {
    // A row with a base price of zero would otherwise pull the lowest price down to nothing.
    const bool isOffered = row->priceBase > 0 && CostsCoins(row->moneyType);
    if (isOffered && row->storeType == StoreType::Others)
      add(row->itemDefId, static_cast<double>(row->priceBase) / row->count);
    else if (isOffered)
      add(row->itemDefId, Prices::InStore(*row, 0, 0));
  }
  return prices;
}

class PricesStory : public Play {};

TEST_F(PricesStory, LetNobodyGainByBuyingAndSelling)
{
  ASSERT_TRUE(game.LogIn("Robin"));
  const std::map<int, double> prices = LowestPrices();

  // No wrapping, each one alone, and each one with all gifts.
  std::vector<const Module_item_storeConfig*> wrappings, gifts;
  for (const auto* row : ConfigManager::FindAll(&Module_item_storeConfig::storeType, StoreType::Others)) {
    const bool isGift = ID::ItemSubType(row->itemDefId) == CommonItemID::GoodsGift_SubType;
    (isGift ? gifts : wrappings).push_back(row);
  }
  // Two ways to begin with, then two more for each wrapping, so the 8 below stands for three
  // wrappings. Another one in the tables needs a new number there.
  std::vector<std::vector<const Module_item_storeConfig*>> ways{{}, gifts};
  for (const auto* wrapping : wrappings) {
    ways.push_back({wrapping});
    ways.push_back(gifts);
    // This goes into the copy, so gifts stays unchanged for the next round. The wrapping comes
    // last because the failure message names the last item.
    ways.back().push_back(wrapping);
  }
  ASSERT_EQ(ways.size(), 8u);

  int most = 0;
  for (const auto* stand : ConfigManager::FindAll<Vd_building_flowershelfConfig>())
    most = std::max(most, stand->count);
  int compared = 0;
  for (const auto* sale : ConfigManager::FindAll<Vd_item_flowersellConfig>()) {
    const auto price = prices.find(sale->goodsId);
    // What can't be bought for coins has no buying price to compare.
    if (price == prices.end()) continue;
    for (const auto& way : ways) {
      double paid = price->second;
      std::vector<int> added;
      for (const auto* row : way) {
        paid += prices.at(row->itemDefId);
        added.push_back(row->priceForSale);
      }
      // The tip is added once for the whole sale, so the gain of a piece can change with the
      // count. Flowers at 10 in paper at 2 cost 36 for three, and the stand may bring 36 but no
      // more.
      for (int count = 1; count <= most; count++) {
        EXPECT_LE(count * Prices::OnStand(*sale, added) + Prices::Tip(*sale, count), count * paid)
            << count << " of " << sale->goodsId << " on a stand, in "
            << (way.empty() ? 0 : way.back()->itemDefId);
        compared++;
      }
    }
  }
  // With empty tables the loops would compare nothing and the test would pass.
  EXPECT_GT(compared, 1000);

  for (const auto* row : ConfigManager::FindAll(&Vd_item_tradeConfig::moneyType, inCoins)) {
    for (int count = 1; count <= row->countLimit; count++) {
      // Goes down from the upper limit to the highest sum that isn't too dear.
      int asked = count * row->priceLimitHigh;
      while (Prices::IsTooDear(asked, count * row->priceLimitHigh)) asked--;
      // The price is there, because LowestPrices takes in the same rows.
      EXPECT_LE(asked, count * prices.at(row->itemDefId))
          << count << " of " << row->itemDefId << " on the market";
    }
  }
}

// A letter comes once, and may pay for the trouble too. This compares what letters ask and pay at their own
// level. At higher levels both rise, and every fourth letter pays double.
TEST_F(PricesStory, PayLittleForBoughtThingsInLetters)
{
  ASSERT_TRUE(game.LogIn("Robin"));
  // Counts once for a letter, however many things it asks for: goods for 20 coins may bring 23.
  constexpr int forTheTrouble = 3;
  const std::map<int, double> prices = LowestPrices();
  int compared = 0;
  for (const auto* row : ConfigManager::FindAll<Vd_orderConfig>()) {
    double paid = 0, cost = 0;
    // The first pair gives the list its type, so the others can be plain braces. An empty id is a
    // slot without a reward.
    for (const auto& [reward, count] : {std::pair(row->rewardId_1, row->rewardBaseCount_1),
                                        {row->rewardId_2, row->rewardBaseCount_2},
                                        {row->rewardId_3, row->rewardBaseCount_3}})
      if (!reward.empty() && CostsCoins(reward)) paid += count;
    bool canBuyAll = true;
    for (const auto& [goods, count] : {std::pair(row->targetId_1, row->baseCount_1),
                                       {row->targetId_2, row->baseCount_2},
                                       {row->targetId_3, row->baseCount_3}}) {
      if (goods.empty()) continue;
      const auto price = prices.find(EntityData(goods, 1).itemDefId);
      // Once false it stays false, which also keeps the next line from reading a price that wasn't
      // found. The cost is then incomplete, and the letter is skipped.
      canBuyAll = canBuyAll && price != prices.end();
      if (canBuyAll) cost += count * price->second;
    }
    if (!canBuyAll) continue;
    EXPECT_LE(paid, cost + forTheTrouble) << row->orderId;
    compared++;
  }
  EXPECT_GT(compared, 100);
}

// Paper must bring more than it costs, or nobody wraps the flowers.
TEST_F(PricesStory, MakeWrappingWorthwhile)
{
  ASSERT_TRUE(game.LogIn("Robin"));
  double before = 0;
  for (const auto* row : ConfigManager::FindAll(&Module_item_storeConfig::storeType, StoreType::Others)) {
    if (ID::ItemSubType(row->itemDefId) != CommonItemID::GoodsPackage_SubType) continue;
    // Ten sheets for 50 coins cost 5 each, so a sheet that adds 8 to the sale gains 3.
    const double gain = row->priceForSale - static_cast<double>(row->priceBase) / row->count;
    // Compares with the paper before it, so the rows have to come from cheap to dear. The first
    // one has to gain more than 0.
    EXPECT_GT(gain, before) << row->itemDefId << " is dearer, so it must also bring more";
    before = gain;
  }
  // Fails also when no paper was found, as before is then still 0.
  EXPECT_GT(before, 0);
}

}  // namespace
