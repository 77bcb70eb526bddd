#pragma once

#include <array>
#include <optional>
#include <unordered_map>
#include <vector>

#include "core/Proxy.h"
#include "items/BuildingInfo.h"
#include "net/records/town.h"

// What stands in a town. Each start cell has one ground record with three layers, land, floor and building,
// so a stand and the carpet under it may begin on the same cell.
class BuildingProxy : public Proxy<BuildingProxy>, public IProxy {
 public:
  Vo::MapOf<Vo::Building> buildingList;  // the server's records by decoration id

  void NewOrClear() override;
  void Init(const GameInitAck& ack) override;
  bool IsNeeded() const override { return true; }

  const std::vector<BuildingInfoPtr>& All() const { return infos; }
  // On the layer and with the facing of its row. Its decoration id comes with the server's reply.
  BuildingInfoPtr AddBuidingInfo(const std::optional<Grid>& grid, int buildingDefId,
                                 bool belongsToLand = false);
  // The server's record of a building that stands there, or has just been put and moved on since.
  void Take(const std::shared_ptr<Vo::Building>& building, const Vo::Ground& ground);
  void MoveBuildingInfo(const BuildingInfoPtr& info, const Grid& toGrid);
  void DelBuildingInfo(const BuildingInfoPtr& info);
  void RemoveBuildingDictionary(const BuildingInfoPtr& info);  // leaves the ground as it is
  void RefreshDefinition(BuildingInfo& info);                  // after its record became another building

  // By its start cell; for a layer other than 1 to 3 the topmost one.
  BuildingInfoPtr GetBuidlingByGrid(const Grid& grid, int layer) const;
  BuildingInfoPtr GetBuildingInfoByGrid2(const Grid& cell) const;  // any cell that it covers
  BuildingInfoPtr GetBuildingByBuildingDefId(int defId) const;
  BuildingInfoPtr GetBuildingByBuildingDefId(int defId, const Grid& start) const;
  std::vector<BuildingInfoPtr> GetBuildingListByBuildingDefId(int defId) const;
  std::vector<BuildingInfoPtr> GetBuildingListWithFilterItemSubType(int itemDefId) const;
  std::shared_ptr<Vo::Building> getBuildingByDecorId(int decorId) const;
  BuildingInfoPtr GetBuildingInfoByDecorId(int decorId) const;
  std::shared_ptr<Vo::Ground> getGroundByGrid(const Grid& grid) const;

 private:
  template <class F>
  BuildingInfoPtr First(F fits) const;
  template <class F>
  std::vector<BuildingInfoPtr> Every(F fits) const;
  BuildingInfoPtr& At(const Grid& grid, int layer);
  std::shared_ptr<Vo::Ground> GroundAt(const Grid& grid);  // made when missing
  void Leave(const BuildingInfo& info);                    // its layer of the ground

  std::vector<BuildingInfoPtr> infos;
  std::unordered_map<Grid, std::array<BuildingInfoPtr, 3>> byStart;
  Vo::MapOf<Vo::Ground> groundList;  // by the cell's name on the wire
};
