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
  void AddSlotProductSucess(const Args& param);
  void AddSlotProductSucessImp(const BuildingProducePtr& info);
  void SkipProduceTime(const SlotPtr& slot);
  void UnlockSlot(const SlotPtr& slot);
  void HarvestProduct(const SlotProducePtr& product, const Grid& cell);
  void FlushSlotTimer(const BuildingWorkmenInfoPtr& info);
  void StartTimer(const SlotPtr& slot);
  void ProduceTimeEnd(const Args& param);
  void CompleteOneProduct(const SlotPtr& slot);
  void SelectProduct(const BuildingProducePtr& product);
  void AddProductToSlotServerBack(const Args& param);
  void UpdateSlots(const BuildingWorkmenInfoPtr& info, const SlotPtr& slot);

  BuildingInfoPtr openBuildingInfo() const
  {
    return openWorkmenInfo ? openWorkmenInfo->myBuidlingInfo : nullptr;
  }

  BuildingWorkmenInfoPtr openWorkmenInfo;  // the building whose window was opened last
};
