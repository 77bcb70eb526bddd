#pragma once

#include "config/data/buildings.h"
#include "server/core/Town.h"

// How full the depots of a town are. A gain may overfill one that had room before it; things without a depot
// always fit.
class Depots {
 public:
  Depots(const GameData& data, const Town& town) : data_(data), town_(town) {}

  bool HasRoom(const Vo::IntMap& gains) const;

 private:
  const Vd_building_warehouseConfig* Find(int warehouseId) const;  // the level that stands in the town
  int WarehouseOf(int item) const;
  int Held(int warehouseId) const;

  const GameData& data_;
  const Town& town_;
};
