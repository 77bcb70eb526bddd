/*
 * Adds to WorkmenKindHandler what is particular to flower tables. Start builds the request for a
 * bouquet, and Take reads the answer, tells the window and completes the record with its slot.
 * AddSlotProductCallback then adds the table's id and hands record and queues to Confirm. The
 * window is reached by name through UIModule, so the method names given here must match those of
 * FlowerMakeTablePanel.
 */
#include "production/bouquets/FlowerTableHandler.h"

#include "core/time/ServerTime.h"
#include "engine/sounds/SoundFX.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/records/making.h"
#include "production/bouquets/AddFlowerMakeToSlot.h"
#include "production/bouquets/FlowerTableProductConfig.h"
#include "production/bouquets/FlowerTableProductServerInfo.h"
#include "production/bouquets/FlowerTableServerDataHandler.h"
#include "production/bouquets/FlowerTableWorkmenConfig.h"

using KelEngine::UI::UIModule;

// Ties the kind number to the classes that serve it, so that WorkmenUtility can find them by that
// number.
REGISTER WorkmenUtility::Kind(
    WorkmenUtility::FlowerMakeTable,
    WorkmenKind::Of<FlowerTableWorkmenConfig, FlowerTableProductConfig, FlowerTableProductServerInfo,
                    FlowerTableServerDataHandler, FlowerTableHandler>());

FlowerTableHandler::FlowerTableHandler()
    : WorkmenKindHandler({.panel = WindowName::FlowerMakeTablePanel,
                          .hurry = APINameConst::FlowerPayForSpeedUp,
                          .collect = APINameConst::FlowerFinish,
                          .made = MissionConditionType::ProduceFlowerArrangement,
                          .collected = MissionConditionType::CollectFlowerArrangement})
{
}

void FlowerTableHandler::SelectProduct(const Produce& info)
{
  UIModule::Instance()->CallInterface(WindowName::FlowerMakeTablePanel, "SelectProduct", {info});
}

std::shared_ptr<Request> FlowerTableHandler::Start(const BuildingWorkmenInfo& workmen,
                                                   const Produce& product) const
{
  SoundFX::Instance()->PlayFx(Sound::Sound_MakeFlower);
  std::vector<int> parts;
  // If the product's config is of another class, the list stays empty and the request is built all
  // the same. A part that the recipe lists twice is sent twice.
  if (const auto bouquet = std::dynamic_pointer_cast<FlowerTableProductConfig>(product->config)) {
    for (const auto* part : bouquet->needParts()) parts.push_back(part->flowerArrangementPartId);
  }
  const BuildingInfo& building = *workmen.myBuidlingInfo;
  return std::make_shared<AddFlowerMakeToSlot>(APINameConst::FlowerMake,
                                               Args{AppData::USER_ID, building.ground->gridId, building.layer,
                                                    product->config->produceId(), parts, ServerTime::Now()});
}

bool FlowerTableHandler::Take(const Value& answer, const Workmen& workmen, int slotId) const
{
  const auto ack = answer.As<std::shared_ptr<AddFlowerMakeAck>>();
  // An answer without a bouquet counts as none, and neither the window nor the records are
  // touched.
  if (!ack || !ack->flowerProduceInfo) return false;
  UIModule::Instance()->CallInterface(WindowName::FlowerMakeTablePanel, "AddProductToSlot", {workmen});
  // The slot comes from the caller and replaces what the record held. It must be set before the
  // record goes on to Confirm.
  ack->flowerProduceInfo->slotid = slotId;
  AddSlotProductCallback(ack);
  return true;
}

void FlowerTableHandler::AddSlotProductCallback(const std::shared_ptr<AddFlowerMakeAck>& value) const
{
  auto& record = *value->flowerProduceInfo;
  // The queue that lists this production tells which table it belongs to. If no queue lists it,
  // decorId stays as it came.
  for (const auto& [id, queue] : value->flowerQueueList) {
    if (queue && queue->produceArray.contains(record.produceId)) record.decorId = queue->decorId;
  }
  // The queues are wrapped in a shared pointer, the type that
  // FlowerTableServerDataHandler::ParseServerProduceArr reads.
  Confirm(value->flowerProduceInfo, std::make_shared<Vo::MapOf<Vo::FlowerQueue>>(value->flowerQueueList));
}

void FlowerTableHandler::UnlockSlot(const Building& openBuildingInfo, const Slot&)
{
  // The slot isn't named in the request. BuildingWorkmenHandler::UnlockSlot raises the local count
  // itself, without waiting for an answer.
  Call(APINameConst::FlowerUnlockQueue, *openBuildingInfo, {ServerTime::Now()})->Do();
}
