/*
 * Brings buildings onto the map and decides where they may stand. PutBuilding makes an item from a
 * drop and sends the request for it. Put gives an item to MapCtrller, and when the object is
 * there, BuildInstanceCallback adds the controller, its depth and its first state. `controllers`
 * lists the things by their start cell, and several can share one cell, so searches also need the
 * layer or the thing being moved. CanDragAndDrop checks the player's limits for a kind of
 * building, and CanPut checks a place.
 */
#include "building/ConstructionManager.h"

#include <algorithm>

#include "building/BuildingPutReq.h"
#include "building/ConstructionCtrller2.h"
#include "config/ConfigManager.h"
#include "config/ConfigManagerExt.h"
#include "config/data/buildings.h"
#include "config/data/items.h"
#include "core/CommonItemID.h"
#include "items/BlockInfo.h"
#include "items/BuildingProxy.h"
#include "items/BuildingUpgradeInfoProxy.h"
#include "items/FeatureAnswers.h"
#include "items/ID.h"
#include "items/ItemProxy.h"
#include "items/MissionConditionManager.h"
#include "items/Module_item_storeConfigX.h"
#include "items/StoredBuildings.h"
#include "items/UserDataManager.h"
#include "map/ThingDrop.h"
#include "map/ThingKinds.h"
#include "net/records/town.h"
#include "platform/scene/Guard.h"
#include "platform/scene/Scene.h"
#include "render/ThingDepthManager.h"
#include "shop/FlowerShopCtrller.h"
#include "shop/NPCManager2.h"
#include "ui/EFX.h"

namespace {

// The building is added here at once, without waiting for the server, and drop.fail is handed to
// the request for the case that it fails. If no info can be made, nothing is sent and the result
// is empty.
PutItemPtr PutBuilding(const ThingDrop& drop)
{
  const BuildingInfoPtr info = BuildingProxy::Automatic()->AddBuidingInfo(drop.start, drop.defId);
  if (!info) return {};
  info->Rotate(drop.orient);
  std::make_shared<BuildingPutReq>(drop.userId, drop.defId, drop.start, drop.end, drop.blockIds, drop.orient,
                                   drop.time, info->buildingConfig)
      ->Do({}, drop.fail);
  for (const auto type : {MissionConditionType::PlaceBuilding, MissionConditionType::ObtainBuildingCount,
                          MissionConditionType::ObtainSpectialBuildingCount})
    MissionConditionManager::Instance()->BroadcastCondition(type, 5);
  const auto item = std::make_shared<PutItem>();
  item->itemInfo = info->itemInfo;
  item->buidlingInfo = info;
  return item;
}

using enum ThingType;
const ThingKind building = {.drop = PutBuilding, .isBuilding = true},
                workshop = {.art = "BuildingWorkmenThing", .drop = PutBuilding, .isBuilding = true};
// Warehouse has no drop function, so PutBuilding isn't used for it. It still counts as a building,
// which gives it the general controller in AddCtrller.
const ThingKinds::Kind buildings[] = {{OutdoorDecorations, building},         {Decorations, building},
                                      {Warehouse, {.isBuilding = true}},      {Manufacturing, workshop},
                                      {FlowerArrangementWorkbench, workshop}, {Building, building}};

}  // namespace

std::shared_ptr<UtilityItem> ConstructionItem2::Clone(const std::shared_ptr<UtilityItem>& dst) const
{
  const auto clone = CloneAs<ConstructionItem2>(dst);
  clone->AlreadyInMap = AlreadyInMap;
  return clone;
}

std::string ConstructionCanntDragCode::GetText(int code)
{
  // The code is the position in this table, so the texts must keep the order of the codes. A new
  // last code needs its text here and a wider check below. Codes outside the range give an empty
  // text.
  static const char* const texts[] = {"", "Common_Level_Too_Low", "shop_label_max", "unlock_collect",
                                      "party_itemTips"};
  return code >= LevelLock && code <= EventLimit ? ConfigManagerExt::GetTextByConfigId(texts[code]) : "";
}

// On the map

