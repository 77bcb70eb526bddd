// The market: "Transaction.…".

#include "config/data/player.h"
#include "server/collection/Collections.h"
#include "server/core/Removed.h"
#include "server/market/Buyers.h"
#include "server/market/Market.h"
#include "server/net/Answers.h"

namespace {

constexpr int marketFeature = 17000018;
constexpr int isEmpty = 20455, hasBuyer = 20459, isTooEarly = 20463, wasSold = 20466;

// Whether something was sold since the owner last looked at the shelves.
struct MarketNews {
  // `Buy` sets this to 1 for the owner of the shop, and `VisitShop` sets it back to 0 when owners
  // open their own shop.
  int isSold = 0;
  REFLECTED_RECORD
};
REFLECT_RECORD(MarketNews, isSold)

MarketNews& NewsOf(const Call& call, int userId)
{
  return call.world.Shared<MarketNews>(std::to_string(userId));
}

// The calls with which owners change their shop begin here, so a player below the feature's level
// is refused before a shop is made for them.
Vo::TransactionShops& Own(const Call& call)
{
  const auto* feature = call.data().Find(&Vd_game_system_unlockConfig::sysId, marketFeature);
  if (!feature || call.town.state.profile->level < feature->level) throw Refused{};
  return Market(call.world).Own(call.town.Card());
}

// The things on a shelf. Throws `codeForOtherState` if the shelf is in another state.
Market::Slot& Find(const Vo::TransactionShops* shop, int place, Market::State state, int codeForOtherState)
{
  // A missing shop counts as an empty shelf. The returned reference stays good after this pointer
  // is gone because the shop holds the slot too, but only until the shelf is erased.
  const auto slot = shop ? Market::SlotOf(*shop, place) : nullptr;
  if (!slot) throw Refused{isEmpty};
  if (slot->state != state) throw Refused{codeForOtherState};
  return *slot;
}

// The shop with the names of its owner and of the buyers as the caller knows them.
Vo::TransactionShops Tell(const Call& call, const Vo::TransactionShops& shop)
{
  const int reader = call.town.userId();
  Vo::TransactionShops told = shop;
  told.userName = call.world.CardFor(reader, shop.userId).townName;
  for (auto& [place, slot] : told.columnList) {
    if (slot->state != Market::Sold) continue;
    // The copied shop still points to the stored slots. Without a slot of its own, the name that
    // this reader uses would be written into the shop that everybody shares.
    slot = std::make_shared<Market::Slot>(*slot);
    slot->bName = call.world.CardFor(reader, slot->bUid).townName;
  }
  return told;
}

Reply VisitShop(const Call& call)
{
  const int owner = call.TownOf(1).userId();
  // Only the owner's own visit clears the news; visits by others leave it.
  if (owner == call.town.userId()) NewsOf(call, owner).isSold = 0;
  return Tell(call, Market(call.world).Show(owner));
}

Reply RefreshList(const Call& call)
{
  Vo::MapOf<Vo::TransactionShops> list;
  // The keys run from 1 in the order that `List` gives, so shops with an advert come first.
  for (const auto* shop : Market(call.world).List(call.town.userId()))
    list[list.size() + 1] = std::make_shared<Vo::TransactionShops>(Tell(call, *shop));
  return list;
}

Reply Offer(const Call& call)
{
  auto& shop = Own(call);
  const int place = call.Number(2), item = call.Number(3), count = call.Count(4);
  Market(call.world).Offer(shop, place, item, count, call.Number(5));
  call.town.Take(item, count);
  // This reads the goods and the price from the shelf, so it has to follow `Market::Offer`.
  Buyers::Expect(call.world, shop, place);
  call.town.Did(MissionConditionType::DisplayFlowerInTransaction, item, count);
  return {{"status", true}};
}

Reply TakeBack(const Call& call)
{
  auto& shop = Own(call);
  const int place = call.Number(2);
  const Market::Slot goods = Find(&shop, place, Market::OnSale, wasSold);
  call.town.Take(Town::gems, Market(call.world).row().tearCost);
  call.town.Stow({{std::to_string(goods.itemDefId), goods.count}});
  shop.columnList.erase(place);
  // A planned purchase knows only the owner and the place. If it stayed, the neighbour would buy
  // whatever is put on this shelf next.
  Buyers::CallOff(call.world, shop.userId, place);
  return {{"status", true}};
}

// The buyer also sends what they saw on the shelf. If something else stands there now, it isn't bought.
Reply Buy(const Call& call)
{
  // `Find` rather than `Own`, so that a call for a player without a shop doesn't make one.
  auto* shop = Market(call.world).Find(call.Number(1));
  if (shop && shop->userId == call.town.userId()) throw Refused{};
  const int place = call.Number(3);
  Market::Slot& goods = Find(shop, place, Market::OnSale, hasBuyer);
  if (goods.itemDefId != call.Number(4) || goods.count != call.Number(5) || goods.price != call.Number(6))
    throw Refused{isEmpty};
  const auto* definition = call.data().Find(&Module_item_defConfig::itemDefId, goods.itemDefId);
  const auto* price = Market::PriceOf(call.data(), goods.itemDefId);
  // Players need the level for the thing and must have collected it. Neighbours are exempt from
  // both, but even they can't buy something without a price row, as that row names the currency.
  const bool isGrown = definition && definition->unlockLv <= call.town.state.profile->level &&
                       Collections::IsCollected(call.data(), call.town, goods.itemDefId);
  if (!price || (!isGrown && !call.town.isNeighbour())) throw Refused{};
  call.town.Take(Market::CurrencyOf(*price), goods.price);
  if (call.town.isNeighbour()) {
    // A neighbour's depots are always full, so don't check for room.
    call.town.Add(goods.itemDefId, goods.count);
  } else {
    call.town.Stow({{std::to_string(goods.itemDefId), goods.count}});
  }
  const Vo::FriendInfo buyer = call.town.Card();
  goods.state = Market::Sold;
  goods.bUid = buyer.userId;
  goods.lvl = buyer.userLevel;
  goods.bName = buyer.townName;
  goods.bHead = buyer.headImgId;
  // From this moment the owner gets the money without paying gems. A sale at 1000 with a
  // `dealFinishTime` of 600 gives 1600. `FillShelves` subtracts the same duration to find the time
  // of the sale, so change both together.
  goods.cd = call.Time(2) + Market(call.world).row().dealFinishTime;
  Buyers::CallOff(call.world, shop->userId, place);
  NewsOf(call, shop->userId).isSold = 1;
  call.town.Did(MissionConditionType::BuyFlowerInTransaction, goods.itemDefId, goods.count);
  return {{"status", true}};
}

// Pays the owner for a sale. Before the waiting time is over this costs gems.
Reply TakeMoney(const Call& call)
{
  auto& shop = Own(call);
  const int place = call.Number(2);
  // This must be a copy: the price is still read after the shelf has been erased.
  const Market::Slot sale = Find(&shop, place, Market::Sold, Market::isOtherwise);
  // A positive third argument asks to skip the wait. With `cd` at 1600 and a call at 1500, the
  // gems pay for 100; once the time is over, nothing is charged.
  if (call.Number(3) > 0) {
    const int left = sale.cd - call.Time(1);
    if (left > 0) call.town.PayToSkip(Market(call.world).row().coolDownId, left);
  } else if (!call.HasPassed(sale.cd, 1)) {
    throw Refused{isTooEarly};
  }
  const auto* price = Market::PriceOf(call.data(), sale.itemDefId);
  if (!price) throw Refused{};
  const int currency = Market::CurrencyOf(*price);
  call.town.Add(currency, sale.price);
  // Experience grows with the number of pieces: a `tradeExp` of 3 and 5 pieces give 15, as far as
  // the day's limit allows.
  Market(call.world).AddExperience(call.town, shop, price->tradeExp * sale.count);
  shop.columnList.erase(place);
  if (currency == Town::coins) call.town.Did(MissionConditionType::GainCoinFromShop, currency, sale.price);
  return {{"status", true}};
}

Reply OpenPlace(const Call& call)
{
  auto& shop = Own(call);
  const auto& row = Market(call.world).row();
  // The call must name the next shelf to buy: after 2 purchases only 3 is accepted. A repeated
  // call is thus refused instead of paying for another shelf.
  if (shop.unlockNum >= row.counterBuyLimit || call.Number(2) != shop.unlockNum + 1) throw Refused{};
  const int last = static_cast<int>(row.counterBuyCosts.size()) - 1;
  // Each purchase has its own price, and the last price holds for all later ones. With costs of
  // 10, 20 and 30, the first shelf costs 10, the fourth and fifth 30 each.
  call.town.Take(Town::gems, row.counterBuyCosts.at(std::min(shop.unlockNum, last)));
  shop.unlockNum++;
  return {{"status", true}};
}

// After an advert there is a pause. Gems can skip it.
Reply OpenAdvert(const Call& call)
{
  auto& shop = Own(call);
  if (shop.advertise) throw Refused{Market::isOtherwise};
  const int now = call.Time(1);
  if (shop.nextCD > now) call.town.PayToSkip(Market(call.world).row().coolDownId, shop.nextCD - now);
  Market(call.world).Advertise(shop, now);
  // Cuts the remaining wait of planned purchases to a third: a neighbour due in 90 minutes now
  // comes in 30.
  Buyers::Hurry(call.world, shop.userId);
  call.town.Did(MissionConditionType::SetupAdInShop);
  return {{"status", true}};
}

Reply CloseAdvert(const Call& call)
{
  auto& shop = Own(call);
  if (!shop.advertise) throw Refused{Market::isOtherwise};
  const auto& row = Market(call.world).row();
  const int now = call.Time(1);
  // Ending early is paid by the time left: begun at 1000 with a duration of 600, closing at 1400
  // pays for 200. The lower bound of 0 keeps a late call from giving a negative time.
  call.town.PayToSkip(row.coolDownId, std::max(shop.beginAd + row.adDuration - now, 0));
  shop.advertise = shop.beginAd = 0;
  // The pause starts now, not at the planned end of the advert.
  shop.nextCD = now + row.adCooldown;
  return {{"status", true}};
}

// `BuyFromPlayers` also sends "Transaction.buyItemDefId" for neighbours, with owner, moment,
// place, item, count and price in the order that `Buy` reads them. A change to the arguments must
// be made in both.
REGISTER Answers{{"Transaction.visitShop", VisitShop},       {"Transaction.refreshList", RefreshList},
                 {"Transaction.upperColumn", Offer},         {"Transaction.downColumn", TakeBack},
                 {"Transaction.buyItemDefId", Buy},          {"Transaction.buyUnlockColumn", OpenPlace},
                 {"Transaction.speedMoney", TakeMoney},      {"Transaction.openAdvertise", OpenAdvert},
                 {"Transaction.closeAdvertise", CloseAdvert}};

REGISTER AnswerPart{"game.bubble", [](const Call& call) {
                      return Reply{{"shopSellBubbleState", NewsOf(call, call.town.userId()).isSold}};
                    }};

// The shop shows other players the owner's present name, face and level.
REGISTER OnArrival{[](World& world, Town& town) {
  // `Own` would make a shop for everybody who arrives, so players without one leave here.
  if (!Market(world).Find(town.userId())) return;
  auto& shop = Market(world).Own(town.Card());
  for (const auto& [place, goods] :
       Removed(world.data, shop.columnList, &Market::Slot::itemDefId, &Vd_item_tradeConfig::itemDefId)) {
    // Without a row in the trade table the currency of a sale can't be looked up, so it's paid in
    // coins. Unsold goods go back to the owner.
    if (goods->state == Market::Sold) {
      town.Add(Town::coins, goods->price);
    } else {
      town.Add(goods->itemDefId, goods->count);  // they may exist, but not on the market
    }
    shop.columnList.erase(place);
    Buyers::CallOff(world, town.userId(), Town::ItemOf(place));
  }
}};

}  // namespace
