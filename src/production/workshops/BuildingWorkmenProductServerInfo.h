#pragma once

#include "items/town/DataUtility.h"
#include "net/records/making.h"
#include "production/making/IWorkmenProductServerInfo.h"

// The server's record of a workshop's product.
class BuildingWorkmenProductServerInfo : public IWorkmenProductServerInfo {
 public:
  using Record = Vo::BuildingProduceInfo;
  explicit BuildingWorkmenProductServerInfo(std::shared_ptr<Record> record) : record(std::move(record)) {}

  int prodId() const override { return record->prodId; }
  int produceId() const override { return record->produceId; }
  int endTime() const override { return record->endTime; }
  EntityList produces() const override { return DataUtility::ConvertToEntityList(record->produce); }
  int decorId() const override { return record->decorId; }
  int slotid() const override { return record->slotid; }

 private:
  std::shared_ptr<Record> record;
};
