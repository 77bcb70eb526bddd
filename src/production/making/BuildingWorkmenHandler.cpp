/*
 * Carries out what the player does with workshops and flower tables, whatever their kind. Events
 * arrive here, the shared checks, payments and rewards are done, and the handler that
 * WorkmenHandlerFactory finds does the rest. OpenPanel sets openWorkmenInfo, on which choosing and
 * beginning a product depend; the other actions find the building through the slot, the product's
 * cell or the event's arguments. Beginning a product runs from AddProduceToSlot through
 * AddSlotProductSucess to AddSlotProductSucessImp, with possible questions to the player in
 * between.
 */
#include "production/making/BuildingWorkmenHandler.h"

#include <algorithm>

#include "core/grid/CommonItemID.h"
#include "core/news/Messenger.h"
#include "core/news/Session.h"
#include "core/news/SessionParts.h"
#include "core/time/ServerTime.h"
#include "core/time/TimerWrap.h"
#include "core/time/TownStay.h"
#include "engine/messages/Tell.h"
#include "engine/sounds/SoundFX.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ID.h"
#include "map/ground/MapCtrller.h"
#include "platform/input/Input.h"
#include "production/making/BuildingWorkmenProxy.h"
#include "production/making/WorkmenHandlerFactory.h"
#include "production/making/WorkmenUtility.h"
#include "ui/dialogs/BuyMaterial.h"

REGISTER SessionParts::Handler(HandlerPlace::Workmen,
                               [] { return std::make_unique<BuildingWorkmenHandler>(); });

namespace {

Sound ClickSound(int buildingDefId)
{
  switch (ID::ItemSubType(buildingDefId)) {
    case CommonItemID::Apiary_BuildingMen:
      return Sound::Sound_ClickApiary;
    case CommonItemID::WorkShop:
      return Sound::UI_ClickWorkShop;
    case CommonItemID::Furnace:
      return Sound::UI_ClickFurnace;
    case CommonItemID::Ship:
      return Sound::UI_ClickChapel;
    case CommonItemID::MakeWood:
      return Sound::UI_MakeWood;
    case CommonItemID::MakeBamboo:
      return Sound::UI_MakeBamboo;
    case CommonItemID::MakeMetal:
      return Sound::UI_MakeMetal;
    case CommonItemID::MakeCeramic:
      return Sound::UI_MakeCeramic;
    case CommonItemID::MakeGlass:
      return Sound::UI_MakeGlass;
    default:
      return Sound::Sound_ClickMachine;
  }
}

// Whether a product can be begun. If not, it tells the player why.
bool HasRoom(const BuildingWorkmenInfo& info)
{
  // Two limits are tested, and isFree picks the message: no free slot gives the hint, while a free
  // slot in a full queue reports the ceiling.
  const bool isFree = info.slotQueue->CanAddProduct();
  if (isFree && !info.slotQueue->isFull()) return true;
  Tell::Message(isFree ? "The production ceiling has been reached" : "flower_hint_full");
  return false;
}

}  // namespace

// Whoever listens to a countdown must get its name from here. For a map object with id 4711 and
// slot 2 it is "WorkmenDecorId_4711slotId_2". Without such an object the start cell takes the id's
// place, and without a building the name is empty.
std::string BuildingWorkmenEvent::GetWorkmenSlotTimerName(const SlotPtr& sinfo)
{
  const auto info = sinfo->workmenInfo();
  const BuildingInfoPtr building = info ? info->myBuidlingInfo : nullptr;
  if (!building) return {};
  const auto thing = MapCtrller::I ? MapCtrller::I->GetThingOnMap([&](const ThingOnMap& other) {
    // Both cell and definition must match, which tells apart buildings of the same type.
    return other.Start == building->startGrid && other.DefID == building->building->buildingDefId;
  })
                                   : nullptr;
  const std::string place =
      thing && thing->Trans ? std::to_string(thing->Trans->id()) : building->startGrid.ToString();
  return "WorkmenDecorId_" + place + "slotId_" + std::to_string(sinfo->slotId);
}

BuildingWorkmenHandler::BuildingWorkmenHandler()
{
  using E = BuildingWorkmenEvent;
  RegistEvent(&E::All);
  On(E::OpenPanel, &BuildingWorkmenHandler::OpenPanel);
  On(E::AddProduceToSlot, &BuildingWorkmenHandler::AddProduceToSlot);
  On(E::SkipProduceTime, &BuildingWorkmenHandler::SkipProduceTime);
  On(E::UnlockSlot, &BuildingWorkmenHandler::UnlockSlot);
  On(E::CompleteOneProduct, &BuildingWorkmenHandler::CompleteOneProduct);
  On(E::HarvestProduct, &BuildingWorkmenHandler::HarvestProduct);
  On(E::SelectProduct, &BuildingWorkmenHandler::SelectProduct);
  On(E::AddProductToSlotServerBack, &BuildingWorkmenHandler::AddProductToSlotServerBack);
  On(E::FlushSlotTimer, &BuildingWorkmenHandler::FlushSlotTimer);
}

