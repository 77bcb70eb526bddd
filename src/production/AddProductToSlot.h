#pragma once

#include "net/Request.h"
#include "net/records/making.h"
#include "platform/base/Reflected.h"

// What the server says of a product that a workshop has begun.
struct AddProductToSlotAck {
  REFLECTED_RECORD
  std::shared_ptr<Vo::BuildingProduceInfo> produceInfo;
  std::shared_ptr<Vo::BuildingProduceArr> produceQueue;  // of the building, with this one
};

// Begins a product of a workshop.
class AddProductToSlot : public Request {
 public:
  using Request::Request;
  void Sucess(const Value& value) override;
};
