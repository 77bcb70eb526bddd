/*
 * Works out at login which workshop and place each product belongs to, and hands the products on.
 * Records first get their building, then they are grouped by it, sorted and put into the opened
 * slots, and the proxy receives them last. The queues are kept as well, because ProduceQueueIndex
 * searches them for a product's place.
 */
#include "production/workshops/BuildingWorkmenServerDataHandler.h"

#include <algorithm>
#include <map>

#include "core/time/ServerTime.h"
#include "net/GameInitAck.h"
#include "platform/base/Text.h"
#include "production/making/BuildingWorkmenInfo.h"
#include "production/making/BuildingWorkmenProxy.h"
#include "production/making/SlotPlaces.h"

void BuildingWorkmenServerDataHandler::ParseServerInfo(const GameInitAck& ack)
{
  // Null records are dropped here, so the steps below can use each record unchecked.
  Records records;
  for (const auto& [id, record] : ack.produceInfoList) {
    if (record) records.push_back(record);
  }
  // This must come before the grouping by decorId below, or a product would be filed under its old
  // number.
  for (const auto& [id, queue] : ack.produceArrList) {
    for (const auto& record : records) {
      if (queue && queue->prodIdArr.contains(record->prodId)) record->decorId = queue->decorId;
    }
  }

  // Slots are opened for the buildings before any product is put into them.
  SlotPlaces places;
  for (const auto& [id, slots] : ack.produceListNum) {
    if (slots) places.Open(slots->decorId, slots->queueNumber);
  }
  std::map<int, Records> byBuilding;
  for (const auto& record : records) byBuilding[record->decorId].push_back(record);
  for (const auto& [building, own] : byBuilding) places.Fill(building, Sorted(own));
  for (const auto& record : records) BuildingWorkmenProxy::Automatic()->ParseServerProduceInfo(record);
  dicProduceArrList = ack.produceArrList;
}

// First the products that are being made, then the finished ones, both sorted by their start. For equal
// starts the later record comes first.
BuildingWorkmenServerDataHandler::Records BuildingWorkmenServerDataHandler::Sorted(const Records& ofBuilding)
{
  const int now = ServerTime::Now();
  Records running, finished;
  for (const auto& record : ofBuilding) {
    // A product whose endTime equals the present second already counts as finished.
    Records& own = now < record->endTime ? running : finished;
    // Inserting before the first start that is not earlier keeps the list ascending. Starts 20,
    // 10, 20 give 20, then 10 20, then 10, the new 20, the old 20.
    own.insert(
        std::ranges::find_if(own, [&](const auto& other) { return other->startTime >= record->startTime; }),
        record);
  }
  running.insert(running.end(), finished.begin(), finished.end());
  return running;
}

void BuildingWorkmenServerDataHandler::ParseServerProduceArr(const Value& producearr)
{
  if (const auto queue = producearr.As<std::shared_ptr<Vo::BuildingProduceArr>>())
    dicProduceArrList[queue->decorId] = queue;
}

// The place is the key under which the product's prodId stands in the queue, read as a number. For
// decorId 12 and slotId 3 the queue is looked up as "12:3". The result is -1 without a slot, a
// server record or a queue, when the product is not listed, or when the key is not a number.
int BuildingWorkmenServerDataHandler::ProduceQueueIndex(const BuildingInfo& binfo,
                                                        const BuildingWorkmenSlotProduceInfo& produce)
{
  const auto slot = produce.slotInfo();
  if (!slot || !produce.produceInfo()) return -1;
  const auto* queue =
      dicProduceArrList.Get(std::to_string(binfo.building->decorId) + ":" + std::to_string(slot->slotId));
  if (!queue || !*queue) return -1;
  for (const auto& [place, prodId] : (*queue)->prodIdArr) {
    if (prodId == produce.produceInfo()->prodId()) return Text::ToNumber<int>(place).value_or(-1);
  }
  return -1;
}
