#pragma once

#include "items/BuildingInfo.h"
#include "items/GemSpeedupProxy.h"
#include "production/BuildingWorkmenSlotQueue.h"
#include "production/IWorkmenConfig.h"

// All that one workshop or flower table makes: its recipes, its slots and what they cost.
class BuildingWorkmenInfo {
 public:
  static std::shared_ptr<BuildingWorkmenInfo> Make(const std::shared_ptr<IWorkmenConfig>& tconfig,
                                                   const BuildingInfoPtr& buildinginfo);

  std::shared_ptr<IWorkmenConfig> config;
  BuildingInfoPtr myBuidlingInfo;
  std::shared_ptr<SpeedupConfigInfo> speedProduce;  // what hurrying costs
  std::unique_ptr<BuildingWorkmenSlotQueue> slotQueue;
  EntityList unLockSlotEntitys;  // the prices of further slots, the next one first
  std::vector<BuildingProducePtr> produces;

  const EntityData* currentUnlockEntity() const;  // of the next slot; none when all are open
  int ProduceIndex(const BuildingProducePtr& me) const;
  void AddProduceCount(int ProduceId, int num);
  const std::string& gridId() const { return myBuidlingInfo->ground->gridId; }

 private:
  BuildingWorkmenInfo() = default;
};
using BuildingWorkmenInfoPtr = std::shared_ptr<BuildingWorkmenInfo>;
