#pragma once

#include <array>
#include <optional>
#include <unordered_map>
#include <vector>

#include "core/news/Proxy.h"
#include "items/town/BuildingInfo.h"
#include "net/records/town.h"

// All buildings of a town. Each start cell has one ground record with three layers: land, floor and building.
// So a stand and the carpet below it can begin on the same cell.
class BuildingProxy : public Proxy<BuildingProxy>, public IProxy {
 public:
  Vo::MapOf<Vo::Building> buildingList;  // the server's records by their numbers

  void NewOrClear() override;
  void Init(const GameInitAck& ack) override;
  bool IsNeeded() const override { return true; }

  const std::vector<BuildingInfoPtr>& All() const { return infos_; }
  // Adds a building on the layer of its row, turned this way. The server's reply brings its number.
  BuildingInfoPtr AddBuidingInfo(const std::optional<Grid>& grid, int buildingDefId,
                                 bool belongsToLand = false);
  // Adds or updates a building from the server's record. It may have been moved since it was placed.
  void Take(const std::shared_ptr<Vo::Building>& building, const Vo::Ground& ground);
  void MoveBuildingInfo(const BuildingInfoPtr& info, const Grid& toGrid);
  void DelBuildingInfo(const BuildingInfoPtr& info);
  void RemoveBuildingDictionary(const BuildingInfoPtr& info);  // doesn't change the ground record
  // Call it when the record has become another building.
  void RefreshDefinition(BuildingInfo& info);

  // The building that starts on this cell. For a layer other than 1 to 3 it is the topmost one.
  BuildingInfoPtr GetBuidlingByGrid(const Grid& grid, int layer) const;
  // The cell can be any one that the building covers.
  BuildingInfoPtr GetBuildingInfoByGrid2(const Grid& cell) const;
  BuildingInfoPtr GetBuildingByBuildingDefId(int defId) const;
  BuildingInfoPtr GetBuildingByBuildingDefId(int defId, const Grid& start) const;
  std::vector<BuildingInfoPtr> GetBuildingListByBuildingDefId(int defId) const;
  std::vector<BuildingInfoPtr> GetBuildingListWithFilterItemSubType(int itemDefId) const;
  bool HasAll(int itemDefId) const;  // as many of its kind as the player's level allows, finished or not
  std::shared_ptr<Vo::Building> getBuildingByDecorId(int decorId) const;
  BuildingInfoPtr GetBuildingInfoByDecorId(int decorId) const;
  std::shared_ptr<Vo::Ground> getGroundByGrid(const Grid& grid) const;

 private:
  template <class F>
  BuildingInfoPtr First(F fits) const;
  template <class F>
  std::vector<BuildingInfoPtr> Every(F fits) const;
  BuildingInfoPtr& At(const Grid& grid, int layer);
  std::shared_ptr<Vo::Ground> GroundAt(const Grid& grid);  // made when it is missing
  void Leave(const BuildingInfo& info);                    // empties its layer of the ground record

  std::vector<BuildingInfoPtr> infos_;
  std::unordered_map<Grid, std::array<BuildingInfoPtr, 3>> byStart_;
  Vo::MapOf<Vo::Ground> groundList;  // by the cell's name, "12x7"
};
