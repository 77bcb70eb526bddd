#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/Proxy.h"
#include "platform/base/Value.h"

class BuildingInfo;
class BuildingWorkmenInfo;
class BuildingWorkmenSlotInfo;
class BuildingWorkmenSlotProduceInfo;

// What the workshops and flower tables of a town are making, by the cells they stand on ("12x7").
class BuildingWorkmenProxy : public Proxy<BuildingWorkmenProxy>, public IProxy {
 public:
  using Workmen = std::shared_ptr<BuildingWorkmenInfo>;
  using Slot = std::shared_ptr<BuildingWorkmenSlotInfo>;
  using SlotProduce = std::shared_ptr<BuildingWorkmenSlotProduceInfo>;

  void NewOrClear() override { dicWorkmenInfo.clear(); }
  void Init(const GameInitAck& ack) override;

  // Made when first asked for; none for a building that makes nothing. With `bCreate` a fresh one takes its
  // place.
  Workmen GetBuildingWorkmenInfo(const std::string& grid, bool bCreate = false);
  std::vector<Workmen> workmenList() const;
  // Into a slot, or with -1 into the first free one. None when it can't be.
  Slot AddProduceToSlot(const std::string& gridId, int produceId, int slotId);
  void MoveBuilding(const std::string& startgrid, const std::string& endgrid, int buildingdefId);

  // Records of the server. The first takes one product to its slot, and answers with that.
  Slot ParseServerProduceInfo(const Value& produceinfo);
  void ParseServerProduceArr(const Value& producearr);
  int ProduceQueueIndex(const std::shared_ptr<BuildingInfo>& binfo, const SlotProduce& produce) const;

  // Finished products that wait to be collected, the latest first.
  std::vector<SlotProduce> GetDoneProduces(const Workmen& workmenInfo) const;
  bool CanHarvestProduce(const SlotProduce& produce) const;  // tells the player of a full depot
  SlotProduce GetCanHarvestProduce(const Workmen& workmenInfo) const;

 private:
  std::map<std::string, Workmen> dicWorkmenInfo;
};
