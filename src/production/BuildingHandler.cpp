/*
 * Connects workshops to the shared code for workmen, and turns the player's actions into server
 * requests. A new product is put into its slot at once and the request follows. The answer then
 * either fills in the server's record or, on a refusal, takes the product out again and returns
 * the materials. The panel and other listeners learn of each step through messages, sent after the
 * data has changed. Speeding up, unlocking and harvesting only send a request from here.
 */
#include "production/BuildingHandler.h"

#include "core/Messenger.h"
#include "core/ServerTime.h"
#include "core/TownStay.h"
#include "engine/UIModule.h"
#include "engine/WindowName.h"
#include "items/BuildingWorkmenProxy.h"
#include "items/EntityManager.h"
#include "items/MissionConditionManager.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "production/AddProductToSlot.h"
#include "production/BuildingWorkmenConfig.h"
#include "production/BuildingWorkmenEvent.h"
#include "production/BuildingWorkmenProductConfig.h"
#include "production/BuildingWorkmenProductServerInfo.h"
#include "production/BuildingWorkmenServerDataHandler.h"

namespace {

using KelEngine::UI::UIModule;

// Gives null when the record holds no produce info, so callers must check the result.
std::shared_ptr<IWorkmenProductServerInfo> Wrap(const Value& record)
{
  const auto own = record.As<std::shared_ptr<Vo::BuildingProduceInfo>>();
  return own ? std::make_shared<BuildingWorkmenProductServerInfo>(own) : nullptr;
}

// What the shared code needs to handle this kind of workmen. Parser and handler are made anew at
// each call, so neither can carry state from one call to the next.
const WorkmenUtility::Kind joins(WorkmenUtility::BuildingWorkmen,
                                 {.config = BuildingWorkmenConfig::Find,
                                  .product = BuildingWorkmenProductConfig::Find,
                                  .serverInfo = Wrap,
                                  .parser = []() -> std::unique_ptr<IWorkmenServerDataHandler> {
                                    return std::make_unique<BuildingWorkmenServerDataHandler>();
                                  },
                                  .handler = []() -> std::unique_ptr<IWorkmenEventHander> {
                                    return std::make_unique<BuildingHandler>();
                                  }});

// In whole seconds of the server's clock, not the device's, so it can be compared with a product's
// `endTime`.
int Now()
{
  return ServerTime::Instance()->ServerSecond();
}

}  // namespace

std::shared_ptr<Request> BuildingHandler::Call(const char* name, const BuildingInfo& building,
                                               const Args& more)
{
  // The order matters, as the values have no names: user, grid and layer come first, then those of
  // the single request. Harvesting thus sends user, grid, layer, product and time.
  Args params{AppData::USER_ID, building.ground->gridId, building.layer};
  params.insert(params.end(), more.begin(), more.end());
  const auto request = std::make_shared<Request>(name, params);
  request->SetImmediate(true);
  return request;
}

void BuildingHandler::OpenWorkmenPanel(const Workmen& workmenInfo)
{
  UIModule::Instance()->GetWindow(WindowName::BuildingWorkmenPanel)->Open({workmenInfo});
}

void BuildingHandler::CloseWorkmenPanel()
{
  UIModule::Instance()->CloseWindow(WindowName::BuildingWorkmenPanel);
}

void BuildingHandler::UpdateSlots(const Workmen& workmenInfo, const Slot& sinfo)
{
  // Slot timers hear of the change first, then the panel, which also gets the slot. The slot may
  // be empty, as when a product has just been added.
  Messenger::Broadcast(BuildingWorkmenEvent::FlushSlotTimer, {workmenInfo});
  UIModule::Instance()->CallInterface(WindowName::BuildingWorkmenPanel, "UpdateSlots", {workmenInfo, sinfo});
}

