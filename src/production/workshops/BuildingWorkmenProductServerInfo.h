/*
 * Wraps the server's record so that it can be read through the general interface; each value is
 * read at the call, so a later change to the shared record shows at once.
 */
#pragma once

#include "items/town/DataUtility.h"
#include "net/records/making.h"
#include "production/making/IWorkmenProductServerInfo.h"

// The server's record of a workshop's product.
class BuildingWorkmenProductServerInfo : public IWorkmenProductServerInfo {
 public:
  using Record = Vo::BuildingProduceInfo;
  // The record must not be null, since the getters use it unchecked.
  explicit BuildingWorkmenProductServerInfo(std::shared_ptr<Record> record) : record_(std::move(record)) {}

  int prodId() const override { return record_->prodId; }
  int produceId() const override { return record_->produceId; }
  int endTime() const override { return record_->endTime; }
  // Converts the list anew at each call.
  EntityList produces() const override { return DataUtility::ConvertToEntityList(record_->produce); }
  int decorId() const override { return record_->decorId; }
  int slotid() const override { return record_->slotid; }

 private:
  std::shared_ptr<Record> record_;
};
