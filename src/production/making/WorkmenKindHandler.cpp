/*
 * Drives the window of a production building and the requests behind it. A new product is shown in
 * its slot before the server has agreed. The answer then goes to `Take` of the derived class,
 * which passes the records to `Confirm`; a refusal ends in `TakeBack`. Finishing and collecting
 * only send their requests here and leave the slots alone.
 */
#include "production/making/WorkmenKindHandler.h"

#include "core/news/Messenger.h"
#include "core/time/ServerTime.h"
#include "core/time/TownStay.h"
#include "engine/windows/UIModule.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/town/MissionReports.h"
#include "net/AppData.h"
#include "production/making/BuildingWorkmenEvent.h"
#include "production/making/BuildingWorkmenProxy.h"

using KelEngine::UI::UIModule;

std::shared_ptr<Request> WorkmenKindHandler::Call(const char* name, const BuildingInfo& building,
                                                  const Args& more)
{
  // User, cell and layer come first in each of these requests, then the extra arguments in the
  // given order, for example product number, price and time for `hurry`.
  Args params{AppData::USER_ID, building.ground->gridId, building.layer};
  params.insert(params.end(), more.begin(), more.end());
  const auto request = std::make_shared<Request>(name, params);
  request->SetImmediate(true);
  return request;
}

// The window

void WorkmenKindHandler::OpenWorkmenPanel(const Workmen& workmenInfo)
{
  UIModule::Instance()->GetWindow(names_.panel)->Open({workmenInfo});
}

void WorkmenKindHandler::CloseWorkmenPanel()
{
  UIModule::Instance()->CloseWindow(names_.panel);
}

void WorkmenKindHandler::UpdateSlots(const Workmen& workmenInfo, const Slot& sinfo)
{
  Messenger::Broadcast(BuildingWorkmenEvent::FlushSlotTimer, {workmenInfo});
  UIModule::Instance()->CallInterface(names_.panel, "UpdateSlots", {workmenInfo, sinfo});
}

// A new product

void WorkmenKindHandler::AddSlotProduct(const Workmen& openWorkmenInfo, const Produce& info, const Building&,
                                        const Slot&)
{
  // The caller's slot is ignored. The slot returned here is the one that the answer and a refusal
  // refer to.
  const SlotPtr slot = BuildingWorkmenProxy::Automatic()->AddProduceToSlot(openWorkmenInfo->gridId(),
                                                                           info->config->produceId(), -1);
  if (!slot) return;
  // Keep this pointer for a refusal. By then other products may have joined the list, and `back()`
  // would find the wrong one.
  const SlotProducePtr product = slot->produceList.back();
  UpdateSlots(openWorkmenInfo, {});  // shown in its slot at once
  // The captures are copies, so the building's state, slot and product are still there when the
  // answer comes, even if the window has been closed.
  const auto onSuccess = [=, this](const Value& answer) {
    if (!Take(answer, openWorkmenInfo, slot->slotId)) return TakeBack(openWorkmenInfo, info, slot, product);
    // Send this after the end is known, as the building needs it to see that it works.
    Messenger::Broadcast(BuildingWorkmenEvent::AddProduceToSlotSuccess, {openWorkmenInfo});
  };
  // Without an answer it isn't clear whether the server has begun it. The next login tells.
  const auto onFail = [=](FailResponse& response) {
    // Only a positive code counts as a refusal. With 0 or less the product stays in its slot.
    if (response.code > 0) TakeBack(openWorkmenInfo, info, slot, product);
  };
  Start(*openWorkmenInfo, info)
      ->SetImmediate(true)
      .DoWithFailHandle({TownStay::Now(), onSuccess}, {TownStay::Now(), onFail});
}

void WorkmenKindHandler::Confirm(const Value& product, const Value& queues) const
{
  auto* const books = BuildingWorkmenProxy::Instance();
  const Value found = books->ParseServerProduceInfo(product);
  books->ParseServerProduceArr(queues);
  // Sent after both the product and the queues are read, so that listeners don't meet half of the
  // new data.
  Messenger::Broadcast(BuildingWorkmenEvent::AddProductToSlotServerBack, {found});
  MissionReports::Send(names_.made, 2);
}

// The server refused the product. Take it out of its slot and give the materials back.
void WorkmenKindHandler::TakeBack(const Workmen& info, const Produce& product, const Slot& slot,
                                  const SlotProduce& refused)
{
  slot->Withdraw(refused);
  info->AddProduceCount(product->config->produceId(), -1);
  EntityBehaviourUtil::GiveBack(product->needMaterial);
  // Listeners get this message for a refused product too. It comes last, when the slot, the count
  // and the materials are already set back.
  Messenger::Broadcast(BuildingWorkmenEvent::CompleteOneProduct, {slot});
}

// Finishing and collecting

void WorkmenKindHandler::SkipProductTime(const Building& openBuildingInfo, const Slot& sinfo)
{
  // The slot must have a product in work that the server has confirmed: its end time gives the
  // price, and its record gives the number for the request.
  const SlotProducePtr product = sinfo->workingProduce();
  const int price = sinfo->workmenInfo()->speedProduce->GetCost(ServerTime::Until(product->endTime));
  Call(names_.hurry, *openBuildingInfo, {product->produceInfo()->prodId(), price, ServerTime::Now()})->Do();
}

void WorkmenKindHandler::HarvestProduct(const Building& openBuildingInfo, const SlotProduce& pdata)
{
  // The callback copies the mission type and so doesn't need this handler.
  Call(names_.collect, *openBuildingInfo, {pdata->produceInfo()->prodId(), ServerTime::Now()})
      ->Do([collected = names_.collected] { MissionReports::Send(collected, 2); });
}
