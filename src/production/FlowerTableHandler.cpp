/*
 * Drives the flower table's panel and sends its requests to the server. Starting a bouquet is the
 * longest path: the product goes into a free slot and is shown at once, then the request leaves,
 * and its answer either joins the server's record to that product or takes the product back.
 * Hurrying, unlocking and collecting just send a request, and what they name must already carry a
 * server record where its id is sent. The slots themselves are kept by `BuildingWorkmenProxy`, so
 * this class holds no state between calls.
 */
#include "production/FlowerTableHandler.h"

#include "core/Messenger.h"
#include "core/ServerTime.h"
#include "core/TownStay.h"
#include "engine/SoundFX.h"
#include "engine/UIModule.h"
#include "engine/WindowName.h"
#include "items/BuildingWorkmenProxy.h"
#include "items/MissionConditionManager.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "production/AddFlowerMakeToSlot.h"
#include "production/BuildingHandler.h"
#include "production/BuildingWorkmenEvent.h"
#include "production/FlowerTableProductConfig.h"
#include "production/FlowerTableProductServerInfo.h"
#include "production/FlowerTableServerDataHandler.h"
#include "production/FlowerTableWorkmenConfig.h"

namespace {

using KelEngine::UI::UIModule;

// Gives null when the value yields no flower record, so a caller has to check before using the
// result.
std::shared_ptr<IWorkmenProductServerInfo> Wrap(const Value& record)
{
  const auto own = record.As<std::shared_ptr<Vo::FlowerProduceInfo>>();
  return own ? std::make_shared<FlowerTableProductServerInfo>(own) : nullptr;
}

// Nothing below reads this object; it exists for its construction, which hands over the flower
// table's lookups and factories. Parser and handler are made anew on each call and belong to the
// caller.
const WorkmenUtility::Kind joins(WorkmenUtility::FlowerMakeTable,
                                 {.config = FlowerTableWorkmenConfig::Find,
                                  .product = FlowerTableProductConfig::Find,
                                  .serverInfo = Wrap,
                                  .parser = []() -> std::unique_ptr<IWorkmenServerDataHandler> {
                                    return std::make_unique<FlowerTableServerDataHandler>();
                                  },
                                  .handler = []() -> std::unique_ptr<IWorkmenEventHander> {
                                    return std::make_unique<FlowerTableHandler>();
                                  }});

int Now()
{
  return ServerTime::Instance()->ServerSecond();
}

// The part ids in the order of the recipe, as the start request sends them. A recipe of another
// kind gives an empty list.
std::vector<int> PartsOf(const BuildingProduce& product)
{
  std::vector<int> parts;
  const auto bouquet = std::dynamic_pointer_cast<FlowerTableProductConfig>(product.config);
  if (!bouquet) return parts;
  for (const auto* part : bouquet->needParts()) parts.push_back(part->flowerArrangementPartId);
  return parts;
}

}  // namespace

void FlowerTableHandler::OpenWorkmenPanel(const Workmen& workmenInfo)
{
  UIModule::Instance()
      ->GetWindow(WindowName::FlowerMakeTablePanel)
      ->SetPanelMode(PanelMode::PopUp, false, true)
      ->Open({workmenInfo});
}

void FlowerTableHandler::CloseWorkmenPanel()
{
  UIModule::Instance()->CloseWindow(WindowName::FlowerMakeTablePanel);
}

void FlowerTableHandler::UpdateSlots(const Workmen& workmenInfo, const Slot& sinfo)
{
  Messenger::Broadcast(BuildingWorkmenEvent::FlushSlotTimer, {workmenInfo});
  // The panel's method is named by a string, so the compiler won't notice when it is renamed
  // there.
  UIModule::Instance()->CallInterface(WindowName::FlowerMakeTablePanel, "UpdateSlots", {workmenInfo, sinfo});
}

void FlowerTableHandler::SelectProduct(const Produce& info)
{
  UIModule::Instance()->CallInterface(WindowName::FlowerMakeTablePanel, "SelectProduct", {info});
}

