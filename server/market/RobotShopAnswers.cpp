// The shop in the town of the robot Tick: "robot.…RandomShop".

#include <algorithm>

#include "config/data/items.h"
#include "net/records/market.h"
#include "server/collection/Collections.h"
#include "server/core/Chance.h"
#include "server/items/Offers.h"
#include "server/net/Answers.h"

namespace {

constexpr int robotShop = 16950002;
// The state of goods in `itemIdList`; `Restock` puts them in with 0, which means they can still be
// bought.
constexpr int isSold = 1;

// Replaces the goods. Chooses only goods that fit the player's level and that the player has collected.
void Restock(const Call& call, Vo::RandomShop& shop, int shelves)
{
  shop.itemIdList.clear();
  std::vector<const Vd_item_lucky_goodsConfig*> choice;
  for (const auto& goods : call.data().Rows<Vd_item_lucky_goodsConfig>()) {
    const bool fits = goods.luckyShopId == robotShop && goods.level <= call.town.state.profile->level;
    if (fits && Collections::IsCollected(call.data(), call.town, Town::ItemOf(goods.itemId)))
      choice.push_back(&goods);
  }
  // Draws by weight, and takes out what was drawn so that nothing appears twice. If fewer goods
  // fit than there are shelves, the rest stay empty: 6 shelves and 4 fitting goods give 4 entries.
  for (; shelves > 0 && !choice.empty(); shelves--) {
    const auto* goods = Chance::Draw(choice, &Vd_item_lucky_goodsConfig::weight);
    shop.itemIdList[goods->luckyGoodsId] = 0;
    std::erase(choice, goods);
  }
}

Reply GetShop(const Call& call)
{
  const auto* row = call.data().Find(&Vd_item_lucky_shopConfig::luckyShopId, robotShop);
  if (!row) throw Refused{};
  auto& shop = call.town.Private<Vo::RandomShop>();
  if (shop.itemIdList.empty() ||
      Offers::AreOutdated(call.data(), &Vd_item_lucky_goodsConfig::luckyGoodsId, shop.itemIdList) ||
      call.HasPassed(shop.lastTime + row->intervalValue, 1)) {
    // Has to come before `Restock`, as it replaces the whole record. The next interval counts from
    // this call, so a player who stays away for several intervals gets one new stock, not several.
    shop = {call.town.userId(), robotShop, {}, call.Time(1)};
    Restock(call, shop, row->shelfCount);
  }
  return {{"randomShop", shop}};
}

Reply BuyFromRobot(const Call& call)
{
  // Null when the id isn't among this player's present goods. Then the text isn't parsed and 0 is
  // looked up instead, which relies on no goods having the id 0.
  int* state = call.town.Private<Vo::RandomShop>().itemIdList.Get(call.Text(1));
  const auto* goods =
      call.data().Find(&Vd_item_lucky_goodsConfig::luckyGoodsId, state ? std::stoi(call.Text(1)) : 0);
  // The order matters: `state` is read only after goods were found.
  if (!goods || *state == isSold) throw Refused{};
  call.town.Take(Town::coins, goods->cost);
  call.town.Stow({{goods->itemId, goods->count}});
  *state = isSold;
  return {{"status", true}};
}

REGISTER Answers{{"robot.getRandomShop", GetShop}, {"robot.buyRandomShop", BuyFromRobot}};

}  // namespace
