#pragma once

#include "items/goods/GemSpeedupProxy.h"
#include "items/town/BuildingInfo.h"
#include "production/making/BuildingWorkmenSlotQueue.h"
#include "production/making/IWorkmenConfig.h"

// The production of one workshop or flower table: its recipes, its slots and their prices.
class BuildingWorkmenInfo {
 public:
  static std::shared_ptr<BuildingWorkmenInfo> Make(const std::shared_ptr<IWorkmenConfig>& tconfig,
                                                   const BuildingInfoPtr& buildinginfo);

  std::shared_ptr<IWorkmenConfig> config;
  BuildingInfoPtr myBuidlingInfo;
  std::shared_ptr<SpeedupConfigInfo> speedProduce;  // the price to finish a product now
  std::unique_ptr<BuildingWorkmenSlotQueue> slotQueue;
  EntityList unLockSlotEntitys;  // the prices of the locked slots, the next one first
  std::vector<BuildingProducePtr> produces;

  const EntityData* currentUnlockEntity() const;  // the price of the next slot; none when all are open
  int ProduceIndex(const BuildingProducePtr& me) const;
  void AddProduceCount(int ProduceId, int num);
  const std::string& gridId() const { return myBuidlingInfo->ground->gridId; }

 private:
  BuildingWorkmenInfo() = default;
};
using BuildingWorkmenInfoPtr = std::shared_ptr<BuildingWorkmenInfo>;
