#pragma once

#include "config/data/orders.h"
#include "net/records/orders.h"
#include "server/core/Town.h"

// The orders of a town: what its boards ask for and pay.
class Orders {
 public:
  Orders(const GameData& data, Town& town) : data_(data), town_(town) {}

  // Of a new town: all boards, and the first letters.
  void Begin();
  // Puts an order on its place of the board. The counts grow with the player's level.
  Vo::Order& Put(const Vd_orderConfig& chosen);
  // The next one for a place, by chance among those that the player can fill: first all that the town has
  // never had, then the quarter that it has not had for longest.
  Vo::Order& PutNext(int position);

  static const Vd_order_boardConfig& BoardOf(const GameData& data, int position);  // that has this place

 private:
  bool CanFill(const Vd_orderConfig& row) const;
  const Vd_orderConfig& Fillable(const Vd_orderConfig& chosen) const;

  const GameData& data_;
  Town& town_;
};
