#pragma once

#include "config/data/orders.h"
#include "net/records/orders.h"
#include "server/core/Town.h"

// The orders of a town, with their goods and rewards.
class Orders {
 public:
  Orders(const GameData& data, Town& town) : data_(data), town_(town) {}

  // For a new town: makes all boards and the first orders.
  void Begin();
  // Puts an order on its place of the board. Its numbers are higher for players with a higher level.
  Vo::Order& Put(const Vd_orderConfig& chosen);
  // The next one for a place, by chance among those that the player can fill. If a house has never written to
  // the town, its orders come first. Then come all that the town has never had, then the quarter that it has
  // not had for longest. Orders for goods of a workshop that the town doesn't have come last. If the player
  // lacks goods for all others on the board, those for which the player has them come first. Until level 7
  // one of the first two letters asks for flowers that grow in a few minutes.
  Vo::Order& PutNext(int position);

  // The board that has this place.
  static const Vd_order_boardConfig& BoardOf(const GameData& data, int position);

 private:
  bool CanFill(const Vd_orderConfig& row) const;
  bool HasSender(const Vd_orderConfig& row) const;
  bool IsFirstOfHouse(const Vd_orderConfig& row) const;
  bool HasWorkshops(const Vd_orderConfig& row) const;
  int LevelsAbove(const Vd_orderConfig& row) const;
  Vo::IntMap GoodsFor(const Vd_orderConfig& row) const;
  bool HasGoods(const Vo::IntMap& goods) const;
  bool HasGoodsForOther(int position) const;
  bool IsQuick(const Vo::IntMap& goods) const;  // only flowers that grow in a few minutes
  bool MustBeQuick(int position) const;
  const Vd_orderConfig& Fillable(const Vd_orderConfig& chosen) const;

  const GameData& data_;
  Town& town_;
};
