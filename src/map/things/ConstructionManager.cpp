/*
 * Puts things on the map and keeps their controllers in lists by first cell. `Put` hands an item
 * to the map, and once the object exists, `BuildInstanceCallback` gives it a controller, lists it,
 * and sets its facing, depth and state. After a move, `MoveConstruction` must be called, or the
 * controller stays listed under the old cell. The simple variants at the end enter objects into
 * the depth sorting without going through `Put`, either with a plain sortable component or with a
 * controller and an item made up on the spot.
 */
#include "map/things/ConstructionManager.h"

#include <algorithm>

#include "config/TextOf.h"
#include "config/data/buildings.h"
#include "items/town/TownLook.h"
#include "map/things/ThingCtrller.h"
#include "map/things/ThingKinds.h"
#include "net/records/town.h"
#include "platform/scene/Guard.h"
#include "platform/scene/Scene.h"
#include "render/ThingDepthManager.h"
#include "ui/motion/EFX.h"

std::shared_ptr<UtilityItem> ConstructionItem2::Clone(const std::shared_ptr<UtilityItem>& dst) const
{
  const auto clone = CloneAs<ConstructionItem2>(dst);
  clone->AlreadyInMap = AlreadyInMap;
  return clone;
}

std::string ConstructionCanntDragCode::GetText(int code)
{
  // The code is the index, so the texts must keep the order of the codes. A code outside the range
  // below gives an empty text without reading the array.
  static const char* const texts[] = {"", "Common_Level_Too_Low", "shop_label_max", "unlock_collect",
                                      "party_itemTips"};
  return code >= LevelLock && code <= EventLimit ? TextOf(texts[code]) : "";
}

// On the map

