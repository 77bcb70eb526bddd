#pragma once

#include <memory>

#include "production/BuildingWorkmenSlotInfo.h"

// The slots of a building. What differs between making one thing after the other and several side by side is
// how long a new product seems to take until the server has answered, and how the slots are ordered.
class BuildingWorkmenSlotQueue {
 public:
  static constexpr int UnlockShowMinLevel = 3;  // of the player, for seeing that there are more slots

  BuildingWorkmenSlotQueue(const std::weak_ptr<BuildingWorkmenInfo>& workmenInfo, int limit);
  virtual ~BuildingWorkmenSlotQueue() = default;

  std::vector<SlotPtr> slots;
  int produceInex = 0;  // how many products were added here

  virtual int GetEndTime(int produceId, int slotId) const = 0;
  virtual void SortSlotList(std::vector<SlotPtr>& tlist) const = 0;
  virtual void Finish(const SlotProducePtr& hurried);  // now

  int unLockSlotNum() const { return unlocked; }
  void SetUnLockSlotNum(int number);  // none is locked again
  SlotPtr GetSlotInfoBySlotId(int slotId) const;
  bool CanAddProduct() const { return GetCanProductSlot() >= 0; }
  int GetCanProductSlot() const;  // the first free one; -1 without
  bool isWorking() const;
  bool isFull() const;  // so much is made and waits that nothing more is begun

  // With -1 into the first free slot. None when it can't be.
  SlotPtr AddProduceToSlot(int produceId, int slotId);
  static int GetProduceEndTime(const SlotProducePtr& produceinfo);  // if it began now
  std::vector<SlotPtr> CanShowSlots() const;

 private:
  int unlocked = 0;
};

class BuildingWorkmenSerialSlot : public BuildingWorkmenSlotQueue {
 public:
  using BuildingWorkmenSlotQueue::BuildingWorkmenSlotQueue;
  int GetEndTime(int produceId, int slotId) const override;
  void SortSlotList(std::vector<SlotPtr>& tlist) const override;
  void Finish(const SlotProducePtr& hurried) override;  // the others begin so much earlier
};

class BuildingWorkmenParallelSlot : public BuildingWorkmenSlotQueue {
 public:
  using BuildingWorkmenSlotQueue::BuildingWorkmenSlotQueue;
  int GetEndTime(int produceId, int slotId) const override { return 0; }
  void SortSlotList(std::vector<SlotPtr>& tlist) const override {}
};
