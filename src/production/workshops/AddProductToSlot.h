#pragma once

#include "net/Request.h"
#include "net/records/making.h"
#include "platform/base/Reflected.h"

// The server's answer when a workshop has begun a product.
struct AddProductToSlotAck {
  REFLECTED_RECORD
  std::shared_ptr<Vo::BuildingProduceInfo> produceInfo;
  std::shared_ptr<Vo::BuildingProduceArr> produceQueue;  // the building's queue with the new product
};

// Asks the server to begin a product in a workshop.
class AddProductToSlot : public Request {
 public:
  AddProductToSlot(const std::string& tcommand, const Args& tcommandParams)
      : Request(tcommand, tcommandParams)
  {
  }
  void Sucess(const Value& value) override;
};
