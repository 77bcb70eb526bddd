/*
 * Turns the raw answer into an AddProductToSlotAck before the success callback gets it, which
 * BuildingHandler::Take relies on.
 */
#include "production/workshops/AddProductToSlot.h"

#include "items/town/DataUtility.h"
#include "platform/base/Reflection.h"

REFLECT_RECORD(AddProductToSlotAck, produceInfo, produceQueue)

void AddProductToSlot::Sucess(const Value& value)
{
  OnSuccessCallback(DataUtility::CopyDataStructure<AddProductToSlotAck>(value));
}
