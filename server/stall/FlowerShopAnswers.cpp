// Answers the calls "flowerShop.…", about the little stall and its partner.

#include <algorithm>

#include "config/data/Prices.h"
#include "config/data/buildings.h"
#include "config/data/items.h"
#include "config/data/player.h"
#include "net/records/littleShop.h"
#include "server/collection/Collections.h"
#include "server/core/Chance.h"
#include "server/items/Offers.h"
#include "server/net/Answers.h"
#include "server/social/Friends.h"

namespace {

constexpr int noMoreCounters = 22521, alreadySold = 22523;
constexpr int isSold = 1;
constexpr int stallFeature = 17000037, partnerFeature = 17000042;
constexpr int64_t coinsPaid = 741111000001, gemsPaid = 741010000001;  // as entity ids

// A feature without a row in the unlock table is refused just like one above the player's level,
// so a missing row keeps it closed.
void NeedFeature(const Call& call, int feature)
{
  const auto* row = call.data().Find(&Vd_game_system_unlockConfig::sysId, feature);
  if (!row || call.town.state.profile->level < row->level) throw Refused{};
}

// The entry that the game calls number `place`.
template <class T>
T& EntryAt(Vo::MapOf<T>& entries, int place)
{
  // `place` counts from 0, while the lists in this file have keys from 1, so place 0 is the entry
  // with key 1. The check must come first, as the number is taken straight from the call.
  if (place < 0 || place >= static_cast<int>(entries.size())) throw Refused{};
  return *(entries.begin() + place)->second;
}

// Sells one entry of the stall or of the partner. Both entry types need `status`, `priceId`,
// `priceCount` and `count`.
template <class T>
void Trade(const Call& call, T& entry, int item)
{
  // This stands before the payment, so that asking twice for the same entry costs nothing the
  // second time.
  if (entry.status == isSold) throw Refused{alreadySold};
  const std::string price = std::to_string(entry.priceId);
  call.town.Pay(price, entry.priceCount);
  if (Town::ItemOf(price) == Town::gems) {
    call.town.Add(item, entry.count);  // things that were bought for gems may go over a depot's limit
  } else {
    call.town.Stow({{std::to_string(item), entry.count}});
  }
  // The entry stays in its list. It keeps its counter and the places of the others, and
  // `HasBrought` can see that it is done.
  entry.status = isSold;
}

// The stall

const Vd_building_stallConfig& StallRow(const Call& call)
{
  // Only the first row counts, so the table must have at least one.
  return call.data().Rows<Vd_building_stallConfig>().front();
}

// Adds an item that isn't offered yet, if there is one.
void AddGoods(const Call& call, Vo::FlowerShop& stall)
{
  std::vector<const Vd_item_lucky_goodsConfig*> choice;
  for (const auto& goods : call.data().Rows<Vd_item_lucky_goodsConfig>()) {
    // Sold entries are still in the list and count as offered, so an item doesn't come back within
    // the same period.
    const bool isOffered =
        std::any_of(stall.flowerItemList.begin(), stall.flowerItemList.end(),
                    [&](const auto& entry) { return entry.second->id == goods.luckyGoodsId; });
    const bool fits = goods.luckyShopId == StallRow(call).luckyShopId &&
                      goods.level <= call.town.state.profile->level &&
                      Collections::IsCollected(call.data(), call.town, Town::ItemOf(goods.itemId));
    if (fits && !isOffered) choice.push_back(&goods);
  }
  // When everything that fits is already offered, the list stays shorter than the number of
  // counters. The next `FillCounters` tries again.
  if (choice.empty()) return;
  constexpr int lucky = 1;
  const auto& goods = *Chance::Draw(choice, &Vd_item_lucky_goodsConfig::weight);
  const Vo::FlowerItemList entry{goods.luckyGoodsId,          lucky,      goods.count,
                                 std::stoll(goods.moneyType), goods.cost, 0};
  // The size is taken before the entry is inserted, so an empty list gets key 1. Entries are added
  // one at a time and only cleared all together, so the keys have no gaps and a new one never hits
  // an old one.
  stall.flowerItemList[stall.flowerItemList.size() + 1] = std::make_shared<Vo::FlowerItemList>(entry);
}

// Adds only what is missing and leaves the present entries alone. With 3 basic counters, 1 bought
// and 2 from friends there are 6; if 4 entries exist, `AddGoods` runs twice.
void FillCounters(const Call& call, Vo::FlowerShop& stall)
{
  const int counters = StallRow(call).counterBase + stall.costCount + stall.friendCount;
  for (int i = static_cast<int>(stall.flowerItemList.size()); i < counters; i++) AddGoods(call, stall);
}

// The game distinguishes periods by their start, so a new one must begin at least a second later.
void BeginPeriod(const Call& call, Vo::FlowerShop& stall, int now)
{
  // If a period began at 1000 and the player pays for another within that second, the new one gets
  // 1001.
  stall.lastTime = std::max(now, stall.lastTime + 1);
  stall.flowerItemList.clear();
  FillCounters(call, stall);
}

// The calls about the stall get it here, so none of them works before the feature is unlocked.
// They receive a reference and change the town's own record.
Vo::FlowerShop& StallOf(const Call& call)
{
  NeedFeature(call, stallFeature);
  auto& stall = call.town.Private<Vo::FlowerShop>();
  stall.userId = call.town.userId();
  return stall;
}

// Brings the stall up to date before showing it: first the counters that friends open, then the
// goods, because the number of goods depends on the counters.
Reply GetShopInfo(const Call& call)
{
  Vo::FlowerShop& stall = StallOf(call);
  const auto& row = StallRow(call);
  const int friends = static_cast<int>(Friends(call.world, call.town.userId()).All().size());
  const auto& needed = row.counterFriendRequires;
  // Each number in `needed` opens one counter. With 1, 5 and 10 needed, 6 friends open 2 of them,
  // unless `counterFriendLimit` is lower.
  const auto opened =
      std::count_if(needed.begin(), needed.end(), [&](int count) { return count <= friends; });
  // The larger number is kept, so a counter stays open when the player loses friends later.
  stall.friendCount = std::max(stall.friendCount, std::min(static_cast<int>(opened), row.counterFriendLimit));
  if (Offers::AreOutdated(call.data(), &Vd_item_lucky_goodsConfig::luckyGoodsId, stall.flowerItemList,
                          &Vo::FlowerItemList::id) ||
      call.HasPassed(stall.lastTime + row.refreshCd, 2)) {
    BeginPeriod(call, stall, call.Time(2));
  } else {
    // Even within a period there may be room, for example after a friend has opened a counter or a
    // new level has made more goods fit.
    FillCounters(call, stall);
  }
  return {{"flowerShop", stall}};
}

Reply BuyItem(const Call& call)
{
  auto& entry = EntryAt(StallOf(call).flowerItemList, call.Number(1));
  // The entry holds the id of the goods, not of the item, so the row is needed to find the item.
  // The price still comes from the entry, as it was offered.
  const auto* goods = call.data().Find(&Vd_item_lucky_goodsConfig::luckyGoodsId, entry.id);
  if (!goods) throw Refused{};
  Trade(call, entry, Town::ItemOf(goods->itemId));
  return {{"status", true}};
}

Reply BuyCounter(const Call& call)
{
  Vo::FlowerShop& stall = StallOf(call);
  const auto& row = StallRow(call);
  if (stall.costCount >= row.counterBuyLimit) throw Refused{noMoreCounters};
  const int last = static_cast<int>(row.counterBuyCosts.size()) - 1;
  // The number of counters bought so far chooses the price, and the last price repeats. With costs
  // 10, 20 and 30, the first counter costs 10 and the fifth 30. So this must come before
  // `costCount` grows.
  call.town.Take(Town::gems, row.counterBuyCosts.at(std::min(stall.costCount, last)));
  stall.costCount++;
  FillCounters(call, stall);
  return {{"flowerShop", stall}};
}

Reply FlushCounter(const Call& call)
{
  Vo::FlowerShop& stall = StallOf(call);
  call.town.Take(Town::gems, StallRow(call).refreshCost);
  // This also sets `lastTime`, so the wait for the next free change of goods starts anew.
  BeginPeriod(call, stall, call.Time(1));
  return {{"flowerShop", stall}};
}

// The partner

const Vd_building_stall_partnerConfig& PartnerRow(const Call& call)
{
  return call.data().Rows<Vd_building_stall_partnerConfig>().front();
}

// The partner comes by himself, for a trial.
Vo::PartnerShop& PartnerOf(const Call& call, int now)
{
  NeedFeature(call, partnerFeature);
  auto& partner = call.town.Private<Vo::PartnerShop>();
  if (Offers::AreOutdated(call.data(), &Module_item_defConfig::itemDefId, partner.partnerItemList,
                          &Vo::PartnerItemList::itemId))
    partner.partnerItemList.clear();  // the player can send him again
  // He has an id from the first call on, so the trial below is given only once.
  if (partner.partnerId) return partner;
  const auto& row = PartnerRow(call);
  partner.userId = call.town.userId();
  partner.partnerId = std::stoi(row.partnerId);
  partner.expireTime = now + row.freetime;
  return partner;
}

// Also false for an empty list, so a partner who has not been sent yet counts as free.
bool HasBrought(const Vo::PartnerShop& partner)
{
  return std::any_of(partner.partnerItemList.begin(), partner.partnerItemList.end(),
                     [](const auto& entry) { return entry.second->status != isSold; });
}

// Just asking can start the trial, because `PartnerOf` sets him up at the first call.
Reply GetPartnerInfo(const Call& call)
{
  return {{"partnerShop", PartnerOf(call, call.Time(1))}};
}

// He finds several amounts of the wanted item, each larger than the one before. Their prices are those of the
// market.
Reply SendPartner(const Call& call)
{
  const int now = call.Time(2);
  Vo::PartnerShop& partner = PartnerOf(call, now);
  const std::vector<int> wanted = call.Numbers(1);
  const auto& row = PartnerRow(call);
  // He must still be employed, have finished his rest, and have nothing left that the player
  // hasn't bought.
  const bool isFree =
      now < partner.expireTime && call.HasPassed(partner.partnerCd, 2) && !HasBrought(partner);
  if (!isFree || static_cast<int>(wanted.size()) != row.purchaseCount) throw Refused{};
  partner.partnerItemList.clear();
  // The first number is the starting amount and the second the largest. With 2 and 4, five wanted
  // items would come in amounts of 2, 3, 4, 4 and 4.
  int count = row.goodsCountIntervals.at(0);
  for (const int item : wanted) {
    const auto* definition = call.data().Find(&Module_item_defConfig::itemDefId, item);
    const auto* price = call.data().Find(&Vd_item_tradeConfig::itemDefId, item);
    if (!definition || !price || definition->unlockLv > call.town.state.profile->level) throw Refused{};
    Collections::Need(call, item);
    constexpr int inCoins = 1;
    // The price is for the whole amount and is fixed now, though it is paid in `GetPartnerItem`.
    // At 20 each, 3 pieces cost 60.
    const Vo::PartnerItemList entry{item, count, price->moneyType == inCoins ? coinsPaid : gemsPaid,
                                    count * Prices::AtNeighbours(*price), 0};
    partner.partnerItemList[partner.partnerItemList.size() + 1] =
        std::make_shared<Vo::PartnerItemList>(entry);
    count = std::min(count + 1, row.goodsCountIntervals.at(1));
  }
  return {{"partnerShop", partner}};
}

// Only a time listed in the table can be bought. `EmployPartner` adds the same number to the
// current time without converting it, so `days` must be in the unit of `expireTime`.
template <class Prices>
int PriceFor(const Prices& prices, int time)
{
  for (const auto& price : prices) {
    if (price.days == std::to_string(time)) return price.cost;
  }
  throw Refused{};
}

Reply EmployPartner(const Call& call)
{
  constexpr int forGems = 1;
  const int time = call.Number(1), now = call.Time(3);
  Vo::PartnerShop& partner = PartnerOf(call, now);
  const auto& row = PartnerRow(call);
  // He can't be employed again before his time is over, so paid times never add up.
  if (!call.HasPassed(partner.expireTime, 3)) throw Refused{};
  if (call.Number(2) == forGems) {
    // The price is looked up before anything is taken, so an unknown time is refused without a
    // loss.
    call.town.Take(Town::gems, PriceFor(row.prices, time));
  } else {
    call.town.Pay(row.couponId, PriceFor(row.couponCosts, time));
  }
  partner.expireTime = now + time;
  partner.isFreeMode = 1;  // paid for
  return {{"status", true}};
}

Reply GetPartnerItem(const Call& call)
{
  const int now = call.Time(2);
  Vo::PartnerShop& partner = PartnerOf(call, now);
  auto& entry = EntryAt(partner.partnerItemList, call.Number(1));
  Trade(call, entry, entry.itemId);
  // His rest starts when the last entry is bought, not when he is sent. At time 5000 with a rest
  // of 600, `SendPartner` must wait until 5600. His employment isn't checked here, so what he
  // brought can still be bought after it has ended.
  if (!HasBrought(partner)) partner.partnerCd = now + PartnerRow(call).partnerCd;
  return {{"status", true}};
}

REGISTER Answers{
    {"flowerShop.getShopInfo", GetShopInfo},         {"flowerShop.buyItem", BuyItem},
    {"flowerShop.buyCounter", BuyCounter},           {"flowerShop.flushCounter", FlushCounter},
    {"flowerShop.getPartnerInfo", GetPartnerInfo},   {"flowerShop.partner", SendPartner},
    {"flowerShop.employPartnerTime", EmployPartner}, {"flowerShop.getPartnerItem", GetPartnerItem}};

}  // namespace
