/*
 * Passes a complete answer to BuildingProxy and then calls the success callback in any case, so
 * that callback must expect a null answer.
 */
#include "building/BuildingChangeReq.h"

#include "items/BuildingProxy.h"
#include "items/DataUtility.h"
#include "platform/base/Reflection.h"

REFLECT_RECORD(BuildingChangeAck, building, ground)

void BuildingChangeReq::Sucess(const Value& value)
{
  const auto ack = DataUtility::CopyDataStructure<BuildingChangeAck>(value);
  if (ack && ack->building && ack->ground) BuildingProxy::Instance()->Take(ack->building, *ack->ground);
  OnSuccessCallback(ack);
}
