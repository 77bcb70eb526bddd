#pragma once

#include "config/data/buildings.h"
#include "server/core/Town.h"

// Checks whether the depots of a town have room. If a depot has any room, a gain may go over its limit.
// Things without a depot always fit.
class Depots {
 public:
  Depots(const GameData& data, const Town& town) : data_(data), town_(town) {}

  bool HasRoom(const Vo::IntMap& gains) const;

 private:
  const Vd_building_warehouseConfig* Find(int warehouseId) const;  // for the level of the depot in this town
  int WarehouseOf(int item) const;
  int Held(int warehouseId) const;

  const GameData& data_;
  const Town& town_;
};
