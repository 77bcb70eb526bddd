#pragma once

#include "config/data/MissionConditionType.h"
#include "net/Request.h"
#include "production/making/BuildingWorkmenInfo.h"
#include "production/making/IWorkmenEventHander.h"

// The common part of workshops and flower tables. It shows their window, begins a product at once without
// waiting for the server, and sends the requests for finishing and collecting. Each kind derives from it and
// adds its names and its own requests.
class WorkmenKindHandler : public IWorkmenEventHander {
 public:
  void OpenWorkmenPanel(const Workmen& workmenInfo) override;
  void CloseWorkmenPanel() override;
  void UpdateSlots(const Workmen& workmenInfo, const Slot& sinfo) override;
  void AddSlotProduct(const Workmen& openWorkmenInfo, const Produce& info, const Building& openBuildingInfo,
                      const Slot& sinfo) override;
  void SkipProductTime(const Building& openBuildingInfo, const Slot& sinfo) override;
  void HarvestProduct(const Building& openBuildingInfo, const SlotProduce& pdata) override;

 protected:
  struct Names {
    const char *panel, *hurry, *collect;  // names of the window and of two requests
    MissionConditionType made, collected;
  };
  explicit WorkmenKindHandler(const Names& names) : names_(names) {}

  // Makes the request that begins a product.
  virtual std::shared_ptr<Request> Start(const BuildingWorkmenInfo& workmen,
                                         const Produce& product) const = 0;
  // Reads the answer of that request and passes the records to `Confirm`. False when there are none.
  virtual bool Take(const Value& answer, const Workmen& workmen, int slotId) const = 0;
  void Confirm(const Value& product, const Value& queues) const;

  // Makes a request about one building, with more arguments if needed.
  static std::shared_ptr<Request> Call(const char* name, const BuildingInfo& building, const Args& more = {});

 private:
  static void TakeBack(const Workmen& info, const Produce& product, const Slot& slot,
                       const SlotProduce& refused);

  const Names names_;
};
