#pragma once

#include <memory>

#include "production/making/BuildingWorkmenSlotInfo.h"

// The slots of a building. There are two kinds: products are made one after another or at the same time. They
// differ in the end of a product before the server has answered, and in the order of the slots.
class BuildingWorkmenSlotQueue {
 public:
  static constexpr int UnlockShowMinLevel = 3;  // from this level on, the player sees the next locked slot

  BuildingWorkmenSlotQueue(const std::weak_ptr<BuildingWorkmenInfo>& workmenInfo, int limit);
  virtual ~BuildingWorkmenSlotQueue() = default;

  std::vector<SlotPtr> slots;
  int produceInex = 0;  // counts the products that were added

  virtual int GetEndTime(int produceId, int slotId) const = 0;
  virtual void SortSlotList(std::vector<SlotPtr>& tlist) const = 0;
  virtual void Finish(const SlotProducePtr& hurried);  // finishes the product now
  virtual bool AreSideBySide() const { return false; }

  int unLockSlotNum() const { return unlocked_; }
  void SetUnLockSlotNum(int number);  // slots that are open stay open
  SlotPtr GetSlotInfoBySlotId(int slotId) const;
  bool CanAddProduct() const { return GetCanProductSlot() >= 0; }
  int GetCanProductSlot() const;  // the first free slot, or -1
  bool isWorking() const;
  bool isFull() const;  // too many products are being made or wait to be collected

  // With a `slotId` of -1 it takes the first free slot. None when there is no free slot.
  SlotPtr AddProduceToSlot(int produceId, int slotId);
  int GetProduceEndTime(const SlotProducePtr& produceinfo) const;  // the end if it began now
  std::vector<SlotPtr> CanShowSlots() const;

  // Only for scripts
  std::shared_ptr<BuildingWorkmenInfo> workmenInfo() const
  {
    return slots.empty() ? nullptr : slots[0]->workmenInfo();
  }

 private:
  int unlocked_ = 0;
};

class BuildingWorkmenSerialSlot : public BuildingWorkmenSlotQueue {
 public:
  using BuildingWorkmenSlotQueue::BuildingWorkmenSlotQueue;
  int GetEndTime(int produceId, int slotId) const override;
  void SortSlotList(std::vector<SlotPtr>& tlist) const override;
  void Finish(const SlotProducePtr& hurried) override;  // the other products then end earlier too
};

class BuildingWorkmenParallelSlot : public BuildingWorkmenSlotQueue {
 public:
  using BuildingWorkmenSlotQueue::BuildingWorkmenSlotQueue;
  int GetEndTime(int produceId, int slotId) const override { return 0; }
  void SortSlotList(std::vector<SlotPtr>& tlist) const override {}
  bool AreSideBySide() const override { return true; }
};
