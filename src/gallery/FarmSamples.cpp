/*
 * Registers samples for the windows of plants and trees and puts the farm into the state that each
 * one needs. The plant samples end in TapOn, which packs the plant and the land controller of one
 * cell into arguments. Growing may first have to plant a crop there, while Withered searches the
 * town for a tree that is already in the right state.
 */
#include "core/time/ServerTime.h"
#include "engine/windows/WindowName.h"
#include "farm/FlowerCtrller.h"
#include "farm/LandCtrller.h"
#include "farm/PlantProxy.h"
#include "farm/TreeCtrller.h"
#include "farm/TreeProxy.h"
#include "gallery/Ids.h"
#include "gallery/Samples.h"
#include "items/town/BuildingProxy.h"
#include "map/ground/Focus.h"
#include "map/ground/MapCtrller.h"

namespace {

constexpr int bed = 2101;
const Grid ripeBed(48, 54), emptyBed(50, 56), roseBed(52, 56);

Args TapOn(const Grid& cell, bool movesCamera = true)
{
  return {bed,
          BuildablePtr(PlantProxy::Instance()->GetPlant(cell)),
          PlantInfo::Stage::None,
          Value(),
          Ref<ThingCtrller>(LandCtrller::At(cell)),
          movesCamera};
}

// Roses that need some more minutes.
Args Growing()
{
  // Plants only when the bed is empty, so a second call keeps the first crop and its harvest time.
  // 700 seconds leave 11 minutes and 40 seconds to wait.
  if (!PlantProxy::Instance()->GetPlant(roseBed)) {
    const PlantInfoPtr roses = PlantProxy::Instance()->AddPlant(roseBed, rose);
    roses->plant->harvestTime = ServerTime::Now() + 700;
    const auto crop = std::make_shared<FlowerPutItem>();
    crop->itemInfo = roses->itemInfo;
    crop->plantInfo = roses;
    MapCtrller::I->PutThing(crop, false, {}, false);
  }
  // The camera is moved here, so TapOn is told not to do it.
  Focus::I->FocusCameraOnTransform(Focus::MoveMode::Sin, LandCtrller::At(roseBed)->object());
  return TapOn(roseBed, false);
}

// A withered tree of the town, with the tools for it.
Args Withered()
{
  for (const auto& info : BuildingProxy::Instance()->All()) {
    const auto tree = TreeProxy::Instance()->GetTree(info->startGrid);
    if (!tree || tree->GetStatus() != TreeInfo::TreeStatus::DieAway) continue;
    tree->tree->canRevive = 0;  // nobody was asked for water yet
    const auto ctrller = TreeCtrller::At(info->startGrid);
    return {tree, Delegate<void()>(), Ref<ThingCtrller>(ctrller)};
  }
  return {};
}

REGISTER Samples{
    {WindowName::PlantUI, [] { return TapOn(emptyBed); }, "seeds"},
    {WindowName::PlantUI, Growing, "growing"},
    {WindowName::PlantUI, [] { return TapOn(ripeBed); }, "ripe"},
    {WindowName::TreeUI, Withered},
};

}  // namespace
