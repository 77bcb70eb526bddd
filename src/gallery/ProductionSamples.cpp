/*
 * Prepares workshops and the mine for their panels. Busy fills the slots of a real building in the
 * town through BuildingWorkmenProxy, with records like those that the server sends, and returns
 * the building's info for the panel. Mine needs no records: it looks for the mine on the map and
 * moves the camera there.
 */
#include "core/time/Defer.h"
#include "core/time/ServerTime.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "gallery/Samples.h"
#include "items/town/BuildingProxy.h"
#include "map/ground/Focus.h"
#include "map/ground/MapCtrller.h"
#include "net/records/making.h"
#include "production/making/BuildingWorkmenInfo.h"
#include "production/making/BuildingWorkmenProxy.h"
#include "production/mine/MineCtrller.h"
#include "production/mine/MineProxy.h"

namespace {

constexpr int bakery = 25010001, perfumery = 25040001, flowerTable = 27010001;

// A workshop that makes the products at these places of its list.
Args Busy(int workshop, const std::vector<int>& places)
{
  // The workshop must already stand in the town, because the grid id of its ground is the key to
  // its info.
  const auto building = BuildingProxy::Instance()->GetBuildingByBuildingDefId(workshop);
  auto* const books = BuildingWorkmenProxy::Instance();
  const auto info = books->GetBuildingWorkmenInfo(building->ground->gridId, true);
  info->slotQueue->SetUnLockSlotNum(4);
  int end = ServerTime::Now();
  for (const int place : places) {
    const auto recipe = info->produces.at(place)->config;
    const SlotPtr slot = info->slotQueue->AddProduceToSlot(recipe->produceId(), -1);
    // The products are made one after another, so the times add up: with 60 and 30 seconds, the
    // first ends 60 seconds from now and the second after 90.
    end += recipe->produceTime();
    // The flower table has its own record type, with other field names for the same values. The
    // continue keeps the general record below from being sent too.
    if (workshop == flowerTable) {
      Vo::FlowerProduceInfo record;
      record.produceId = slot->slotId + 1;
      record.flowerArrangementId = recipe->produceId();
      record.finishTime = end;
      record.decorId = building->building->decorId;
      record.slotid = slot->slotId;
      books->ParseServerProduceInfo(std::make_shared<Vo::FlowerProduceInfo>(record));
      continue;
    }
    Vo::BuildingProduceInfo record;
    // The slot id plus one, so that slot 0 gets the id 1 and not 0.
    record.prodId = slot->slotId + 1;
    record.produceId = recipe->produceId();
    record.endTime = end;
    record.decorId = building->building->decorId;
    record.slotid = slot->slotId;
    books->ParseServerProduceInfo(std::make_shared<Vo::BuildingProduceInfo>(record));
  }
  return {info};
}

Args Mine()
{
  const auto thing =
      MapCtrller::I->GetThingOnMap([](const ThingOnMap& other) { return other.DefID == MineProxy::mine; });
  // Without a mine on the map the panel gets empty Args.
  if (!thing || !thing->Trans) return {};
  Focus::I->FocusCameraOnTransform(Focus::MoveMode::Sin, thing->Trans, true);
  return {thing->Trans->Get<MineCtrller>()};
}

REGISTER Samples{
    {WindowName::BuildingWorkmenPanel,
     [] {
       return Busy(bakery, {1, 0, 2});
     },
     "busy"},
    {WindowName::BuildingWorkmenPanel, [] { return Busy(perfumery, {}); }, "empty"},
    {WindowName::FlowerMakeTablePanel,
     [] {
       const Args table = Busy(flowerTable, {1, 0});
       // The product is read and copied into the lambda right now, so it doesn't depend on the
       // local table, which is gone when the call runs 0.3 seconds later. The delay gives the
       // panel time to open, since SelectProduct is called on it by name.
       Defer::Seconds(0.3f, [chosen = table[0].As<BuildingWorkmenInfoPtr>()->produces.back()] {
         KelEngine::UI::UIModule::Instance()->CallInterface(WindowName::FlowerMakeTablePanel, "SelectProduct",
                                                            {chosen});
       });
       return table;
     },
     "busy"},
    {WindowName::MinePanel, Mine},
};

}  // namespace
