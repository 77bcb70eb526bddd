/*
 * Holds the slots of a building, finds a free one for a new product and chooses which slots to
 * show. The two kinds differ in the provisional end they give: in serial buildings a new product
 * counts as running until its end is known, in parallel ones it looks finished at once.
 * `CanShowSlots` sorts the slots first and then gives the product at the head a real end.
 */
#include "production/making/BuildingWorkmenSlotQueue.h"

#include <algorithm>
#include <limits>

#include "core/time/ServerTime.h"
#include "items/town/UserDataManager.h"

BuildingWorkmenSlotQueue::BuildingWorkmenSlotQueue(const std::weak_ptr<BuildingWorkmenInfo>& workmenInfo,
                                                   int limit)
{
  // Each id equals the index in `slots`, and `GetSlotInfoBySlotId` relies on that.
  for (int id = 0; id < limit; id++)
    slots.push_back(std::make_shared<BuildingWorkmenSlotInfo>(id, SlotState::Lock, workmenInfo));
}

void BuildingWorkmenSlotQueue::SetUnLockSlotNum(int number)
{
  // A lower number locks nothing again, but it does lower the limit in `isFull`.
  unlocked_ = number;
  for (const SlotPtr& slot : slots) {
    if (slot->slotId < number) slot->UnLockMe();
  }
}

SlotPtr BuildingWorkmenSlotQueue::GetSlotInfoBySlotId(int slotId) const
{
  return slotId >= 0 && slotId < static_cast<int>(slots.size()) ? slots[slotId] : nullptr;
}

int BuildingWorkmenSlotQueue::GetCanProductSlot() const
{
  const auto free = std::ranges::find_if(slots, &BuildingWorkmenSlotInfo::isFree);
  return free == slots.end() ? -1 : (*free)->slotId;
}

bool BuildingWorkmenSlotQueue::isWorking() const
{
  return std::ranges::any_of(slots, [](const auto& slot) { return slot->slotState() == SlotState::Working; });
}

bool BuildingWorkmenSlotQueue::isFull() const
{
  constexpr int forEachSlot = 3;
  size_t count = 0;
  // Finished products count one by one, and a working slot adds one more. With 2 open slots the
  // limit is 6, for example 5 finished products and one in the making.
  for (const SlotPtr& slot : slots)
    count += slot->doneProduces().size() + (slot->slotState() == SlotState::Working);
  return static_cast<int>(count) >= forEachSlot * unlocked_;
}

SlotPtr BuildingWorkmenSlotQueue::AddProduceToSlot(int produceId, int slotId)
{
  const SlotPtr slot = GetSlotInfoBySlotId(slotId == -1 ? GetCanProductSlot() : slotId);
  if (!slot || !slot->isFree()) return {};
  // The counter goes up only after the product was added. The first one gets 1, which keeps 0 for
  // products that came from the server.
  if (!slot->AddProduct(produceId, GetEndTime(produceId, slot->slotId), produceInex + 1)) return {};
  produceInex++;
  return slot;
}

int BuildingWorkmenSlotQueue::GetProduceEndTime(const SlotProducePtr& produceinfo) const
{
  if (!produceinfo) return 0;
  return ServerTime::Now() + produceinfo->produceConfig->config->produceTime();
}

std::vector<SlotPtr> BuildingWorkmenSlotQueue::CanShowSlots() const
{
  // `std::exchange` runs only for locked slots and yields true once. With slots 0 and 1 open and 2
  // and 3 locked, the result holds 0, 1 and 2.
  bool showsNextLocked = UserDataManager::Automatic()->UserLevel() >= UnlockShowMinLevel;
  std::vector<SlotPtr> shown;
  for (const SlotPtr& slot : slots) {
    if (slot->slotState() != SlotState::Lock || std::exchange(showsNextLocked, false)) shown.push_back(slot);
  }
  // Sort first, since the next step takes `shown[0]` as the head. That step changes the product
  // although this method is const. With a production time of 60, a call at 1000 sets the end to
  // 1060, and a call at 1010 keeps it, as 1060 is less than 1070.
  SortSlotList(shown);
  // The server may not have confirmed the first product yet. Its end is never later than if it began now.
  if (const SlotProducePtr head = shown.empty() ? nullptr : shown[0]->workingProduce())
    head->endTime = std::min(head->endTime, GetProduceEndTime(head));
  return shown;
}

void BuildingWorkmenSlotQueue::Finish(const SlotProducePtr& hurried)
{
  hurried->endTime = ServerTime::Now();
}

// Products made one after another

int BuildingWorkmenSerialSlot::GetEndTime(int produceId, int slotId) const
{
  // The largest end keeps the product running until `CanShowSlots` or the server's record sets a
  // nearer one.
  return std::numeric_limits<int>::max();
}

void BuildingWorkmenSerialSlot::Finish(const SlotProducePtr& hurried)
{
  // Read the old end before the base method overwrites it, because the shift is the difference
  // between the two.
  const int end = hurried->endTime;
  BuildingWorkmenSlotQueue::Finish(hurried);
  for (const SlotPtr& slot : slots) {
    for (const SlotProducePtr& other : slot->produceList) {
      // If the hurried product was to end at 500 and it is now 200, one that ends at 800 moves to
      // 500. Products without a record are left alone, since their end is provisional.
      if (other->produceInfo() && other->endTime > end) other->endTime -= end - hurried->endTime;
    }
  }
}

namespace {

bool ComesBefore(const SlotPtr& a, const SlotPtr& b)
{
  const SlotProducePtr first = a->workingProduce(), second = b->workingProduce();
  // Working slots come before the others, and slots without a running product go by id.
  if (!first || !second) return first || (!second && a->slotId < b->slotId);
  // Products that came with the login have no `slotAddIndex`, so compare their ends.
  return first->slotAddIndex < 1 || second->slotAddIndex < 1 ? first->endTime < second->endTime
                                                             : first->slotAddIndex < second->slotAddIndex;
}

}  // namespace

// `ComesBefore` isn't a strict order, which `std::sort` needs. So this moves each slot to its place by
// itself.
void BuildingWorkmenSerialSlot::SortSlotList(std::vector<SlotPtr>& tlist) const
{
  // The slots before `next` are already placed. `next` goes in front of the first one it should
  // precede, and the rotation shifts the rest back by one. If there is none, `find_if` returns
  // `next` and nothing moves.
  for (auto next = tlist.begin(); next != tlist.end(); ++next)
    std::rotate(std::find_if(tlist.begin(), next, [&](const auto& slot) { return ComesBefore(*next, slot); }),
                next, next + 1);
}
