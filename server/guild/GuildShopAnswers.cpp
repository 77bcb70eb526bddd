// The guild's shop. It has other goods for each member: "shop.…CocRandomShop…".

#include "config/data/items.h"
#include "net/records/market.h"
#include "server/core/Chance.h"
#include "server/guild/GuildStatus.h"
#include "server/guild/Guilds.h"
#include "server/items/Offers.h"
#include "server/net/Answers.h"

namespace {

using namespace GuildStatus;

constexpr int guildShop = 16950001, tooFewGems = 30500;

// The goods that the shop offers this player now.
struct GuildShelf {
  Vo::RandomShop shop;
  REFLECTED_RECORD
};
REFLECT_RECORD(GuildShelf, shop)

const Vd_item_lucky_shopConfig& Rules(const Call& call)
{
  const auto* row = call.data().Find(&Vd_item_lucky_shopConfig::luckyShopId, guildShop);
  if (!row) throw Refused{};
  return *row;
}

bool IsMember(const Call& call)
{
  return Guilds(call.world).Of(call.town.userId()) != nullptr;
}

// Chooses different goods at random. The player's level must be high enough for them.
void Fill(const Call& call, Vo::RandomShop& shop)
{
  const int level = call.town.state.profile->level;
  std::vector<Vd_item_coc_goodsConfig> left;
  for (const auto& row : call.data().Rows<Vd_item_coc_goodsConfig>()) {
    if (row.luckyShopId == guildShop && row.level <= level) left.push_back(row);
  }
  // The interval in `Shop` counts from this time, so a refill that the player pays for also puts
  // off the next free one.
  shop = {call.town.userId(), guildShop, {}, call.world.now()};
  // Stops early when fewer goods suit the player's level than the shelf can hold.
  while (!left.empty() && static_cast<int>(shop.itemIdList.size()) < Rules(call).shelfCount) {
    const int drawn = Chance::Draw(left, &Vd_item_coc_goodsConfig::weight).luckyGoodsId;
    shop.itemIdList[drawn] = 0;
    // Without this the same id could be drawn again. The map would not grow then, and goods could
    // not be told apart from those already on the shelf.
    std::erase_if(left, [&](const auto& row) { return row.luckyGoodsId == drawn; });
  }
}

Vo::RandomShop& Shop(const Call& call)
{
  auto& shop = call.town.Private<GuildShelf>().shop;
  // With an interval of 600, a shelf filled at 1000 is replaced by the first call at 1600 or
  // later. Nothing runs in between; the shelf is only checked when it is asked for.
  if (Offers::AreOutdated(call.data(), &Vd_item_coc_goodsConfig::luckyGoodsId, shop.itemIdList) ||
      call.world.now() >= shop.lastTime + Rules(call).intervalValue)
    Fill(call, shop);
  return shop;
}

Reply Look(const Call& call)
{
  if (!IsMember(call)) return {{"status", InNone}};
  return {{"status", Done}, {"randomShop", Shop(call)}};
}

Reply Refill(const Call& call)
{
  if (!IsMember(call)) return {{"status", InNone}};
  const int price = Rules(call).cost;
  // Checked before the shelf is touched, so a refused player keeps the old goods.
  if (call.town.Count(Town::gems) < price) throw Refused{tooFewGems};
  call.town.Take(Town::gems, price);
  // Taken from the record and not from `Shop`, which could first fill an overdue shelf that `Fill`
  // then replaces at once.
  auto& shop = call.town.Private<GuildShelf>().shop;
  Fill(call, shop);
  return {{"status", Done}, {"randomShop", shop}};
}

Reply Buy(const Call& call)
{
  // The state of goods that were bought. `Fill` starts them at 0, so each can be bought once until
  // the shelf is filled again.
  constexpr int sold = 1;
  if (!IsMember(call)) return {{"status", InNone}};
  const auto& goods = call.Row(&Vd_item_coc_goodsConfig::luckyGoodsId, 1);
  // `Shop` may replace the shelf during this very call. Goods that the player still saw can then
  // be missing, and the call is refused before anything is paid.
  int* const state = Shop(call).itemIdList.Get(goods.luckyGoodsId);
  if (!state || *state == sold) throw Refused{};
  call.town.Pay(goods.moneyType, goods.cost);
  call.town.Stow({{goods.itemId, goods.count}});
  *state = sold;
  return {{"status", Done}};
}

REGISTER Answers{{"shop.getCocRandomShopList", Look},
                 {"shop.resetCocRandomShopCount", Refill},
                 {"shop.buyCocRandomShop", Buy}};

}  // namespace
