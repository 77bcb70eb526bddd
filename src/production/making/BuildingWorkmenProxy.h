#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/news/Proxy.h"
#include "platform/base/Value.h"

class BuildingInfo;
class BuildingWorkmenInfo;
class BuildingWorkmenSlotInfo;
class BuildingWorkmenSlotProduceInfo;

// The production of all workshops and flower tables of a town, by their cells ("12x7").
class BuildingWorkmenProxy : public Proxy<BuildingWorkmenProxy>, public IProxy {
 public:
  using Workmen = std::shared_ptr<BuildingWorkmenInfo>;
  using Slot = std::shared_ptr<BuildingWorkmenSlotInfo>;
  using SlotProduce = std::shared_ptr<BuildingWorkmenSlotProduceInfo>;

  void NewOrClear() override { dicWorkmenInfo.clear(); }
  void Init(const GameInitAck& ack) override;

  // Makes it at the first call. None for a building that makes nothing. `bCreate` replaces it by a new one.
  Workmen GetBuildingWorkmenInfo(const std::string& grid, bool bCreate = false);
  std::vector<Workmen> workmenList() const;
  // With a `slotId` of -1 it takes the first free slot. None when there is no free slot.
  Slot AddProduceToSlot(const std::string& gridId, int produceId, int slotId);
  void MoveBuilding(const std::string& startgrid, const std::string& endgrid, int buildingdefId);

  // Reads records of the server. The first function puts one product into its slot and returns the
  // production of the building and the slot. Nothing when there is no such slot.
  Args ParseServerProduceInfo(const Value& produceinfo);
  void ParseServerProduceArr(const Value& producearr);
  void ParseServerInfo(int type, const GameInitAck& ack);  // `type` is a number of `WorkmenUtility`
  int ProduceQueueIndex(const std::shared_ptr<BuildingInfo>& binfo, const SlotProduce& produce) const;

  // Finished products that can be collected, the latest first.
  std::vector<SlotProduce> GetDoneProduces(const Workmen& workmenInfo) const;
  bool CanHarvestProduce(const SlotProduce& produce) const;  // tells the player when a depot is full
  SlotProduce GetCanHarvestProduce(const Workmen& workmenInfo) const;

 private:
  std::map<std::string, Workmen> dicWorkmenInfo;
};
