/*
 * Keeps the rules of the market shops: which shelves are open, which prices are allowed, when an
 * advert ends and which shops other players see. The shops lie in the world's shared store under
 * their owner's id. `Own` and `Find` both bring the advert up to date on the way, so adverts end
 * when somebody looks and need no timer. Offering or advertising moves the owner to the front of
 * one shared list, from which `List` picks the shops to show.
 */
#include "server/market/Market.h"

#include <algorithm>

#include "server/net/Refused.h"

namespace {

constexpr size_t longestList = 20, remembered = 100;

// The players who have offered something, the latest first.
struct MarketList {
  std::vector<int> owners;
  REFLECTED_RECORD
};
REFLECT_RECORD(MarketList, owners)

// The shop experience that was earned today.
struct MarketDay {
  int exp = 0, updateTime = 0;
  REFLECTED_RECORD
};
REFLECT_RECORD(MarketDay, exp, updateTime)

constexpr const char* dayInfo = "77";

// Sold goods stay on their shelf until the owner takes the money, so a shop with entries may still
// have nothing to sell.
bool HasGoods(const Vo::TransactionShops& shop)
{
  return std::ranges::any_of(shop.columnList,
                             [](const auto& entry) { return entry.second->state == Market::OnSale; });
}

}  // namespace

const Vd_building_tradeConfig& Market::row() const
{
  return world_.data.Rows<Vd_building_tradeConfig>().front();
}

const Vd_item_tradeConfig* Market::PriceOf(const GameData& data, int item)
{
  return data.Find(&Vd_item_tradeConfig::itemDefId, item);
}

int Market::CurrencyOf(const Vd_item_tradeConfig& price)
{
  constexpr int inGems = 2;
  return price.moneyType == inGems ? Town::gems : Town::coins;
}

Vo::TransactionShops& Market::Own(const Vo::FriendInfo& owner)
{
  auto& shop = world_.Shared<Vo::TransactionShops>(std::to_string(owner.userId));
  Describe(shop, owner);
  UpdateAdvert(shop, world_.now());
  return shop;
}

Vo::TransactionShops* Market::Find(int userId)
{
  auto* shop = world_.FindShared<Vo::TransactionShops>(std::to_string(userId));
  if (shop) UpdateAdvert(*shop, world_.now());
  return shop;
}

Vo::TransactionShops Market::Show(int userId)
{
  const Town* owner = world_.Look(userId);
  if (!owner) throw std::out_of_range("nobody lives in this town");
  // An existing shop goes through `Own`, which refreshes the name, face and level. Otherwise only
  // a local shop is filled in, so looking at a town stores nothing.
  if (Find(userId)) return Own(owner->Card());
  Vo::TransactionShops shop;
  Describe(shop, owner->Card());
  return shop;
}

void Market::Describe(Vo::TransactionShops& shop, const Vo::FriendInfo& owner) const
{
  shop.userId = owner.userId;
  shop.userName = owner.townName;
  shop.userHead = owner.headImgId;
  shop.userLevel = owner.userLevel;
  shop.shopLevel = LevelOf(shop.shopExp);
}

std::shared_ptr<Market::Slot> Market::SlotOf(const Vo::TransactionShops& shop, int place)
{
  const auto* slot = shop.columnList.Get(place);
  return slot ? *slot : nullptr;
}

// Shelves count from 1. If the row of the shop's level has a counter of 4 and the owner bought 2
// more, places 1 to 6 are open.
bool Market::IsOpen(const Vo::TransactionShops& shop, int place) const
{
  const auto* level = world_.data.Find(&Vd_building_trade_expConfig::tradeLevel, shop.shopLevel);
  return place >= 1 && place <= (level ? level->counter : 0) + shop.unlockNum;
}

void Market::Offer(Vo::TransactionShops& shop, int place, int item, int count, int price)
{
  const auto* limits = PriceOf(world_.data, item);
  // The limits are for one piece, the price is for all: at 10 to 30 each, 5 pieces may cost 50 to
  // 150.
  const bool isFair = limits && limits->salable && count >= 1 && count <= limits->countLimit &&
                      price >= count * limits->priceLimitLow && price <= count * limits->priceLimitHigh;
  if (!isFair || !IsOpen(shop, place)) throw Refused{};
  if (SlotOf(shop, place)) throw Refused{isOtherwise};
  const auto slot = std::make_shared<Slot>();
  slot->state = OnSale;
  slot->itemDefId = item;
  slot->count = count;
  slot->price = price;
  shop.columnList[place] = slot;
  shop.onShelfTime = world_.now();
  PutFirst(shop.userId);
}

void Market::Advertise(Vo::TransactionShops& shop, int now)
{
  shop.advertise = 1;
  shop.beginAd = now;
  shop.nextCD = 0;
  PutFirst(shop.userId);
}

void Market::UpdateAdvert(Vo::TransactionShops& shop, int now) const
{
  const int end = shop.beginAd + row().adDuration;
  // The pause counts from the planned end, not from this call. An advert begun at 1000 with a
  // duration of 600 and a cooldown of 300 gives a pause until 1900; if nobody looks before 2000,
  // this call ends both.
  if (shop.advertise && end <= now) {
    shop.advertise = shop.beginAd = 0;
    shop.nextCD = end + row().adCooldown;
  }
  if (shop.nextCD <= now) shop.nextCD = 0;
}

int Market::LevelOf(int experience) const
{
  int level = 0;
  for (const auto& row : world_.data.Rows<Vd_building_trade_expConfig>()) {
    if (row.tradeExp <= experience) level = std::max(level, row.tradeLevel);
  }
  return level;
}

void Market::AddExperience(Town& owner, Vo::TransactionShops& shop, int experience) const
{
  auto& day = owner.Today<MarketDay>(world_.now());
  // The limit is compared before adding, so the sale that crosses it counts in full: with a limit
  // of 100 and 95 earned, 10 more make 105, and the next sale adds nothing.
  if (day.exp >= row().tradeExpLimitPerDay) return;
  day.exp += experience;
  day.updateTime = world_.now();
  shop.shopExp += experience;
  shop.shopLevel = LevelOf(shop.shopExp);
  owner.WriteInfo(dayInfo, day);
}

void Market::PutFirst(int userId)
{
  auto& owners = world_.Shared<MarketList>().owners;
  // Removing the id first keeps each owner in the list only once.
  std::erase(owners, userId);
  owners.insert(owners.begin(), userId);
  if (owners.size() > remembered) owners.resize(remembered);
}

std::vector<const Vo::TransactionShops*> Market::List(int exceptUserId)
{
  std::vector<const Vo::TransactionShops*> advertised, others;
  for (const int userId : world_.Shared<MarketList>().owners) {
    const auto* shop = userId == exceptUserId ? nullptr : Find(userId);
    if (shop && HasGoods(*shop)) (shop->advertise ? advertised : others).push_back(shop);
  }
  advertised.insert(advertised.end(), others.begin(), others.end());
  // The cut comes after joining, so shops without an advert are the first to drop out.
  if (advertised.size() > longestList) advertised.resize(longestList);
  return advertised;
}
