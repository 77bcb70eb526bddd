#pragma once

#include "net/Request.h"
#include "production/BuildingWorkmenInfo.h"
#include "production/IWorkmenEventHander.h"

struct AddProductToSlotAck;

// The panel and the requests of workshops.
class BuildingHandler : public IWorkmenEventHander {
 public:
  void OpenWorkmenPanel(const Workmen& workmenInfo) override;
  void CloseWorkmenPanel() override;
  void UpdateSlots(const Workmen& workmenInfo, const Slot& sinfo) override;
  void AddSlotProduct(const Workmen& openWorkmenInfo, const Produce& info, const Building& openBuildingInfo,
                      const Slot& sinfo) override;
  void SkipProductTime(const Building& openBuildingInfo, const Slot& sinfo) override;
  void UnlockSlot(const Building& openBuildingInfo, const Slot& sinfo) override;
  void HarvestProduct(const Building& openBuildingInfo, const SlotProduce& pdata) override;

  // What every kind does when the server doesn't begin a product after all: it leaves its slot, and the
  // player has the materials again.
  static void TakeBack(const Workmen& info, const Produce& product, const Slot& slot,
                       const SlotProduce& refused);
  // A request about one building, with what it needs besides.
  static std::shared_ptr<Request> Call(const char* name, const BuildingInfo& building, const Args& more = {});

 private:
  static void AddSlotProductCallback(const std::shared_ptr<AddProductToSlotAck>& ack);
};
