#pragma once

#include "production/making/BuildingProduce.h"
#include "production/making/IWorkmenProductServerInfo.h"

class BuildingWorkmenSlotInfo;

// One product in a slot, either being made or finished. It has no record until the server has answered, and
// until then it can't be finished for gems or collected.
class BuildingWorkmenSlotProduceInfo {
 public:
  BuildingWorkmenSlotProduceInfo(std::weak_ptr<BuildingWorkmenSlotInfo> tslot,
                                 const std::shared_ptr<IWorkmenProductConfig>& recipe, int tendtime,
                                 int addIndex);

  BuildingProducePtr produceConfig;
  int endTime;
  int slotAddIndex;     // the number in the order of adding; 0 if it came with the login
  EntityList produces;  // what the player gets

  std::shared_ptr<BuildingWorkmenSlotInfo> slotInfo() const { return slot_.lock(); }
  const std::shared_ptr<IWorkmenProductServerInfo>& produceInfo() const { return record_; }
  void SetProduceInfo(std::shared_ptr<IWorkmenProductServerInfo> info);  // also updates `produces`
  int produceId() const { return produceConfig->config->produceId(); }

 private:
  std::weak_ptr<BuildingWorkmenSlotInfo> slot_;
  std::shared_ptr<IWorkmenProductServerInfo> record_;
};
using SlotProducePtr = std::shared_ptr<BuildingWorkmenSlotProduceInfo>;
