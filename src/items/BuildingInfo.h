#pragma once

#include <memory>

#include "config/data/buildings.h"
#include "core/Grid.h"
#include "items/ItemInfo.h"
#include "net/records/town.h"

// A building or decoration that stands in a town: the server's record of it, its row of the game data, and
// the cells it covers.
class BuildingInfo {
 public:
  using Row = Vd_buildingConfig;

  BuildingInfo(const Row* buildingConfig, ItemInfoPtr itemInfo, std::shared_ptr<Vo::Building> building,
               std::shared_ptr<Vo::Ground> ground);

  std::shared_ptr<Vo::Building> building;
  const Row* buildingConfig;  // may be none
  ItemInfoPtr itemInfo;
  std::shared_ptr<Vo::Ground> ground;  // of the start cell, shared by all that begin there
  int layer;
  Grid startGrid, endGrid;

  void Move(const Grid& start);
  void Rotate(PutItemOrient orient);
  bool ContainsGrid(const Grid& cell) const { return startGrid <= cell && endGrid >= cell; }

  // The last cell of a footprint; the first one without a row.
  static Grid EndOf(const Row* row, const Grid& start, PutItemOrient orient);
};
using BuildingInfoPtr = std::shared_ptr<BuildingInfo>;
