#pragma once

#include <string>

#include "config/data/buildings.h"
#include "net/records/town.h"
#include "server/net/Call.h"

// What a player builds: on open land of the right kind, where nothing else stands on that layer.
//   Vo::Building& bed = Construction(call).Put(row, call.Start(2), call.Number(4), call.Time(5));
class Construction {
 public:
  explicit Construction(const Call& call) : Construction(call.data(), call.town) {}
  Construction(const GameData& data, Town& town) : data_(data), town_(town) {}

  // One of those that the player owns. Some take time to build.
  Vo::Building& Put(const Vd_buildingConfig& kind, const std::string& cell, int facing, int now);
  void TakeBack(const std::string& cell, int layer);
  void Move(const std::string& from, int layer, const std::string& to);
  void Turn(const std::string& cell, int layer, int facing);

  // The first cell where it could stand.
  std::string RoomFor(const Vd_buildingConfig& kind, int facing) const;

  // The step from a building to its next level; none for the last.
  const Vd_building_upgradeConfig* StepFrom(int defId) const;
  const Vd_building_upgradeConfig* StepTo(int defId) const;
  void StartStep(Vo::Building& building, int defId, int now) const;

 private:
  struct Area;

  Vo::Building& Find(const std::string& cell, int layer) const;
  const Vd_buildingConfig& KindOf(const Vo::Building& building) const;
  Area AreaOf(const Vd_buildingConfig& kind, const std::string& cell, int facing) const;
  // Refuses a place where it can't stand. What it is itself doesn't count.
  void Check(const Vd_buildingConfig& kind, const std::string& cell, int facing, int self = 0) const;
  std::vector<Area> OpenLand(int groundType) const;
  int Limit(const Vd_buildingConfig& kind) const;  // how many of its subtype the player's level allows

  const GameData& data_;
  Town& town_;
};