void ConstructionManager::Put(const std::shared_ptr<ConstructionItem2>& item, bool alreadyInMap,
                              const MapCtrller::Done& done, bool sortDepth)
{
  // Has to be set before PutThing, as BuildInstanceCallback reads it. While the map is first
  // filled, everything counts as old, so no effect is played.
  item->AlreadyInMap = alreadyInMap || MapCtrller::I->IsInitPut;
  // Whoever drops something has asked `CanPut` already; the map's own check knows nothing of rooms.
  MapCtrller::I->PutThing(
      item, false,
      [this, item, done](const Ref<Object>& object) {
        const auto controller = object ? object->Get<ConstructionCtrller2>() : Ref<ConstructionCtrller2>();
        Guard(object.get(), [&] {
          // A controller that has entered a state was already set up. Doing it again would restart
          // the state and could play the effect twice.
          if (object && !(controller && controller->hasEntered())) BuildInstanceCallback(item, object);
        });
        // Also called when there is no object, so `done` has to expect a null one.
        done(object);
      },
      sortDepth);
}

void ConstructionManager::BuildInstanceCallback(const PutItemPtr& item, const Ref<Object>& object)
{
  if (!item || !object) return;
  auto controller = object->Get<ThingCtrller>();
  if (!controller) controller = AddCtrller(*item, object);
  if (!controller) return;
  auto& here = controllers[item->startGrid()];
  // Removes destroyed things and this controller before it is added. So it is in the list only
  // once, even if this method runs again for the same cell.
  std::erase_if(here, [&](const auto& other) { return !other || other == controller; });
  here.push_back(controller);
  // Must come before ReDepth and the change of state, as both depend on the item: one on its size,
  // the other on its building info.
  if (controller->Item() != item) controller->SetItem(item);
  if (item->subtype() == CommonItemID::Windows_Subtype) {
    if (const auto shop = MapCtrller::I->GetFlowerShopOnMap()) {
      // The wall decides how a window is turned: East on the right wall, West otherwise.
      // OrientChanged is set back, so that this turn doesn't stay marked as a change.
      const bool isRight = shop->EstimateWallType(item->startGrid()) == FlowerShopCtrller::WallType::Right;
      item->SetOrient(isRight ? PutItemOrient::East : PutItemOrient::West);
      item->OrientChanged = false;
      controller->OnSetOrient(item->orient());
    }
  }
  controller->ReDepth(item->startGrid());
  if (controller->UseNewDepth())
    ThingDepthManager::Instance()->AddStaticThing(controller.get(), !MapCtrller::I->IsInitPut);
  const auto construction = std::dynamic_pointer_cast<ConstructionItem2>(item);
  // A plain PutItem has no AlreadyInMap. It counts as new for the change of state, but it gets no
  // effect.
  const bool isOld = construction && construction->AlreadyInMap;
  if (const auto building = RefCast<ConstructionCtrller2>(controller))
    building->_ChangeToCurrentState(isOld, false);
  if (construction && !isOld) PlayPutEffect(item->startGrid(), item->endGrid());
}

// A controller named by the kind goes before the general one. Things that are neither get none,
// and BuildInstanceCallback then stops before it lists them.
Ref<ThingCtrller> ConstructionManager::AddCtrller(const PutItem& item, const Ref<Object>& object)
{
  const ThingKind kind = ThingKinds::Of(item);
  if (kind.controller) return kind.controller(object);
  return kind.isBuilding ? object->Add<ConstructionCtrller2>() : Ref<ThingCtrller>();
}

void ConstructionManager::PlayPutEffect(const Grid& start, const Grid& end)
{
  const Ref<Object> place = Object::New("put building", Scene::Find("Game/Effect"));
  place->SetPosition(Vec3(start.Position()));
  // Both cells belong to the building, hence the added 1. From (4, 4) to (6, 5) it is 3 x 2 cells.
  const Grid size = end - start + Grid(1, 1);
  EFX::Instance()->Attach(place, FX::FX_fangzhijianzhuA01, {0, 1.13f, 0}, size);
  place->Destroy(2);
}

