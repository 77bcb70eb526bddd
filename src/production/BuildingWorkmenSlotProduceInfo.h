#pragma once

#include "production/BuildingProduce.h"
#include "production/IWorkmenProductServerInfo.h"

class BuildingWorkmenSlotInfo;

// One product in a slot: being made, or finished and waiting to be collected. Until the server has answered
// its start it has no record, and can be neither hurried nor collected.
class BuildingWorkmenSlotProduceInfo {
 public:
  BuildingWorkmenSlotProduceInfo(std::weak_ptr<BuildingWorkmenSlotInfo> tslot,
                                 const std::shared_ptr<IWorkmenProductConfig>& recipe, int tendtime,
                                 int addIndex);

  std::weak_ptr<BuildingWorkmenSlotInfo> slotInfo;
  BuildingProducePtr produceConfig;
  int endTime;
  int slotAddIndex;     // the how-manieth that was added here; 0 for one that came with the town
  EntityList produces;  // what it gives

  const std::shared_ptr<IWorkmenProductServerInfo>& produceInfo() const { return record; }
  void SetProduceInfo(std::shared_ptr<IWorkmenProductServerInfo> info);  // and with it what it gives
  int produceId() const { return produceConfig->config->produceId(); }

 private:
  std::shared_ptr<IWorkmenProductServerInfo> record;
};
using SlotProducePtr = std::shared_ptr<BuildingWorkmenSlotProduceInfo>;
