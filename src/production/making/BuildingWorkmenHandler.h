#pragma once

#include "core/news/BaseCSEventHandler.h"
#include "production/making/BuildingWorkmenEvent.h"
#include "production/making/BuildingWorkmenInfo.h"

// Handles what the player does with workshops and flower tables. It does the part that is the same for both:
// it checks, takes the materials, changes the slots and gives the products. The windows and requests of each
// kind are in its `IWorkmenEventHander`.
class BuildingWorkmenHandler : public BaseCSEventHandler {
 public:
  BuildingWorkmenHandler();

 private:
  void OpenPanel(const BuildingInfoPtr& building);
  void AddProduceToSlot(const BuildingProducePtr& product);
  static void AddSlotProductSucess(const BuildingWorkmenInfoPtr& info, const BuildingProducePtr& product);
  static void SkipProduceTime(const SlotPtr& slot);
  static void UnlockSlot(const SlotPtr& slot);
  static void HarvestProduct(const SlotProducePtr& product, const Grid& cell);
  static void FlushSlotTimer(const BuildingWorkmenInfoPtr& info);
  static void StartTimer(const SlotPtr& slot);
  static void ProduceTimeEnd(const Args& param);
  static void CompleteOneProduct(const SlotPtr& slot);
  void SelectProduct(const BuildingProducePtr& product);
  static void AddProductToSlotServerBack(const Args& param);
  static void UpdateSlots(const BuildingWorkmenInfoPtr& info, const SlotPtr& slot);

  BuildingWorkmenInfoPtr openWorkmenInfo;  // the building whose window was opened last
};
