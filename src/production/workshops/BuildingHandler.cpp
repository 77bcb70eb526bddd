/*
 * Supplies what is special to workshops to the shared handling of production. Start builds the
 * request, Take checks its answer and adds the slot, and AddSlotProductCallback completes the
 * record and confirms it. AddProductToSlot creates the answer that Take casts, so the two must
 * agree on its type.
 */
#include "production/workshops/BuildingHandler.h"

#include "core/time/ServerTime.h"
#include "engine/windows/WindowName.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "production/workshops/AddProductToSlot.h"
#include "production/workshops/BuildingWorkmenConfig.h"
#include "production/workshops/BuildingWorkmenProductConfig.h"
#include "production/workshops/BuildingWorkmenProductServerInfo.h"
#include "production/workshops/BuildingWorkmenServerDataHandler.h"

REGISTER WorkmenUtility::Kind(
    WorkmenUtility::BuildingWorkmen,
    WorkmenKind::Of<BuildingWorkmenConfig, BuildingWorkmenProductConfig, BuildingWorkmenProductServerInfo,
                    BuildingWorkmenServerDataHandler, BuildingHandler>());

BuildingHandler::BuildingHandler()
    : WorkmenKindHandler({.panel = WindowName::BuildingWorkmenPanel,
                          .hurry = APINameConst::BuildingProduceUpSpeed,
                          .collect = APINameConst::BuildingAcceptProduce,
                          .made = MissionConditionType::ProduceProduct,
                          .collected = MissionConditionType::CollectProduct})
{
}

std::shared_ptr<Request> BuildingHandler::Start(const BuildingWorkmenInfo& workmen,
                                                const Produce& product) const
{
  const BuildingInfo& building = *workmen.myBuidlingInfo;
  // The server gets the product's index within this workshop, followed by the building's cell and
  // layer. The arguments go by position, so their order matters.
  return std::make_shared<AddProductToSlot>(APINameConst::BuildingProduce,
                                            Args{AppData::USER_ID, workmen.ProduceIndex(product),
                                                 building.ground->gridId, building.layer, ServerTime::Now()});
}

bool BuildingHandler::Take(const Value& answer, const Workmen&, int slotId) const
{
  const auto ack = answer.As<std::shared_ptr<AddProductToSlotAck>>();
  // False means that the answer held no record, and nothing has been confirmed.
  if (!ack || !ack->produceInfo) return false;
  // The slot is written into the record before it is passed on, because Confirm gets no slot of
  // its own.
  ack->produceInfo->slotid = slotId;
  AddSlotProductCallback(ack);
  return true;
}

void BuildingHandler::AddSlotProductCallback(const std::shared_ptr<AddProductToSlotAck>& value) const
{
  // Both pointers are used unchecked, so a caller must test them first, as Take does. The queue
  // may be missing.
  auto& record = *value->produceInfo;
  const auto& queue = value->produceQueue;
  // The queue's decorId is copied only if the queue lists this product, and it must be there
  // before Confirm gets the record.
  if (queue && queue->prodIdArr.contains(record.prodId)) record.decorId = queue->decorId;
  Confirm(value->produceInfo, queue);
}

void BuildingHandler::UnlockSlot(const Building& openBuildingInfo, const Slot&)
{
  // The request is built from the building alone; the slot isn't sent.
  Call(APINameConst::BuildingQueueUnlock, *openBuildingInfo)->Do();
}