void BuildingWorkmenHandler::CompleteOneProduct(const SlotPtr& slot)
{
  if (Session::Available()) UpdateSlots(slot->workmenInfo(), {});
}

void BuildingWorkmenHandler::SelectProduct(const BuildingProducePtr& product)
{
  if (auto* const kind = WorkmenHandlerFactory::GetHandler(openWorkmenInfo)) kind->SelectProduct(product);
}

void BuildingWorkmenHandler::AddProductToSlotServerBack(const Args& param)
{
  const Args found = Arg<Args>(param, 0);
  const auto slot = Arg<SlotPtr>(found, 1);
  // Without a slot the list is empty, so found[0] must not be read before this check.
  if (!slot) return;
  // Set before the update, so that the handler already sees the mark when it redraws the slot.
  slot->needAddEFX = true;
  UpdateSlots(found[0].As<BuildingWorkmenInfoPtr>(), slot);
}

void BuildingWorkmenHandler::UpdateSlots(const BuildingWorkmenInfoPtr& info, const SlotPtr& slot)
{
  if (auto* const kind = WorkmenHandlerFactory::GetHandler(info)) kind->UpdateSlots(info, slot);
}

void BuildingWorkmenHandler::OpenPanel(const BuildingInfoPtr& building)
{
  if (!building) return;
  // This can be null for a building without production. The click is still heard, but no countdown
  // starts and no window opens.
  openWorkmenInfo = BuildingWorkmenProxy::Automatic()->GetBuildingWorkmenInfo(building->ground->gridId);
  if (building->buildingConfig)
    SoundFX::Instance()->PlayFx(ClickSound(building->buildingConfig->buildingDefId));
  FlushSlotTimer(openWorkmenInfo);  // the window shows this countdown
  if (auto* const kind = WorkmenHandlerFactory::GetHandler(openWorkmenInfo))
    kind->OpenWorkmenPanel(openWorkmenInfo);
}

// Beginning a product

void BuildingWorkmenHandler::AddProduceToSlot(const BuildingProducePtr& product)
{
  if (!product || !openWorkmenInfo || !HasRoom(*openWorkmenInfo)) return;
  // The flag says whether the last flower of a kind may be used unasked: false if everything is in
  // stock, true after the purchase window.
  if (BuyMaterial::Missing(product->needMaterial).empty()) return AddSlotProductSucess({product, false});
  const auto bought = [this, info = openWorkmenInfo](const Args& param) {
    // The player may have opened another building while buying. The product must not begin there.
    if (info == openWorkmenInfo) AddSlotProductSucess(param);
  };
  BuyMaterial()
      .SetCallBacks({TownStay::Now(), bought}, {})
      .SetCallBackParam({product, true})
      .OpenForCosts(product->needMaterial, 0);
}

// The arguments are the product, and whether it may use the last flower of a kind without asking the player.
void BuildingWorkmenHandler::AddSlotProductSucess(const Args& param)
{
  const auto product = Arg<BuildingProducePtr>(param, 0);
  if (!product) return;
  product->bConsumeAnyWay = Arg<bool>(param, 1);
  // The building is remembered now, as openWorkmenInfo can change before the player answers.
  const Delegate<void()> pay(TownStay::Now(), [=, this, info = openWorkmenInfo] {
    // Check again, as the player was asked in between. What can't be begun must not cost anything.
    if (!info || info != openWorkmenInfo || !HasRoom(*info)) return;
    const auto begin = [=, this] { AddSlotProductSucessImp(product); };
    // The start is handed over with the payment, so the product isn't begun ahead of it.
    // ConsumeAnyWay fits here because the question about last flowers has been dealt with by now.
    EntityManager::Instance()->Do(product->needMaterial, EntityParam(begin).ConsumeAnyWay());
  });
  if (product->bConsumeAnyWay) return pay();
  EntityBehaviourUtil::ConsumeLastFlowerWithWindowTip(product->needMaterial, pay);
}

void BuildingWorkmenHandler::AddSlotProductSucessImp(const BuildingProducePtr& info)
{
  if (auto* const kind = WorkmenHandlerFactory::GetHandler(openWorkmenInfo))
    kind->AddSlotProduct(openWorkmenInfo, info, openBuildingInfo(), {});
}

// Finishing for gems, and new slots

