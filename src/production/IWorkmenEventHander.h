#pragma once

#include <memory>

class BuildingInfo;
class BuildingProduce;
class BuildingWorkmenInfo;
class BuildingWorkmenSlotInfo;
class BuildingWorkmenSlotProduceInfo;

// What one kind of production does when the player acts: its panel and its requests. The checks, costs and
// gains that all kinds share are `BuildingWorkmenHandler`'s, which calls this.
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
  // Something changed in the slots; `sinfo` is the one that has just been given a product, if any.
  virtual void UpdateSlots(const Workmen& workmenInfo, const Slot& sinfo) = 0;
  // The materials are paid.
  virtual void AddSlotProduct(const Workmen& openWorkmenInfo, const Produce& info,
                              const Building& openBuildingInfo, const Slot& sinfo) = 0;
  // So are the gems.
  virtual void SkipProductTime(const Building& openBuildingInfo, const Slot& sinfo) = 0;
  virtual void UnlockSlot(const Building& openBuildingInfo, const Slot& sinfo) = 0;
  virtual void HarvestProduct(const Building& openBuildingInfo, const SlotProduce& pdata) = 0;
  virtual void SelectProduct(const Produce& info) {}
};
