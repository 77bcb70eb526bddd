#pragma once

#include <string>

#include "config/data/buildings.h"
#include "net/records/town.h"
#include "server/net/Call.h"

// Places a player's buildings. The land must be open and of the right kind, and the cells must be free on
// that layer.
//   Vo::Building& bed = Construction(call).Put(row, call.Start(2), call.Number(4), call.Time(5));
class Construction {
 public:
  explicit Construction(const Call& call) : Construction(call.data(), call.town) {}
  Construction(const GameData& data, Town& town) : data_(data), town_(town) {}

  // Places a building that the player owns. Some take time to build.
  Vo::Building& Put(const Vd_buildingConfig& kind, const std::string& cell, int facing, int now);
  void TakeBack(const std::string& cell, int layer);
  void Move(const std::string& from, int layer, const std::string& to);
  void Turn(const std::string& cell, int layer, int facing);

  // The first cell where the building could stand.
  std::string RoomFor(const Vd_buildingConfig& kind, int facing) const;

  // The step that upgrades a building. None for the last level.
  const Vd_building_upgradeConfig* StepFrom(int defId) const;
  const Vd_building_upgradeConfig* StepTo(int defId) const;
  void StartStep(Vo::Building& building, int defId, int now) const;

 private:
  struct Area;

  Vo::Building& Find(const std::string& cell, int layer) const;
  const Vd_buildingConfig& KindOf(const Vo::Building& building) const;
  Area AreaOf(const Vd_buildingConfig& kind, const std::string& cell, int facing) const;
  // Throws `Refused` when the building can't stand there. `self` is the building that is moved; its own cells
  // count as free.
  void Check(const Vd_buildingConfig& kind, const std::string& cell, int facing, int self = 0) const;
  std::vector<Area> OpenLand(int groundType) const;
  // How many buildings of this subtype the player's level allows.
  int Limit(const Vd_buildingConfig& kind) const;

  const GameData& data_;
  Town& town_;
};