void BuildingWorkmenHandler::SkipProduceTime(const SlotPtr& slot)
{
  const auto info = slot ? slot->workmenInfo() : nullptr;
  // Kept in a variable because Finish below changes the queue, after which the slot may be working
  // on something else.
  const SlotProducePtr product = info ? slot->workingProduce() : nullptr;
  if (!product || !product->produceInfo()) return;
  SoundFX::Instance()->PlayFx(Sound::Sound_SpeedUp);
  // The handler receives only the slot, so it must run while the hurried product is still the
  // working one.
  if (auto* const kind = WorkmenHandlerFactory::GetHandler(info))
    kind->SkipProductTime(info->myBuidlingInfo, slot);
  info->slotQueue->Finish(product);
  // This event also comes back to CompleteOneProduct here, which refreshes the slots.
  Messenger::Broadcast(BuildingWorkmenEvent::CompleteOneProduct, {slot});
  Messenger::Broadcast(BuildingWorkmenEvent::SkipProduceTimeSuccess, {info->myBuidlingInfo});
}

void BuildingWorkmenHandler::UnlockSlot(const SlotPtr& slot)
{
  const auto info = slot ? slot->workmenInfo() : nullptr;
  if (!info) return;
  if (auto* const kind = WorkmenHandlerFactory::GetHandler(info))
    kind->UnlockSlot(info->myBuidlingInfo, slot);
  // The count is raised at once, from 2 to 3 for example, so the update below already shows the
  // new slot.
  info->slotQueue->SetUnLockSlotNum(info->slotQueue->unLockSlotNum() + 1);
  UpdateSlots(info, {});
}

// Collecting

void BuildingWorkmenHandler::HarvestProduct(const SlotProducePtr& product, const Grid& cell)
{
  if (!product || !product->produceInfo() || !Session::Available()) return;
  // Read first, so that the experience appears where the player touched, even if the finger moves
  // on.
  const Vec3 finger(Input::AveragePosition());
  const auto info = BuildingWorkmenProxy::Automatic()->GetBuildingWorkmenInfo(cell.ToServerGridId());
  auto* const kind = WorkmenHandlerFactory::GetHandler(info);
  const SlotPtr slot = product->slotInfo();
  // The player has collected it already.
  if (!kind || !slot || !std::ranges::count(slot->doneProduces(), product)) return;
  kind->CloseWorkmenPanel();
  auto* const books = EntityManager::Instance();
  // Checked before the server is told or anything is gained. If it fails, the product stays in its
  // slot and only the window has been closed.
  if (!books->Checks(product->produces)) return;
  SoundFX::Instance()->PlayFx(Sound::Sound_CollectProduct);
  kind->HarvestProduct(info->myBuidlingInfo, product);
  for (const EntityData& gain : product->produces) books->Do(gain);
  books->ChangeExp(product->produceConfig->config->exp(), EntityParam().SpecifyPos(finger).AddAnyWay());
  slot->HarvestProduct(product);
  Messenger::Broadcast(BuildingWorkmenEvent::HarvestProductSuccess, {info});
}

// Countdowns

// If products are made one after another, only the first has a countdown, and its end starts the next one. If
// they are made at the same time, each has its own.
void BuildingWorkmenHandler::FlushSlotTimer(const BuildingWorkmenInfoPtr& info)
{
  if (!info || !Session::Available()) return;
  const auto slots = info->slotQueue->CanShowSlots();
  const bool isParallel = dynamic_cast<BuildingWorkmenParallelSlot*>(info->slotQueue.get()) != nullptr;
  for (const SlotPtr& slot : slots) {
    if (slot->workingProduce()) StartTimer(slot);
    // With products made in turn the loop ends after the first slot, even if that slot has nothing
    // to do.
    if (!isParallel) return;
  }
}

void BuildingWorkmenHandler::StartTimer(const SlotPtr& slot)
{
  const std::string name = BuildingWorkmenEvent::GetWorkmenSlotTimerName(slot);
  // The countdown can be flushed repeatedly, for instance at each opening of the window. Removing
  // the old timer of that name first makes the new end time count.
  TimerWrap::Instance()->DestroyTimer(name);
  // The slot must have a working product here, which FlushSlotTimer has checked. The slot is also
  // the timer's argument, which ProduceTimeEnd passes on unchanged as the argument of
  // CompleteOneProduct.
  TimerWrap::Instance()
      ->ListenToTimer(name, {}, {this, &BuildingWorkmenHandler::ProduceTimeEnd},
                      ServerTime::Until(slot->workingProduce()->endTime))
      ->SetCallBackParam({slot});
}

void BuildingWorkmenHandler::ProduceTimeEnd(const Args& param)
{
  Messenger::Broadcast(BuildingWorkmenEvent::CompleteOneProduct, param);
}
