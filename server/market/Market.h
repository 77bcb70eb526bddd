#pragma once

#include <vector>

#include "config/data/buildings.h"
#include "config/data/items.h"
#include "net/records/market.h"
#include "net/records/people.h"
#include "server/core/World.h"

// The market of all towns: whose shelves there are, what stands on them, and how their level, their places
// and their adverts follow from the tables.
//   Market market(world);
//   market.Offer(market.Own(town.Card()), 3, tulip, 5, 20);
class Market {
 public:
  using Slot = Vo::TransactionShopsSlot;
  enum State { OnSale = 0, Sold = 1 };
  static constexpr int isOtherwise = 20462;  // refuses what doesn't fit the state of a shelf or an advert

  explicit Market(World& world) : world_(world) {}

  const Vd_building_tradeConfig& row() const;
  static const Vd_item_tradeConfig* PriceOf(const GameData& data, int item);
  static int CurrencyOf(const Vd_item_tradeConfig& price);

  // Somebody's shelves, with the owner as others see him now.
  Vo::TransactionShops& Own(const Vo::FriendInfo& owner);
  // Those of somebody who has put something on them before; else none.
  Vo::TransactionShops* Find(int userId);
  // The same for somebody who looks at them, empty for all others.
  Vo::TransactionShops Show(int userId);

  static std::shared_ptr<Slot> SlotOf(const Vo::TransactionShops& shop, int place);
  // Puts things on a free shelf, at one price for all of them, within the limits of the table.
  void Offer(Vo::TransactionShops& shop, int place, int item, int count, int price);

  void Advertise(Vo::TransactionShops& shop, int now);
  // Ends an advert whose time is over, and the pause after it.
  void UpdateAdvert(Vo::TransactionShops& shop, int now) const;
  // Experience for what was sold, up to the limit of a day. The game finds the day's sum in the profile.
  void AddExperience(Town& owner, Vo::TransactionShops& shop, int experience) const;

  // Those who offer something: first who advertises, then who put something out last.
  std::vector<const Vo::TransactionShops*> List(int exceptUserId);

 private:
  bool IsOpen(const Vo::TransactionShops& shop, int place) const;  // not behind the last shelf
  void PutFirst(int userId);
  int LevelOf(int experience) const;
  void Describe(Vo::TransactionShops& shop, const Vo::FriendInfo& owner) const;

  World& world_;
};
