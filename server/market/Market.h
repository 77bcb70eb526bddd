#pragma once

#include <vector>

#include "config/data/buildings.h"
#include "config/data/items.h"
#include "net/records/market.h"
#include "net/records/people.h"
#include "server/core/World.h"

// The market shops of all players: their shelves, levels and adverts. The tables give the rules.
//   Market market(world);
//   market.Offer(market.Own(town.Card()), 3, tulip, 5, 20);
class Market {
 public:
  using Slot = Vo::TransactionShopsSlot;
  enum State { OnSale = 0, Sold = 1 };
  // The code when a shelf or an advert isn't in the state that the call needs.
  static constexpr int isOtherwise = 20462;

  explicit Market(World& world) : world_(world) {}

  const Vd_building_tradeConfig& row() const;
  static const Vd_item_tradeConfig* PriceOf(const GameData& data, int item);
  static int CurrencyOf(const Vd_item_tradeConfig& price);

  // This player's shop, made if there is none. It takes the owner's present name, face and level.
  Vo::TransactionShops& Own(const Vo::FriendInfo& owner);
  // None when `Own` has never made a shop for this player.
  Vo::TransactionShops* Find(int userId);
  // The shop as other players see it. A player who has none yet gets an empty one.
  Vo::TransactionShops Show(int userId);

  static std::shared_ptr<Slot> SlotOf(const Vo::TransactionShops& shop, int place);
  // Puts things on a free shelf, at one price for all of them, within the limits of the table.
  void Offer(Vo::TransactionShops& shop, int place, int item, int count, int price);

  void Advertise(Vo::TransactionShops& shop, int now);
  // Ends an advert when its time is over, and also the pause after it.
  void UpdateAdvert(Vo::TransactionShops& shop, int now) const;
  // Adds experience for a sale, up to the day's limit. The game reads the day's sum from the profile.
  void AddExperience(Town& owner, Vo::TransactionShops& shop, int experience) const;

  // Shops that offer something: those with an advert first, then the latest offer first.
  std::vector<const Vo::TransactionShops*> List(int exceptUserId);

 private:
  bool IsOpen(const Vo::TransactionShops& shop, int place) const;  // the shop has opened this shelf
  void PutFirst(int userId);
  int LevelOf(int experience) const;
  void Describe(Vo::TransactionShops& shop, const Vo::FriendInfo& owner) const;

  World& world_;
};