void ConstructionManager::MoveConstruction(const Grid& oldGrid, const Grid& newGrid)
{
  const auto from = controllers.find(oldGrid);
  if (from == controllers.end() || from->second.empty()) return;
  auto& here = from->second;
  // Several things can begin in the old cell. The one that the player is handling is meant, and if
  // there is none, the first is taken.
  auto moved = std::find_if(here.begin(), here.end(),
                            [](const auto& thing) { return thing && thing->isUnderManipulate(); });
  if (moved == here.end()) moved = here.begin();
  // Copied before the erase, which makes `moved` invalid. If both cells are the same, the thing
  // only goes to the end of the list.
  const Ref<ThingCtrller> controller = *moved;
  here.erase(moved);
  if (controller) controllers[newGrid].push_back(controller);
}

// The first thing on that layer decides. If it has another kind of controller, the result is empty
// and the search doesn't go on.
Ref<ConstructionCtrller2> ConstructionManager::GetCtrller(const Grid& grid, int layer) const
{
  const auto here = controllers.find(grid);
  if (here == controllers.end()) return {};
  for (const auto& thing : here->second) {
    if (thing && thing->Item() && static_cast<int>(thing->Item()->layer()) == layer)
      return RefCast<ConstructionCtrller2>(thing);
  }
  return {};
}

void ConstructionManager::Register(ISortableThing* thing, bool isMoving, bool sortDepth)
{
  if (isMoving) return ThingDepthManager::Instance()->AddMovingThing(thing);
  ThingDepthManager::Instance()->AddStaticThing(thing, sortDepth);
}

bool ConstructionManager::SetSimpleItem(const Ref<ThingCtrller>& thing, const Grid& start, int itemDefId,
                                        int xSize, int ySize, bool isMoving, bool sortDepth)
{
  // Rows made here live as long as the item, like those of the tables.
  struct Made : ConstructionItem2 {
    Vd_buildingConfig row;
  };
  const auto item = std::make_shared<Made>();
  // The row, building and ground are filled before SetItem, which reads the info at once. The
  // areas given here become the size by which a ConstructionCtrller2 scales its picture.
  item->row.buildingDefId = itemDefId;
  item->row.layer = static_cast<int>(PutItemLayer::Building);
  item->row.areas = {xSize, ySize};
  const auto building = std::make_shared<Vo::Building>();
  building->buildingDefId = itemDefId;
  building->orient = static_cast<int>(PutItemOrient::West);
  const auto ground = std::make_shared<Vo::Ground>();
  ground->gridId = start.ToServerGridId();
  item->buidlingInfo = std::make_shared<BuildingInfo>(&item->row, nullptr, building, ground);
  thing->SetItem(item);
  // The result only tells whether the thing was registered for its depth. The item is set in both
  // cases.
  if (!thing->UseNewDepth()) return false;
  Register(thing.get(), isMoving, sortDepth);
  return true;
}

// Where buildings may stand

Grid ConstructionManager::GetConstructionEndGrid(int defId, const Grid& start, PutItemOrient orient)
{
  const auto* row = ConfigManager::Find(&Vd_buildingConfig::buildingDefId, defId);
  // West counts as not chosen: only then does the orientation of the row replace it, if the row
  // has one above 0. Any other value from the caller stays.
  if (row && orient == PutItemOrient::West && row->orient > 0)
    orient = static_cast<PutItemOrient>(row->orient);
  return BuildingInfo::EndOf(row, start, orient);
}

int ConstructionManager::CanPut(int defId, const Grid& start, PutItemOrient orient,
                                const Ref<Object>& ignore) const
{
  return CanPut(defId, start, GetConstructionEndGrid(defId, start, orient), ignore);
}

