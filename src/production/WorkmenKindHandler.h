#pragma once

#include "config/data/MissionConditionType.h"
#include "net/Request.h"
#include "production/BuildingWorkmenInfo.h"
#include "production/IWorkmenEventHander.h"

// What workshops and flower tables do alike: they show a panel, begin a product at once, however long the
// server takes to answer, and tell it what is hurried and collected. Each kind derives from this, with its
// names and with the calls that are its own.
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
    const char *panel, *hurry, *collect;  // a window and two calls
    MissionConditionType made, collected;
  };
  explicit WorkmenKindHandler(const Names& names) : names(names) {}

  // The request that begins a product.
  virtual std::shared_ptr<Request> Start(const BuildingWorkmenInfo& workmen,
                                         const Produce& product) const = 0;
  // Reads its answer and hands the records on to `Confirm`; false when there is none.
  virtual bool Take(const Value& answer, const Workmen& workmen, int slotId) const = 0;
  void Confirm(const Value& product, const Value& queues) const;

  // A request about one building, with what it needs besides.
  static std::shared_ptr<Request> Call(const char* name, const BuildingInfo& building, const Args& more = {});

 private:
  static void TakeBack(const Workmen& info, const Produce& product, const Slot& slot,
                       const SlotProduce& refused);

  const Names names;
};
