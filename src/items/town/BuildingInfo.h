#pragma once

#include <memory>

#include "config/data/buildings.h"
#include "core/grid/Grid.h"
#include "items/goods/ItemInfo.h"
#include "net/records/town.h"

// A building or decoration that stands in a town: its record from the server, its row in the game data, and
// the cells that it covers.
class BuildingInfo {
 public:
  using Row = Vd_buildingConfig;

  BuildingInfo(const Row* buildingConfig, ItemInfoPtr itemInfo, std::shared_ptr<Vo::Building> building,
               std::shared_ptr<Vo::Ground> ground);

  std::shared_ptr<Vo::Building> building;
  const Row* buildingConfig;  // can be none
  ItemInfoPtr itemInfo;
  std::shared_ptr<Vo::Ground> ground;  // of the start cell; all buildings that begin there share it
  int layer;
  Grid startGrid, endGrid;

  void Move(const Grid& start);
  void Rotate(PutItemOrient orient);
  bool ContainsGrid(const Grid& cell) const { return startGrid <= cell && endGrid >= cell; }

  // The last cell that the building covers. Without a row it is the first one.
  static Grid EndOf(const Row* row, const Grid& start, PutItemOrient orient);
};
using BuildingInfoPtr = std::shared_ptr<BuildingInfo>;
