#pragma once

#include <vector>

#include "platform/base/Enum.h"
#include "production/BuildingWorkmenSlotProduceInfo.h"

class BuildingWorkmenInfo;

ENUM(SlotState, Lock, Working, Idle)

// One slot of a building. It makes one product at a time; finished ones stay until they are collected. All
// that time changes is worked out when asked for.
class BuildingWorkmenSlotInfo : public std::enable_shared_from_this<BuildingWorkmenSlotInfo> {
 public:
  BuildingWorkmenSlotInfo(int tslotId, SlotState tstate, std::weak_ptr<BuildingWorkmenInfo> tinfo)
      : slotId(tslotId), mslotState(tstate), owner(std::move(tinfo))
  {
  }

  const int slotId;
  SlotState mslotState;  // locked or not; whether it works follows from its products
  std::vector<SlotProducePtr> produceList;
  bool needAddEFX = false;  // something has just been put in, and its cell is to show that

  std::shared_ptr<BuildingWorkmenInfo> workmenInfo() const { return owner.lock(); }
  std::string GetWorkmenSlotTimerName() const;  // of its countdown, which whoever shows it joins
  SlotState slotState() const;
  SlotProducePtr workingProduce() const;
  std::vector<SlotProducePtr> doneProduces() const;
  bool isFree() const;  // takes a product now

  void UnLockMe();
  SlotProducePtr AddProduct(int produceId, int endtime, int addIndex);  // none without a recipe
  void HarvestProduct(const SlotProducePtr& tinfo);                     // only what is finished
  void Withdraw(const SlotProducePtr& refused);                         // the server didn't want it
  // Joins the record with the product that waits for it, or with a new one.
  void ServerProduceInfo(const std::shared_ptr<IWorkmenProductServerInfo>& produce);

 private:
  std::weak_ptr<BuildingWorkmenInfo> owner;
};
using SlotPtr = std::shared_ptr<BuildingWorkmenSlotInfo>;
