/*
 * Declares how a flower table answers the player's actions, as the implementation of the interface
 * shared by all kinds of production. Starting a product is the one action with a follow-up step of
 * its own, which takes in the server's answer.
 */
#pragma once

#include "production/BuildingWorkmenInfo.h"
#include "production/IWorkmenEventHander.h"

struct AddFlowerMakeAck;

// The panel and the requests of flower tables.
class FlowerTableHandler : public IWorkmenEventHander {
 public:
  void OpenWorkmenPanel(const Workmen& workmenInfo) override;
  void CloseWorkmenPanel() override;
  void UpdateSlots(const Workmen& workmenInfo, const Slot& sinfo) override;
  void AddSlotProduct(const Workmen& openWorkmenInfo, const Produce& info, const Building& openBuildingInfo,
                      const Slot& sinfo) override;
  void SkipProductTime(const Building& openBuildingInfo, const Slot& sinfo) override;
  void UnlockSlot(const Building& openBuildingInfo, const Slot& sinfo) override;
  void HarvestProduct(const Building& openBuildingInfo, const SlotProduce& pdata) override;
  void SelectProduct(const Produce& info) override;

 private:
  // Call it only with a record present and its slotid filled in.
  static void AddSlotProductCallback(const std::shared_ptr<AddFlowerMakeAck>& ack);
};
