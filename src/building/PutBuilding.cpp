/*
 * Turns a drop from the shop into a building record and an item for the map, and registers the
 * kinds of things that count as buildings. PutBuilding is entered through the drop field of a
 * kind.
 */
#include "building/ConstructionCtrller2.h"
#include "items/town/BuildingProxy.h"
#include "items/town/MissionReports.h"
#include "map/things/BuildingPutReq.h"
#include "map/things/ThingDrop.h"
#include "map/things/ThingKinds.h"

// What all buildings and decorations have in common.

namespace {

PutItemPtr PutBuilding(const ThingDrop& drop)
{
  // Without a record nothing is sent or reported, and the caller gets an empty item.
  const BuildingInfoPtr info = BuildingProxy::Automatic()->AddBuidingInfo(drop.start, drop.defId);
  if (!info) return {};
  info->Rotate(drop.orient);
  std::make_shared<BuildingPutReq>(drop.userId, drop.defId, drop.start, drop.end, drop.blockIds, drop.orient,
                                   drop.time, info->buildingConfig)
      ->Do({}, drop.fail);
  // Reported right after the request is started, without waiting for its success; only a failure
  // has a callback, the one that came with the drop.
  for (const auto type : {MissionConditionType::PlaceBuilding, MissionConditionType::ObtainBuildingCount,
                          MissionConditionType::ObtainSpectialBuildingCount})
    MissionReports::Send(type, 5);
  const auto item = std::make_shared<PutItem>();
  item->itemInfo = info->itemInfo;
  item->buidlingInfo = info;
  return item;
}

using enum ThingType;
const ThingKind building = {
    .controller = ThingKinds::Add<ConstructionCtrller2>, .drop = PutBuilding, .isBuilding = true};
const ThingKind workshop = {.art = "BuildingWorkmenThing", .drop = PutBuilding, .isBuilding = true};
// OutdoorDecorations and Warehouse name no controller here, because DecorationCtrllers and
// DepotCtrller register theirs. Warehouse has no drop in this table either.
const ThingKinds::Kind buildings[] = {{OutdoorDecorations, {.drop = PutBuilding, .isBuilding = true}},
                                      {Decorations, building},
                                      {Warehouse, {.isBuilding = true}},
                                      {Manufacturing, workshop},
                                      {FlowerArrangementWorkbench, workshop},
                                      {Building, building}};

}  // namespace