void FlowerTableHandler::AddSlotProduct(const Workmen& openWorkmenInfo, const Produce& info,
                                        const Building& openBuildingInfo, const Slot&)
{
  // The -1 asks for the first free slot, which is why the slot parameter stays unnamed. Without a
  // free one nothing is sent.
  const SlotPtr slot = BuildingWorkmenProxy::Automatic()->AddProduceToSlot(openWorkmenInfo->gridId(),
                                                                           info->config->produceId(), -1);
  if (!slot) return;
  // The product just added is the last in the list. It is held here because the list may have
  // changed by the time the answer comes.
  const SlotProducePtr product = slot->produceList.back();
  UpdateSlots(openWorkmenInfo, {});  // it lies there at once, however long the answer takes
  SoundFX::Instance()->PlayFx(Sound::Sound_MakeFlower);
  // Captures by value, so the shared pointers keep workshop, slot and product alive until the
  // request has ended.
  const auto takeBack = [=] { BuildingHandler::TakeBack(openWorkmenInfo, info, slot, product); };
  const auto onSuccess = [=](const Value& value) {
    const auto ack = value.As<std::shared_ptr<AddFlowerMakeAck>>();
    // An answer without a record counts as a refusal, since there would be nothing to join with
    // the product.
    if (!ack || !ack->flowerProduceInfo) return takeBack();
    Messenger::Broadcast(BuildingWorkmenEvent::AddProduceToSlotSuccess, {openWorkmenInfo});
    UIModule::Instance()->CallInterface(WindowName::FlowerMakeTablePanel, "AddProductToSlot",
                                        {openWorkmenInfo});
    // The slot chosen above is written into the record before it is parsed, so that it leads to
    // the slot where the product already lies.
    ack->flowerProduceInfo->slotid = slot->slotId;
    AddSlotProductCallback(ack);
  };
  const auto onFail = [=](FailResponse& response) {
    // Only a positive code takes the product back; after any other failure it stays in its slot.
    if (response.code > 0) takeBack();
  };
  std::make_shared<AddFlowerMakeToSlot>(
      APINameConst::FlowerMake,
      Args{AppData::USER_ID, openBuildingInfo->ground->gridId, openBuildingInfo->layer,
           info->config->produceId(), PartsOf(*info), Now()})
      ->SetImmediate(true)
      .DoWithFailHandle({TownStay::Now(), onSuccess}, {TownStay::Now(), onFail});
}

// Expects a record that is not null and has its slot id set. The record is completed first, then
// parsed, then the queues, and only after that are the listeners told.
void FlowerTableHandler::AddSlotProductCallback(const std::shared_ptr<AddFlowerMakeAck>& ack)
{
  const auto& record = ack->flowerProduceInfo;
  // The record gets its building's number from the queue that lists the product: for produceId 7
  // that is the queue whose produceArray has the key "7". When no queue has it, decorId stays as
  // it came.
  for (const auto& [id, queue] : ack->flowerQueueList) {
    if (queue && queue->produceArray.contains(std::to_string(record->produceId)))
      record->decorId = queue->decorId;
  }
  auto* const books = BuildingWorkmenProxy::Instance();
  const SlotPtr slot = books->ParseServerProduceInfo(record);
  books->ParseServerProduceArr(std::make_shared<Vo::MapOf<Vo::FlowerQueue>>(ack->flowerQueueList));
  Messenger::Broadcast(BuildingWorkmenEvent::AddProductToSlotServerBack, {slot});
  MissionConditionManager::Instance()->BroadcastCondition(MissionConditionType::ProduceFlowerArrangement, 2);
}

// Needs a slot with a working product whose start the server has answered, because the id comes
// from its record.
void FlowerTableHandler::SkipProductTime(const Building& openBuildingInfo, const Slot& sinfo)
{
  const SlotProducePtr product = sinfo->workingProduce();
  // The price follows from the seconds left: with an end time of 1000 and the clock at 940, it is
  // the cost of 60 seconds.
  const int price = sinfo->workmenInfo()->speedProduce->GetCost(product->endTime - Now());
  BuildingHandler::Call(APINameConst::FlowerPayForSpeedUp, *openBuildingInfo,
                        {product->produceInfo()->prodId(), price, Now()})
      ->Do();
}

void FlowerTableHandler::UnlockSlot(const Building& openBuildingInfo, const Slot&)
{
  // Names the building but no slot.
  BuildingHandler::Call(APINameConst::FlowerUnlockQueue, *openBuildingInfo, {Now()})->Do();
}

void FlowerTableHandler::HarvestProduct(const Building& openBuildingInfo, const SlotProduce& pdata)
{
  BuildingHandler::Call(APINameConst::FlowerFinish, *openBuildingInfo,
                        {pdata->produceInfo()->prodId(), Now()})
      ->Do([](const Value&) {
        MissionConditionManager::Instance()->BroadcastCondition(
            MissionConditionType::CollectFlowerArrangement, 2);
      });
}
