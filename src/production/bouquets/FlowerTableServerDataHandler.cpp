/*
 * Joins the server's separate lists into productions that know their table. At the start each
 * production gets the table id of the queue that lists it, the productions are placed in the
 * tables' slots, and the records go to BuildingWorkmenProxy. Later answers update only the kept
 * queues, which ProduceQueueIndex searches.
 */
#include "production/bouquets/FlowerTableServerDataHandler.h"

#include <algorithm>
#include <map>

#include "net/GameInitAck.h"
#include "production/making/BuildingWorkmenInfo.h"
#include "production/making/BuildingWorkmenProxy.h"
#include "production/making/SlotPlaces.h"

void FlowerTableServerDataHandler::ParseServerInfo(const GameInitAck& ack)
{
  mFlowerQueueList = ack.flowerQueueList;
  mflowerArrangementList = ack.flowerArrangementList;

  std::map<int, std::vector<std::shared_ptr<Vo::FlowerProduceInfo>>> byTable;
  for (const auto& [id, queue] : mFlowerQueueList) {
    if (!queue) continue;
    for (const auto& [number, place] : queue->produceArray) {
      // A queue can name a production that has no record; it is left out.
      const auto* making = ack.flowerProduceList.Get(number);
      if (!making || !*making) continue;
      (*making)->decorId = queue->decorId;
      byTable[queue->decorId].push_back(*making);
    }
  }

  SlotPlaces places;
  for (const auto& [id, slots] : ack.flowerBuildingList) {
    if (slots) places.Open(slots->decorId, slots->queueNum);
  }
  // Sort by the end, latest first. So each bouquet that is still being made gets its own slot.
  for (auto& [table, makings] : byTable) {
    // End times 100, 300, 200 become 300, 200, 100. Equal times keep their order.
    std::ranges::stable_sort(makings, std::greater(), [](const auto& making) { return making->finishTime; });
    places.Fill(table, makings);
  }
  // Runs last, so that the records already carry their table. Those that no queue lists are passed
  // on too.
  for (const auto& [id, making] : ack.flowerProduceList) {
    if (making) BuildingWorkmenProxy::Automatic()->ParseServerProduceInfo(making);
  }
}

void FlowerTableServerDataHandler::ParseServerProduceArr(const Value& tproducearr)
{
  const auto queues = tproducearr.As<std::shared_ptr<Vo::MapOf<Vo::FlowerQueue>>>();
  if (!queues) return;
  // Queues with a known id are replaced, and those that the answer doesn't mention stay.
  for (const auto& [id, queue] : *queues) mFlowerQueueList[id] = queue;
}

int FlowerTableServerDataHandler::ProduceQueueIndex(const BuildingInfo& binfo,
                                                    const BuildingWorkmenSlotProduceInfo& produce)
{
  if (!produce.produceInfo()) return -1;
  // The places are keyed by production number as text, so 12 is looked up as "12". The result is
  // -1 if no queue of this table has it.
  const std::string number = std::to_string(produce.produceInfo()->prodId());
  for (const auto& [id, queue] : mFlowerQueueList) {
    const int* place =
        queue && queue->decorId == binfo.building->decorId ? queue->produceArray.Get(number) : nullptr;
    if (place) return *place;
  }
  return -1;
}

int FlowerTableServerDataHandler::ProductProduceCount(int productId)
{
  const auto* made = mflowerArrangementList.Get(productId);
  return made && *made ? (*made)->count : 0;
}