void BuildingHandler::AddSlotProduct(const Workmen& openWorkmenInfo, const Produce& info,
                                     const Building& openBuildingInfo, const Slot& sinfo)
{
  const SlotPtr slot = BuildingWorkmenProxy::Automatic()->AddProduceToSlot(openWorkmenInfo->gridId(),
                                                                           info->config->produceId(), -1);
  // No slot took the product, so there is nothing to send or to take back.
  if (!slot) return;
  // The product just added is the last one. It is remembered because others may join the slot
  // before the answer comes, and a refusal must remove exactly this one.
  const SlotProducePtr product = slot->produceList.back();
  UpdateSlots(openWorkmenInfo, {});  // it lies there at once, however long the answer takes
  // Both callbacks copy what they use, as the answer can come after this method has returned. They
  // call only static methods, so they don't depend on this handler still existing.
  const auto onSuccess = [=](const Value& value) {
    const auto ack = value.As<std::shared_ptr<AddProductToSlotAck>>();
    // An answer without a product counts as a refusal.
    if (!ack || !ack->produceInfo) return TakeBack(openWorkmenInfo, info, slot, product);
    // Must be set before the record is parsed, so that it names the slot in which the product
    // already lies.
    ack->produceInfo->slotid = slot->slotId;
    AddSlotProductCallback(ack);
    // After its end is known: only then does a workshop know that it works.
    Messenger::Broadcast(BuildingWorkmenEvent::AddProduceToSlotSuccess, {openWorkmenInfo});
  };
  // Without a word of the server nobody knows what became of it: the next login tells.
  const auto onFail = [=](FailResponse& response) {
    // With a code of 0 or less, the product stays in its slot and nothing is given back. Returning
    // the materials there could pay the player for a product that the server did begin.
    if (response.code > 0) TakeBack(openWorkmenInfo, info, slot, product);
  };
  // The server gets the product's index from `ProduceIndex`, while the slot above was given its
  // `produceId`. The two must not be mixed up.
  std::make_shared<AddProductToSlot>(APINameConst::BuildingProduce,
                                     Args{AppData::USER_ID, openWorkmenInfo->ProduceIndex(info),
                                          openBuildingInfo->ground->gridId, openBuildingInfo->layer, Now()})
      ->SetImmediate(true)
      .DoWithFailHandle({TownStay::Now(), onSuccess}, {TownStay::Now(), onFail});
}

void BuildingHandler::AddSlotProductCallback(const std::shared_ptr<AddProductToSlotAck>& ack)
{
  const auto& record = ack->produceInfo;
  const auto& queue = ack->produceQueue;
  auto* const books = BuildingWorkmenProxy::Instance();
  // The queue's keys are strings, so product 7 is looked up as "7". The record takes the queue's
  // `decorId` only if the queue lists the product, and before it is parsed below.
  if (queue && queue->prodIdArr.contains(std::to_string(record->prodId))) record->decorId = queue->decorId;
  const SlotPtr slot = books->ParseServerProduceInfo(record);
  // The queue may be missing from an answer, the record not: the caller has checked it.
  if (queue) books->ParseServerProduceArr(queue);
  // Sent only after both parts are in the books, so that listeners read the new state.
  Messenger::Broadcast(BuildingWorkmenEvent::AddProductToSlotServerBack, {slot});
  MissionConditionManager::Instance()->BroadcastCondition(MissionConditionType::ProduceProduct, 2);
}

void BuildingHandler::TakeBack(const Workmen& info, const Produce& product, const Slot& slot,
                               const SlotProduce& refused)
{
  // Undoes the start step by step: the product leaves the slot, the count of this product falls by
  // one, and the materials return. The message comes last, when all of this is done.
  slot->Withdraw(refused);
  info->AddProduceCount(product->config->produceId(), -1);
  // One gain for each kind of material: a product that needs 3 of one item and 2 of another gives
  // two entities, with counts 3 and 2.
  EntityList materials;
  for (const EntityData& paid : product->needMaterial)
    materials.push_back(EntityManager::GenerateEntity(paid.count, EntityBehaviourType::Gain, paid.moduleType,
                                                      paid.itemDefId));
  EntityManager::Instance()->Do(materials, EntityParam().WithoutAnim().AddAnyWay());
  // Listeners get this message for a refused product too, so it doesn't prove that something was
  // produced.
  Messenger::Broadcast(BuildingWorkmenEvent::CompleteOneProduct, {slot});
}

void BuildingHandler::SkipProductTime(const Building& openBuildingInfo, const Slot& sinfo)
{
  // Needs a slot with a product in work.
  const SlotProducePtr product = sinfo->workingProduce();
  // The price depends on the seconds left: with an end at 1000 and the clock at 940, it is the
  // cost of 60 seconds. It is sent along with the request.
  const int price = sinfo->workmenInfo()->speedProduce->GetCost(product->endTime - Now());
  Call(APINameConst::BuildingProduceUpSpeed, *openBuildingInfo,
       {product->produceInfo()->prodId(), price, Now()})
      ->Do();
}

void BuildingHandler::UnlockSlot(const Building& openBuildingInfo, const Slot& sinfo)
{
  // The request names only the building, not a slot.
  Call(APINameConst::BuildingQueueUnlock, *openBuildingInfo)->Do();
}

void BuildingHandler::HarvestProduct(const Building& openBuildingInfo, const SlotProduce& pdata)
{
  Call(APINameConst::BuildingAcceptProduce, *openBuildingInfo, {pdata->produceInfo()->prodId(), Now()})
      ->Do([](const Value&) {
        // Waits for the answer, so the mission doesn't advance merely because the request was
        // sent.
        MissionConditionManager::Instance()->BroadcastCondition(MissionConditionType::CollectProduct, 2);
      });
}
