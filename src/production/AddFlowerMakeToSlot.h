#pragma once

#include "net/Request.h"
#include "net/records/making.h"
#include "platform/base/Reflected.h"

// What the server says of a bouquet that a table has begun.
struct AddFlowerMakeAck {
  REFLECTED_RECORD
  Vo::MapOf<Vo::FlowerQueue> flowerQueueList;  // of the table, with this one
  std::shared_ptr<Vo::FlowerProduceInfo> flowerProduceInfo;
};

// Begins a bouquet.
class AddFlowerMakeToSlot : public Request {
 public:
  using Request::Request;
  void Sucess(const Value& value) override;
};
