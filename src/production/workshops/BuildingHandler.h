#pragma once

#include "production/making/WorkmenKindHandler.h"

struct AddProductToSlotAck;

// The window and the requests of workshops.
class BuildingHandler : public WorkmenKindHandler {
 public:
  BuildingHandler();
  void UnlockSlot(const Building& openBuildingInfo, const Slot& sinfo) override;
  // The server has begun a product. Its record names the slot.
  void AddSlotProductCallback(const std::shared_ptr<AddProductToSlotAck>& value) const;

 protected:
  std::shared_ptr<Request> Start(const BuildingWorkmenInfo& workmen, const Produce& product) const override;
  bool Take(const Value& answer, const Workmen& workmen, int slotId) const override;
};