void ConstructionManager::Put(const std::shared_ptr<ConstructionItem2>& item, bool alreadyInMap,
                              const MapCtrller::Done& done, bool sortDepth)
{
  // While the map is first filled, everything counts as already there, so `BuildInstanceCallback`
  // plays no effect for it.
  item->AlreadyInMap = alreadyInMap || MapCtrller::I->IsInitPut;
  // The place isn't checked here: `CanPut` was asked before, and the map's own check doesn't know rooms.
  MapCtrller::I->PutThing(
      item, false,
      [this, item, done](const Ref<Object>& object) {
        const auto controller = object ? object->Get<ThingCtrller>() : Ref<ThingCtrller>();
        Guard(object.get(), [&] {
          // A controller that has already entered was set up before and is left as it is.
          if (object && !(controller && controller->hasEntered())) BuildInstanceCallback(item, object);
        });
        // The caller is told even if there is no object, so `done` must cope with an empty one.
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
  auto& here = controllers_[item->startGrid()];
  // Other things may start on the same cell, so the list is kept. Only dead entries and an earlier
  // entry of this controller go, which keeps it listed once.
  std::erase_if(here, [&](const auto& other) { return !other || other == controller; });
  here.push_back(controller);
  if (controller->Item() != item) controller->SetItem(item);
  // A facing given for this place overrides the item's own. The flag is cleared after `SetOrient`,
  // so the item doesn't count as turned.
  if (const auto facing = ThingKinds::FacingAt(*item, item->startGrid())) {
    item->SetOrient(*facing);
    item->OrientChanged = false;
    controller->OnSetOrient(item->orient());
  }
  controller->ReDepth(item->startGrid());
  // During the first filling no sorting is requested for each single thing.
  if (controller->UseNewDepth())
    ThingDepthManager::Instance()->AddStaticThing(controller.get(), !MapCtrller::I->IsInitPut);
  const auto construction = std::dynamic_pointer_cast<ConstructionItem2>(item);
  const bool isOld = construction && construction->AlreadyInMap;
  controller->_ChangeToCurrentState(isOld, false);
  // Things that were there before, and items that aren't constructions, get neither the renewed
  // look nor the effect.
  if (!construction || isOld) return;
  if (controller->WillWake()) TownLook::Renew();  // otherwise the new building would look asleep
  PlayPutEffect(item->startGrid(), item->endGrid());
}

Ref<ThingCtrller> ConstructionManager::AddCtrller(const PutItem& item, const Ref<Object>& object)
{
  const auto add = ThingKinds::Of(item).controller;
  return add ? add(object) : Ref<ThingCtrller>();
}

void ConstructionManager::PlayPutEffect(const Grid& start, const Grid& end)
{
  const Ref<Object> place = Object::New("put building", Scene::Find("Game/Effect"));
  place->SetPosition(Vec3(start.Position()));
  // The end cell is included: from (4, 4) to (5, 6) the size is 2 by 3.
  const Grid size = end - start + Grid(1, 1);
  EFX::Instance()->Attach(place, FX::FX_fangzhijianzhuA01, {0, 1.13f, 0}, size);
  place->Destroy(2);
}

void ConstructionManager::MoveConstruction(const Grid& oldGrid, const Grid& newGrid)
{
  const auto from = controllers_.find(oldGrid);
  // A list can be empty, as a move takes the controller out but leaves the list in place.
  if (from == controllers_.end() || from->second.empty()) return;
  auto& here = from->second;
  // If several things start on the old cell, the one being handled is meant. If none is marked,
  // the first in the list moves.
  auto moved = std::find_if(here.begin(), here.end(),
                            [](const auto& thing) { return thing && thing->isUnderManipulate; });
  if (moved == here.end()) moved = here.begin();
  // Copied before `erase`, which makes the iterator invalid.
  const Ref<ThingCtrller> controller = *moved;
  here.erase(moved);
  if (controller) controllers_[newGrid].push_back(controller);
}

void ConstructionManager::Register(ISortableThing* thing, bool isMoving, bool sortDepth)
{
  // `sortDepth` matters only for things that stand still.
  if (isMoving) return ThingDepthManager::Instance()->AddMovingThing(thing);
  ThingDepthManager::Instance()->AddStaticThing(thing, sortDepth);
}

bool ConstructionManager::AddSimpleDepthSortableThing(const Ref<Object>& object, int startX, int startY,
                                                      int xSize, int ySize, bool isMovingDepthThing,
                                                      bool sortDepth, int priority)
{
  if (!object) return false;
  auto thing = object->Get<SimpleDepthSortableThing>();
  // A second call for the same object reuses its component and just gives it new cells.
  if (!thing) thing = object->Add<SimpleDepthSortableThing>();
  thing->Start = Grid(startX, startY);
  // The last cell is included: a start of 4 and a size of 3 end at 6.
  thing->End = Grid(startX + xSize - 1, startY + ySize - 1);
  thing->Priority = priority;
  Register(thing.get(), isMovingDepthThing, sortDepth);
  return true;
}

bool ConstructionManager::AddSimpleDepthCtrller(std::string_view kind, const Ref<Object>& object, int startX,
                                                int startY, int itemDefId, int xSize, int ySize,
                                                bool isMovingDepthThing, bool sortDepth)
{
  if (!object) return false;
  const TypeInfo* type = TypeInfo::Find(kind);
  // A controller that is already there is kept, whatever `kind` says. With an unknown kind and no
  // controller the result is false.
  if (!object->Get<ThingCtrller>() && type) object->Add(*type);
  const auto thing = object->Get<ThingCtrller>();
  return thing &&
         SetSimpleItem(thing, Grid(startX, startY), itemDefId, xSize, ySize, isMovingDepthThing, sortDepth);
}

bool ConstructionManager::SetSimpleItem(const Ref<ThingCtrller>& thing, const Grid& start, int itemDefId,
                                        int xSize, int ySize, bool isMoving, bool sortDepth)
{
  // The row is made here and not in a table, so the item keeps it alive.
  struct Made : ConstructionItem2 {
    Vd_buildingConfig row;
  };
  const auto item = std::make_shared<Made>();
  item->row.buildingDefId = itemDefId;
  item->row.layer = static_cast<int>(PutItemLayer::Building);
  item->row.areas = {xSize, ySize};
  const auto building = std::make_shared<Vo::Building>();
  building->buildingDefId = itemDefId;
  building->orient = static_cast<int>(PutItemOrient::West);
  const auto ground = std::make_shared<Vo::Ground>();
  ground->gridId = start.ToServerGridId();
  // The info gets the address of the row inside this same item, so it mustn't be used after the
  // item is gone.
  item->buidlingInfo = std::make_shared<BuildingInfo>(&item->row, nullptr, building, ground);
  thing->SetItem(item);
  // The item is set by now. False means here only that the thing wasn't entered into the depth
  // sorting.
  if (!thing->UseNewDepth()) return false;
  Register(thing.get(), isMoving, sortDepth);
  return true;
}
