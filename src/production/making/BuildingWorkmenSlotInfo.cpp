/*
 * Works out what a slot is doing by comparing the ends of its products with the server's time, so
 * nothing has to switch the state when a product is done. A product enters through `AddProduct`
 * without a record, and `ServerProduceInfo` later gives it the record and the real end. It leaves
 * through `HarvestProduct` or `Withdraw`.
 */
#include "production/making/BuildingWorkmenSlotInfo.h"

#include <algorithm>

#include "core/basics/Debug.h"
#include "core/time/ServerTime.h"
#include "production/making/BuildingWorkmenInfo.h"
#include "production/making/WorkmenUtility.h"

namespace {

bool IsRunning(const SlotProducePtr& product)
{
  // The end itself counts as finished: with an end of 100, a product runs at 99 and is done at
  // 100. Setting the end to the present time therefore finishes it at once.
  return ServerTime::Now() < product->endTime;
}

}  // namespace

SlotState BuildingWorkmenSlotInfo::slotState() const
{
  // The lock wins over the products: a locked slot stays `Lock` even if something in it is still
  // running.
  return mslotState != SlotState::Lock && std::ranges::any_of(produceList, IsRunning) ? SlotState::Working
                                                                                      : mslotState;
}

SlotProducePtr BuildingWorkmenSlotInfo::workingProduce() const
{
  if (mslotState == SlotState::Lock) return {};
  const auto running = std::ranges::find_if(produceList, IsRunning);
  return running == produceList.end() ? nullptr : *running;
}

std::vector<SlotProducePtr> BuildingWorkmenSlotInfo::doneProduces() const
{
  std::vector<SlotProducePtr> done;
  std::ranges::remove_copy_if(produceList, std::back_inserter(done), IsRunning);
  return done;
}

// In buildings that make several things at the same time, a new product looks finished until the server has
// answered. Don't add another one to that slot.
bool BuildingWorkmenSlotInfo::isFree() const
{
  return slotState() == SlotState::Idle && std::ranges::all_of(produceList, [](const auto& product) {
           return product->produceInfo() != nullptr;
         });
}

void BuildingWorkmenSlotInfo::UnLockMe()
{
  if (mslotState == SlotState::Lock) mslotState = SlotState::Idle;
}

SlotProducePtr BuildingWorkmenSlotInfo::AddProduct(int produceId, int endtime, int addIndex)
{
  const auto recipe = WorkmenUtility::GetProductConfig(produceId);
  if (!recipe) {
    Debug::LogError("no recipe " + std::to_string(produceId));
    return {};
  }
  // `weak_from_this` gives a usable pointer only while a `shared_ptr` owns the slot, so slots must
  // be made with `make_shared`.
  return produceList.emplace_back(
      std::make_shared<BuildingWorkmenSlotProduceInfo>(weak_from_this(), recipe, endtime, addIndex));
}

void BuildingWorkmenSlotInfo::HarvestProduct(const SlotProducePtr& tinfo)
{
  // A product that is still running stays in the slot, and the call does nothing.
  if (tinfo && !IsRunning(tinfo)) std::erase(produceList, tinfo);
}

void BuildingWorkmenSlotInfo::Withdraw(const SlotProducePtr& refused)
{
  // There is no check of the time here, because a refused product may still count as running.
  std::erase(produceList, refused);
}

void BuildingWorkmenSlotInfo::ServerProduceInfo(const std::shared_ptr<IWorkmenProductServerInfo>& produce)
{
  if (!produce) return;
  // The record is matched by recipe, and the first product without a record takes it.
  const auto waiting = std::ranges::find_if(produceList, [&](const auto& product) {
    return !product->produceInfo() && product->produceId() == produce->produceId();
  });
  const SlotProducePtr product =
      waiting != produceList.end() ? *waiting : AddProduct(produce->produceId(), produce->endTime(), 0);
  if (!product) return;
  product->SetProduceInfo(produce);
  // Replaces the provisional end from the time of adding.
  product->endTime = produce->endTime();
}
