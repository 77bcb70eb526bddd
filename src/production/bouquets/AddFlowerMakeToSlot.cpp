/*
 * Turns the server's raw answer into a typed record before the request's success callback receives
 * it.
 */
#include "production/bouquets/AddFlowerMakeToSlot.h"

#include "items/town/DataUtility.h"
#include "platform/base/Reflection.h"

REFLECT_RECORD(AddFlowerMakeAck, flowerQueueList, flowerProduceInfo)

void AddFlowerMakeToSlot::Sucess(const Value& value)
{
  OnSuccessCallback(DataUtility::CopyDataStructure<AddFlowerMakeAck>(value));
}