// The result is a code and not a bool: 0 means yes and -1 means no, so a plain `if` on it would be
// true for a forbidden place. A missing start or end cell gives no.
int ConstructionManager::CanPut(int defId, const std::optional<Grid>& start, const std::optional<Grid>& end,
                                const Ref<Object>& ignore) const
{
  constexpr int yes = 0, no = -1;
  const MapCtrller* const map = MapCtrller::I.get();
  if (!map || !start || !end || !MapCtrller::IsBlockUnlock(*start, *end) || isOverlayRoad(*start, *end))
    return no;
  const int mainType = ID::ItemMainType(defId), subtype = ID::ItemSubType(defId);
  // A flower needs no building row. Only its start cell counts: there must be a field and no other
  // flower.
  if (mainType == static_cast<int>(ThingType::Flower)) {
    const auto covers = [&](ThingType type) {
      return map->GetThingOnMap(
          [&](const ThingOnMap& thing) { return thing.Type == type && thing.IsIn(*start); });
    };
    return covers(ThingType::Field) && !covers(ThingType::Flower) ? yes : no;
  }
  const auto* row = ConfigManager::Find(&Vd_buildingConfig::buildingDefId, defId);
  if (!row) return no;
  // A position above 0 names the type of block that the building needs. With 0 it isn't bound to a
  // type.
  if (row->position > 0 && MapCtrller::IsBlockOtherType(*start, *end, row->position)) return no;

  // A floor can be laid below somebody's feet.
  if (subtype != CommonItemID::FlowerShopFloor_SubType &&
      !NPCManager2::Instance()->IsAreaGridAvaliable(*start, *end))
    return no;

  const auto shop = map->GetFlowerShopOnMap();
  if (shop) {
    if (!FlowerShopCtrller::FitsWalls(subtype, shop->IsOverlapsWallAreas(*start, *end))) return no;
  }
  // Things for the shop are decided here, by the shop's area and by layer. They never reach the
  // rule for decorations below.
  if (row->position == static_cast<int>(BlockType::FlowerShop)) {
    const bool isFree =
        shop && MapCtrller::IsFlowerShopArea(start, end) == 0 &&
        !map->IsOcupiedByOtherLayer(*start, *end, static_cast<PutItemLayer>(row->layer), ignore);
    return isFree ? yes : no;
  }
  MapCtrller::Things covered;
  map->IsOcupiedByOther(*start, *end, ignore, &covered);
  // With nothing covered, all_of is true and the place is free. Otherwise only a decoration may go
  // there, and only over decorations of other subtypes. One of subtype 3 may cover subtype 5, but
  // not another 3 and not a building.
  const bool isFree = std::all_of(covered.begin(), covered.end(), [&](const ThingOnMapPtr& thing) {
    return mainType == static_cast<int>(ThingType::Decorations) && thing->Type == ThingType::Decorations &&
           thing->Subtype != subtype;
  });
  return isFree ? yes : no;
}

bool ConstructionManager::isOverlayRoad(const Grid& start, const Grid& end)
{
  for (const BlockType road : {BlockType::Road, BlockType::NormalRail, BlockType::LuxuryRail}) {
    if (MapCtrller::IsBlockByType(start, end, static_cast<int>(road))) return true;
  }
  return false;
}

// Gives the first reason that forbids another one, or 0 if there is none. The order decides which
// message the player sees: a level that is too low is named before a reached limit.
int ConstructionManager::CanDragAndDrop(int defId) const
{
  const auto* store = ConfigManager::Find(&Module_item_storeConfig::itemDefId, defId);
  const auto* definition = ConfigManager::Find(&Module_item_defConfig::itemDefId, defId);
  const auto user = UserDataManager::Automatic()->user;
  const bool isBuilt = BuildingProxy::Automatic()->GetBuildingByBuildingDefId(defId) != nullptr;
  // The level only matters for the first one. Who already has such a building isn't stopped by the
  // level here.
  if (!isBuilt && store && user && user->level < store->level) return ConstructionCanntDragCode::LevelLock;
  const auto ofKind = BuildingProxy::Automatic()->GetBuildingListWithFilterItemSubType(defId);
  // The limit is the highest number allowed. With a limit of 3, a player who has 2 passes and one
  // who has 3 doesn't.
  if (static_cast<int>(ofKind.size()) >= ItemProxy::Automatic()->GetRealTimeOwnLimit(defId))
    return ConstructionCanntDragCode::UpperLimit;
  // Null means that no stock is checked, as for things outside events. A stock of 0 is different
  // and forbids the drag.
  const int* stored =
      store && Module_item_storeConfigX::IsEventRelated(store) ? StoredBuildings::Of(defId) : nullptr;
  if (stored && *stored < 1) return ConstructionCanntDragCode::EventLimit;
  if (definition && definition->isCollection && !FeatureAnswers::IsCollected(defId))
    return ConstructionCanntDragCode::NotCollected;
  return 0;
}

bool ConstructionManager::IsUserLevelUnlock(int constructionDefId)
{
  return BuildingUpgradeInfoProxy::IsUserLevelUnlock(constructionDefId);
}
