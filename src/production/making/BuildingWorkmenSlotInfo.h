#pragma once

#include <vector>

#include "platform/base/Enum.h"
#include "production/making/BuildingWorkmenSlotProduceInfo.h"

class BuildingWorkmenInfo;

ENUM(SlotState, Lock, Working, Idle)

// One slot of a building. It makes one product at a time. Finished products stay in it until they are
// collected. Everything that depends on the time is calculated when it is asked for.
class BuildingWorkmenSlotInfo : public std::enable_shared_from_this<BuildingWorkmenSlotInfo> {
 public:
  BuildingWorkmenSlotInfo(int tslotId, SlotState tstate, std::weak_ptr<BuildingWorkmenInfo> tinfo)
      : slotId(tslotId), mslotState(tstate), owner(std::move(tinfo))
  {
  }

  const int slotId;
  SlotState mslotState;  // only whether it is locked; `slotState` also looks at its products
  std::vector<SlotProducePtr> produceList;
  bool needAddEFX = false;  // a product was just added, and its cell must show an effect

  std::shared_ptr<BuildingWorkmenInfo> workmenInfo() const { return owner.lock(); }
  SlotState slotState() const;
  SlotProducePtr workingProduce() const;
  std::vector<SlotProducePtr> doneProduces() const;
  bool isFree() const;  // can take a product now

  void UnLockMe();
  SlotProducePtr AddProduct(int produceId, int endtime, int addIndex);  // none when there is no recipe
  void HarvestProduct(const SlotProducePtr& tinfo);                     // removes a finished product
  // Removes a product that the server refused.
  void Withdraw(const SlotProducePtr& refused);
  // Gives the record to the product that waits for it, or to a new one.
  void ServerProduceInfo(const std::shared_ptr<IWorkmenProductServerInfo>& produce);

 private:
  std::weak_ptr<BuildingWorkmenInfo> owner;
};
using SlotPtr = std::shared_ptr<BuildingWorkmenSlotInfo>;
