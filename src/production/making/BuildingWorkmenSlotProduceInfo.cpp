/*
 * Sets up a product with the goods of its recipe and swaps them for those in the server's record
 * when that arrives.
 */
#include "production/making/BuildingWorkmenSlotProduceInfo.h"

BuildingWorkmenSlotProduceInfo::BuildingWorkmenSlotProduceInfo(
    std::weak_ptr<BuildingWorkmenSlotInfo> tslot, const std::shared_ptr<IWorkmenProductConfig>& recipe,
    int tendtime, int addIndex)
    : produceConfig(std::make_shared<BuildingProduce>(recipe, std::nullopt, 0)),
      endTime(tendtime),
      slotAddIndex(addIndex),
      produces(recipe->produces()),
      slot_(std::move(tslot))
{
}

void BuildingWorkmenSlotProduceInfo::SetProduceInfo(std::shared_ptr<IWorkmenProductServerInfo> info)
{
  record_ = std::move(info);
  // Setting an empty record leaves the goods as they were.
  if (record_) produces = record_->produces();
}
