/*
 * Buys things in the game and checks that the server's account agrees with the game's own. Books()
 * takes a snapshot of items, currencies and purchase counts: once before buying, once after, and
 * once when the player's data has been loaded anew from the server. The last two must be equal.
 * Every purchase must have been answered before the second snapshot, or the reload could miss it.
 */
#include <gtest/gtest.h>

#include "config/ConfigManager.h"
#include "config/data/items.h"
#include "core/grid/CommonItemID.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ItemLogsProxy.h"
#include "items/goods/ItemProxy.h"
#include "items/goods/ItemRequests.h"
#include "items/goods/Module_item_storeConfigX.h"
#include "items/goods/SpendMoneyHandler.h"
#include "items/town/UserDataManager.h"
#include "net/AppData.h"
#include "session/GameInitReq.h"
#include "tests/play/game/Play.h"

namespace {

// Everything that the game says the player owns.
std::map<int, int> Books()
{
  std::map<int, int> books;
  for (const auto& item : ItemProxy::Instance()->ModuleItemList) {
    // Items with none left are skipped, so that a count of 0 and no entry at all compare as equal.
    if (item->count > 0) books[item->itemDefId] = item->count;
  }
  for (const int currency : {CommonItemID::Gem, CommonItemID::Token}) {
    books[currency] = UserDataManager::Instance()->GetCurrency(currency);
  }
  for (const auto* row : ConfigManager::FindAll<Module_item_storeConfig>()) {
    const int bought = ItemLogsProxy::Instance()->GetCount(row->itemDefId);
    // The negative id keeps the number bought apart from the number owned of the same item.
    if (bought > 0) books[-row->itemDefId] = bought;
  }
  return books;
}

class ItemsStory : public Play {};

TEST_F(ItemsStory, ServerKeepsTheSameBooks)
{
  ASSERT_TRUE(game.LogIn("Robin"));
  const auto first = Books();

  // Buys two pieces of something for coins. The second costs more than the first.
  const int level = UserDataManager::Instance()->user->level;
  // The price must rise with each purchase, so that a wrong count of purchases shows in the coins
  // too.
  const auto* offer = ConfigManager::Find<Module_item_storeConfig>([&](const auto& row) {
    return row.level <= level && row.priceRiseRate > 0 &&
           EntityData(row.moneyType, 1).itemDefId == CommonItemID::Token;
  });
  ASSERT_TRUE(offer);
  int left = 2;
  for (int i = 0; i < 2; i++) {
    // Worked out anew in each round, because AddLog in the first round raises the second price.
    const EntityData price(offer->moneyType, Module_item_storeConfigX::GetRealTimePrice(offer));
    EntityManager::Instance()->Do(
        price, EntityParam([&] {
          EntityManager::Instance()->Do({EntityBehaviourType::Gain, offer->itemDefId, 1});
          ItemLogsProxy::Instance()->AddLog(offer->itemDefId, 1);
          std::make_shared<ItemBuyReq>(AppData::USER_ID, offer->itemDefId, 1)->Do([&](const Value&) {
            left--;
          });
        }));
  }
  // Buys a material for gems.
  const auto* material = ConfigManager::Find<Module_item_defConfig>(
      [](const auto& row) { return row.quickBuyCost > 0 && row.quickBuyCost < 3; });
  ASSERT_TRUE(material);
  EXPECT_TRUE(SpendMoneyHandler::Instance()->QuickBuyItem({material->itemDefId}, {3}, 0));
  // The answers count down a local variable, so the test waits for them here.
  ASSERT_TRUE(game.Until([&] { return left == 0; }));

  const auto played = Books();
  EXPECT_NE(first, played);
  // Books leaves out items the player has none of, so at() alone would throw for a new material.
  EXPECT_EQ(played.at(material->itemDefId),
            (first.contains(material->itemDefId) ? first.at(material->itemDefId) : 0) + 3);
  bool isBack = false;
  std::make_shared<GameInitReq>(Args{AppData::USER_ID})->SetImmediate(true).Do([&](const Value&) {
    isBack = true;
  });
  ASSERT_TRUE(game.Until([&] { return isBack; }));
  // The request has filled the game's data again from the server, and nothing may differ.
  EXPECT_EQ(Books(), played);
}

}  // namespace
