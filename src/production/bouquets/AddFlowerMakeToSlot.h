#pragma once

#include "net/Request.h"
#include "net/records/making.h"
#include "platform/base/Reflected.h"

// The server's answer when a flower table has begun a bouquet.
struct AddFlowerMakeAck {
  REFLECTED_RECORD
  Vo::MapOf<Vo::FlowerQueue> flowerQueueList;  // the table's queue with the new bouquet
  std::shared_ptr<Vo::FlowerProduceInfo> flowerProduceInfo;
};

// Asks the server to begin a bouquet.
class AddFlowerMakeToSlot : public Request {
 public:
  AddFlowerMakeToSlot(const std::string& tcommand, const Args& tcommandParams)
      : Request(tcommand, tcommandParams)
  {
  }
  void Sucess(const Value& value) override;
};
