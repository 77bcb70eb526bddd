#pragma once

#include "production/making/WorkmenKindHandler.h"

struct AddFlowerMakeAck;

// The window and the requests of flower tables.
class FlowerTableHandler : public WorkmenKindHandler {
 public:
  FlowerTableHandler();
  void UnlockSlot(const Building& openBuildingInfo, const Slot& sinfo) override;
  void SelectProduct(const Produce& info) override;
  // The server has begun a bouquet. Its record names the slot.
  void AddSlotProductCallback(const std::shared_ptr<AddFlowerMakeAck>& value) const;

 protected:
  std::shared_ptr<Request> Start(const BuildingWorkmenInfo& workmen, const Produce& product) const override;
  bool Take(const Value& answer, const Workmen& workmen, int slotId) const override;
};
