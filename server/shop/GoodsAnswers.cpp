// Answers the calls "goods.…", about flower stands, wrappings and the cash register.

#include "config/data/Prices.h"
#include "config/data/StoreType.h"
#include "config/data/buildings.h"
#include "config/data/items.h"
#include "net/records/making.h"
#include "net/records/town.h"
#include "platform/base/Text.h"
#include "server/collection/Collections.h"
#include "server/core/Removed.h"
#include "server/items/Amounts.h"
#include "server/net/Answers.h"

namespace {

constexpr int nothingToSell = 20405, alreadyCollected = 20411;
constexpr int hurryPrices = 16990001;
constexpr const char* cashRegister = "USER_INFO_TYPE_CASHIER";

// The goods on the stand at the cell in the first parameter. May be none.
std::shared_ptr<Vo::Goods>& GoodsAt(const Call& call)
{
  const Vo::Building& stand = call.Building(1);
  if (!call.data().Find(&Vd_building_flowershelfConfig::itemDefId, stand.buildingDefId)) throw Refused{};
  // Indexing makes an empty slot for a bare stand, so callers test for null first. They get a
  // reference, which lets `OnShelf` fill the slot by assigning to it.
  return call.town.state.goodsList[stand.decorId];
}

const Vd_item_flowersellConfig& SaleOf(const Call& call, int item)
{
  const auto* row = call.data().Find(&Vd_item_flowersellConfig::goodsId, item);
  if (!row) throw Refused{};
  return *row;
}

// A wrapping or a gift, as the store sells it.
const Module_item_storeConfig& Offer(const Call& call, int item)
{
  const auto* row = call.data().Find(&Module_item_storeConfig::itemDefId, item);
  if (!row || row->storeType != StoreType::Others) throw Refused{};
  return *row;
}

// A wrapping or gift that a release has removed brings nothing, as in the game.
int Income(const Call& call, const Vo::Goods& goods)
{
  std::vector<int> wrapping{goods.wrapperId}, added;
  for (const auto& [key, gift] : goods.gifts) wrapping.push_back(gift);
  for (const int item : wrapping) {
    const auto* row = call.data().Find(&Module_item_storeConfig::itemDefId, item);
    if (row) added.push_back(row->priceForSale);
  }
  // The price is for one flower with its extras, since `OnShelf` takes one wrapping and one of
  // each gift per flower. At 12 for one, 10 flowers bring 120.
  return goods.count * Prices::OnStand(SaleOf(call, goods.itemDefId), added);
}

Reply OnShelf(const Call& call)
{
  auto& goods = GoodsAt(call);
  const int item = call.Item(3).itemDefId, count = call.Count(4), wrapper = call.Number(5);
  // `GoodsAt` has already refused a building without this row, so `stand` isn't null below.
  const auto* stand =
      call.data().Find(&Vd_building_flowershelfConfig::itemDefId, call.Building(1).buildingDefId);
  if (goods || count > stand->count || call.town.state.profile->level < call.Item(3).unlockLv)
    throw Refused{};
  // Called only for its refusal: without a sale row the flower could neither be sold nor collected
  // later. Nothing has been taken from the town yet.
  SaleOf(call, item);
  Collections::Need(call, item);
  call.town.Take(item, count);
  if (wrapper != -1) call.town.Take(Offer(call, wrapper).itemDefId, count);
  goods = std::make_shared<Vo::Goods>();
  goods->userId = call.town.userId();
  goods->decorId = call.Building(1).decorId;
  goods->itemDefId = item;
  goods->count = count;
  goods->wrapperId = wrapper;
  for (const int gift : call.Numbers(6)) {
    call.town.Take(Offer(call, gift).itemDefId, count);
    // The size before the insertion is the key, so the gifts are numbered 0, 1, 2 in the order of
    // the call.
    goods->gifts[goods->gifts.size()] = gift;
  }
  call.town.Did(MissionConditionType::DisplayFlower, item, count);
  return {};
}

Reply OnSell(const Call& call)
{
  const auto& goods = GoodsAt(call);
  if (!goods || goods->isSell) throw Refused{nothingToSell};
  goods->isSell = 1;
  // The whole lot is done at one moment: 10 flowers with a `sellTime` of 30, put on sale at 1000,
  // are done at 1300.
  goods->harvestTime = call.Time(3) + goods->count * SaleOf(call, goods->itemDefId).sellTime;
  return {};
}

Reply SellUpSpeed(const Call& call)
{
  const auto& goods = GoodsAt(call);
  const int now = call.Time(4);
  // A sale that is already over is refused, so `PayToSkip` gets a positive time to charge for.
  if (!goods || !goods->isSell || goods->harvestTime <= now) throw Refused{nothingToSell};
  call.town.PayToSkip(hurryPrices, goods->harvestTime - now);
  goods->harvestTime = now;
  return {{"goods", goods}};
}

// Customers also leave a tip. The game learns the content of the cash register only when the
// player comes home, so the tips are kept apart until then.
struct Tips {
  REFLECTED_RECORD
  int coins = 0;
};
REFLECT_RECORD(Tips, coins)

int Held(Town& town)
{
  // Text that doesn't read as a number counts as no coins.
  return Text::ToNumber<int>(town.Info(cashRegister)).value_or(0);
}

REGISTER OnArrival([](World&, Town& town) {
  // Emptying the tips in the same step keeps them from being added twice: 40 in the register and
  // 15 in tips become 55 and 0.
  const int left = std::exchange(town.Private<Tips>().coins, 0);
  if (left > 0) town.Info(cashRegister) = std::to_string(Held(town) + left);
});

// Goods whose flower has no sale row would block their stand: `GetExp` refuses them through
// `SaleOf`, and `OnShelf` refuses a stand that is taken.
REGISTER OnArrival([](World& world, Town& town) {
  auto& list = town.state.goodsList;
  for (const auto& [stand, goods] :
       Removed(world.data, list, &Vo::Goods::itemDefId, &Vd_item_flowersellConfig::goodsId))
    list.erase(stand);
});

Reply GetExp(const Call& call)
{
  auto& goods = GoodsAt(call);
  if (!goods) throw Refused{alreadyCollected};
  if (!goods->isSell || !call.HasPassed(goods->harvestTime, 3)) throw Refused{};
  call.town.Add(Town::coins, Income(call, *goods));
  call.town.Private<Tips>().coins += Prices::Tip(SaleOf(call, goods->itemDefId), goods->count);
  call.town.Did(MissionConditionType::SellFlower, goods->itemDefId, goods->count);
  // Comes last, because `goods` refers to the slot that this erases.
  call.town.state.goodsList.erase(goods->decorId);
  return true;
}

Reply Buy(const Call& call)
{
  const Module_item_storeConfig& offer = Offer(call, call.Number(1));
  if (call.town.state.profile->level < offer.level) throw Refused{};
  // The price is for the whole pack: `offer.count` pieces cost one `priceBase`.
  call.town.Pay(offer.moneyType, offer.priceBase);
  call.town.Add(offer.itemDefId, offer.count);
  return {};
}

Reply RecycleCashier(const Call& call)
{
  // Tips earned since the last arrival aren't included; they reach the register when `OnArrival`
  // runs again.
  const int coins = Held(call.town);
  if (coins <= 0) throw Refused{};
  call.town.Add(Town::coins, coins);
  call.town.Info(cashRegister) = "0";
  return {};
}

REGISTER Answers{{"goods.onShelf", OnShelf},
                 {"goods.onSell", OnSell},
                 {"goods.sellUpSpeed", SellUpSpeed},
                 {"goods.getExp", GetExp},
                 {"goods.buyWrapper", Buy},
                 {"goods.buyGift", Buy},
                 {"goods.recycleCashier", RecycleCashier}};

}  // namespace
