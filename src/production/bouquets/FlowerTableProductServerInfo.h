/*
 * Presents a bouquet's record through the interface shared by the kinds of production. The record
 * is shared and not copied, so later changes to it show here too.
 */
#pragma once

#include "net/records/making.h"
#include "production/making/IWorkmenProductConfig.h"
#include "production/making/IWorkmenProductServerInfo.h"
#include "production/making/WorkmenUtility.h"

// The server's record of a bouquet that is being made.
class FlowerTableProductServerInfo : public IWorkmenProductServerInfo {
 public:
  using Record = Vo::FlowerProduceInfo;
  explicit FlowerTableProductServerInfo(std::shared_ptr<Record> record) : mproduceInfo(std::move(record)) {}

  // This number identifies one production, while produceId below names the recipe.
  int prodId() const override { return mproduceInfo->produceId; }
  int produceId() const override { return mproduceInfo->flowerArrangementId; }
  int endTime() const override { return mproduceInfo->finishTime; }
  EntityList produces() const override
  {
    // The yield comes from the recipe; an unknown recipe yields an empty list.
    const auto recipe = WorkmenUtility::GetProductConfig(produceId());
    return recipe ? recipe->produces() : EntityList();
  }
  int decorId() const override { return mproduceInfo->decorId; }
  int slotid() const override { return mproduceInfo->slotid; }

 private:
  std::shared_ptr<Record> mproduceInfo;
};
