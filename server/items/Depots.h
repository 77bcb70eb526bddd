#pragma once

#include "config/data/buildings.h"
#include "server/core/Town.h"

// Checks whether the depots of a town have room. If a depot has any room, a gain may go over its limit.
// Things without a depot always fit.
//
// The game adds a harvest before it sends the call. It adds other things later: bought ones after the answer,
// and the presents of a new level when the player lifts the finger. Until then the game sees more room, and
// the server must not refuse what fits there. It doesn't know when the game has added them. So presents take
// no room until the game gets the whole town again. Bought things take none for harvests, but they do for
// other bought things; otherwise somebody could buy without end.
class Depots {
 public:
  Depots(const GameData& data, Town& town) : data_(data), town_(town) {}

  bool HasRoom(const Vo::IntMap& gains, Town::Source source) const;
  void NoteGain(int item, int count, Town::Source source);  // before the item is added

 private:
  const Vd_building_warehouseConfig* Find(int warehouseId) const;  // for the level of the depot in this town
  int WarehouseOf(int item) const;
  int Held(int warehouseId, Town::Source source) const;

  const GameData& data_;
  Town& town_;
};
