#pragma once

#include "production/making/WorkmenKindHandler.h"

// The window and the requests of workshops.
class BuildingHandler : public WorkmenKindHandler {
 public:
  BuildingHandler();
  void UnlockSlot(const Building& openBuildingInfo, const Slot& sinfo) override;

 protected:
  std::shared_ptr<Request> Start(const BuildingWorkmenInfo& workmen, const Produce& product) const override;
  bool Take(const Value& answer, const Workmen& workmen, int slotId) const override;
};
