#pragma once

#include <memory>

class BuildingInfo;
class BuildingProduce;
class BuildingWorkmenInfo;
class BuildingWorkmenSlotInfo;
class BuildingWorkmenSlotProduceInfo;

// What one kind of production does when the player acts: its window and its requests.
// `BuildingWorkmenHandler` calls it and does the checks, costs and gains, which are the same for all kinds.
class IWorkmenEventHander {
 public:
  using Workmen = std::shared_ptr<BuildingWorkmenInfo>;
  using Building = std::shared_ptr<BuildingInfo>;
  using Slot = std::shared_ptr<BuildingWorkmenSlotInfo>;
  using Produce = std::shared_ptr<BuildingProduce>;
  using SlotProduce = std::shared_ptr<BuildingWorkmenSlotProduceInfo>;

  virtual ~IWorkmenEventHander() = default;
  virtual void OpenWorkmenPanel(const Workmen& workmenInfo) = 0;
  virtual void CloseWorkmenPanel() = 0;
  // Something changed in the slots. `sinfo` is the slot that has just got a product, or none.
  virtual void UpdateSlots(const Workmen& workmenInfo, const Slot& sinfo) = 0;
  // Called when the materials are paid.
  virtual void AddSlotProduct(const Workmen& openWorkmenInfo, const Produce& info,
                              const Building& openBuildingInfo, const Slot& sinfo) = 0;
  // Called when the gems are paid.
  virtual void SkipProductTime(const Building& openBuildingInfo, const Slot& sinfo) = 0;
  virtual void UnlockSlot(const Building& openBuildingInfo, const Slot& sinfo) = 0;
  virtual void HarvestProduct(const Building& openBuildingInfo, const SlotProduce& pdata) = 0;
  virtual void SelectProduct(const Produce& info) {}
};
