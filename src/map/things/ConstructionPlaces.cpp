// Decides where buildings may stand, and which may be built at all.

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "config/data/buildings.h"
#include "config/data/items.h"
#include "core/grid/CommonItemID.h"
#include "engine/messages/Tell.h"
#include "items/goods/ID.h"
#include "items/goods/Module_item_storeConfigX.h"
#include "items/town/BlockProxy.h"
#include "items/town/BuildingProxy.h"
#include "items/town/BuildingUpgradeInfoProxy.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/StoredBuildings.h"
#include "items/town/UserDataManager.h"
#include "map/things/ConstructionManager.h"
#include "platform/base/Format.h"

namespace {

// The reason why something can't stand somewhere.
struct Hindrance {
  const char* text;  // text id; empty when there is no text for the player
  int thing = 0;     // the thing that is in the way
};
using Found = std::optional<Hindrance>;

// A null `thing` means that nothing is in the way, so a search result can be passed in unchecked.
Found Taken(const ThingOnMapPtr& thing)
{
  if (!thing) return {};
  return Hindrance{"place_hint_taken", thing->DefID};
}

// Judges a single cell. A crop needs a field that covers the cell and no flower that covers it
// already. Without a field the text is empty, which still counts as a hindrance: `CanPut` refuses,
// but there is no special reason to show.
Found HindranceOfCrop(const Grid& cell)
{
  const auto covering = [&](ThingType type) {
    return MapCtrller::I->GetThingOnMap(
        [&](const ThingOnMap& thing) { return thing.Type == type && thing.IsIn(cell); });
  };
  if (!covering(ThingType::Field)) return Hindrance{""};
  return Taken(covering(ThingType::Flower));
}

const char* WhereItBelongs(int blockType)
{
  switch (static_cast<BlockType>(blockType)) {
    case BlockType::FlowerShop:
      return "place_hint_shop";
    case BlockType::WaterArea:
      return "place_hint_water";
    default:
      return "place_hint_meadow";
  }
}

// The checks run in a fixed order and the first that fails gives the reason, so moving one changes
// what the player is told. No value means that the thing may stand there. The map is used without
// a check, so callers must test `MapCtrller::I` first.
Found HindranceAt(int defId, const Grid& start, const Grid& end, const Ref<Object>& ignore)
{
  const MapCtrller& map = *MapCtrller::I;
  if (!map.IsBlockUnlock(start, end)) return Hindrance{"place_hint_land"};
  if (ConstructionManager::Instance()->isOverlayRoad(start, end)) return Hindrance{"place_hint_road"};
  const int mainType = ID::ItemMainType(defId), subtype = ID::ItemSubType(defId);
  // Crops leave here, so none of the rules below, which need a building row, apply to them.
  if (mainType == static_cast<int>(ThingType::Flower)) return HindranceOfCrop(start);
  const auto* row = ConfigManager::Find(&Vd_buildingConfig::buildingDefId, defId);
  if (!row) return Hindrance{""};
  // A `position` of 0 or less ties the thing to no kind of land, and this check is skipped.
  if (row->position > 0 && map.IsBlockOtherType(start, end, row->position))
    return Hindrance{WhereItBelongs(row->position)};

  // A floor may be changed where a customer stands.
  if (subtype != CommonItemID::FlowerShopFloor_SubType && FeatureAnswers::HasPeople(start, end))
    return Hindrance{"place_hint_customer"};

  if (!map.FitsFlowerShop(subtype, start, end)) return Hindrance{"place_hint_walls"};
  const bool isForShop = row->position == static_cast<int>(BlockType::FlowerShop);
  // Things for the shop need a shop on the map, and any result but 0 for the area refuses the
  // place.
  if (isForShop && (!map.GetFlowerShopOnMap() || map.IsFlowerShopArea(start, end) != 0))
    return Hindrance{"place_hint_shop"};
  MapCtrller::Things covered;
  // The returned value isn't used, because an overlap alone doesn't forbid the place. The list is
  // judged below.
  map.IsOcupiedByOther(start, end, ignore, &covered);
  // In the shop only a thing on the same layer is in the way. Elsewhere an overlap is allowed only
  // between two decorations of different subtypes, and not if they share both layer and first
  // cell. So a decoration of subtype 2 may overlap one of subtype 5 that starts in another cell,
  // but not a building.
  const auto inTheWay = std::find_if(covered.begin(), covered.end(), [&](const ThingOnMapPtr& thing) {
    const bool isSameLayer = thing->Layer == static_cast<PutItemLayer>(row->layer);
    if (isForShop) return isSameLayer;
    if (isSameLayer && thing->Start == start) return true;  // a town stores only one thing there
    return mainType != static_cast<int>(ThingType::Decorations) || thing->Type != ThingType::Decorations ||
           thing->Subtype == subtype;
  });
  return inTheWay == covered.end() ? Found() : Taken(*inTheWay);
}

}  // namespace

Grid ConstructionManager::GetConstructionEndGrid(int defId, const Grid& start, PutItemOrient orient) const
{
  const auto* row = ConfigManager::Find(&Vd_buildingConfig::buildingDefId, defId);
  // West gives way to the orientation in the config if that is above 0. Other orientations are
  // used as they were passed.
  if (row && orient == PutItemOrient::West && row->orient > 0)
    orient = static_cast<PutItemOrient>(row->orient);
  return BuildingInfo::EndOf(row, start, orient);
}

int ConstructionManager::CanPut(int defId, const Grid& start, PutItemOrient orient,
                                const Ref<Object>& ignore) const
{
  return CanPut(defId, start, GetConstructionEndGrid(defId, start, orient), ignore);
}

int ConstructionManager::CanPut(int defId, const std::optional<Grid>& start, const std::optional<Grid>& end,
                                const Ref<Object>& ignore) const
{
  // Success is 0, so the result must not be read as a bool. A missing map, start or end counts as
  // "no", and these are tested before the two grids are dereferenced.
  constexpr int yes = 0, no = -1;
  return MapCtrller::I && start && end && !HindranceAt(defId, *start, *end, ignore) ? yes : no;
}

std::string ConstructionManager::WhyNot(int defId, const Grid& start, const Grid& end,
                                        const Ref<Object>& ignore) const
{
  // Without a map the text is empty although `CanPut` refuses, so use `CanPut` to decide and this
  // only to explain.
  const Found found = MapCtrller::I ? HindranceAt(defId, start, end, ignore) : Found();
  if (!found) return "";
  return TextOf(found->text, {ID::ItemName(found->thing)});
}

void ConstructionManager::TellWhyNot(int defId, const Grid& start, const Grid& end,
                                     const Ref<Object>& ignore) const
{
  const std::string reason = WhyNot(defId, start, end, ignore);
  Tell::Message(reason.empty() ? "common_hint_cannotPlace" : reason);
}

std::string ConstructionManager::WhyNowhere(int defId)
{
  const BlockInfoPtr land = NeededLand(defId);
  // If there is land to name, all land of the right kind is still closed. Otherwise the lack of
  // room is the reason.
  return land ? TextOf("place_hint_closed", {land->WhenItOpens()}) : "place_hint_noRoom";
}

// Without a row, or with a `position` below 1, every land is suitable. One open land among the
// suitable ones is enough for a null result, and so is having none at all. If three are suitable
// and all are closed, the result is the first in the order of `GetAll`.
BlockInfoPtr ConstructionManager::NeededLand(int defId)
{
  const auto* row = ConfigManager::Find(&Vd_buildingConfig::buildingDefId, defId);
  const auto lands = BlockProxy::Automatic()->GetAll([&](const BlockInfo& land) {
    return !row || row->position < 1 || land.blockConfig->blockType == row->position;
  });
  const bool isOpen = std::ranges::any_of(lands, [](const auto& land) { return land->bUnlock; });
  return isOpen || lands.empty() ? nullptr : lands.front();
}

bool ConstructionManager::isOverlayRoad(const Grid& start, const Grid& end) const
{
  for (const BlockType road : {BlockType::Road, BlockType::NormalRail, BlockType::LuxuryRail}) {
    if (MapCtrller::I && MapCtrller::I->IsBlockByType(start, end, static_cast<int>(road))) return true;
  }
  return false;
}

int ConstructionManager::CanDragAndDrop(int defId) const
{
  const auto* store = ConfigManager::Find(&Module_item_storeConfig::itemDefId, defId);
  const auto* definition = ConfigManager::Find(&Module_item_defConfig::itemDefId, defId);
  const bool isBuilt = BuildingProxy::Automatic()->GetBuildingByBuildingDefId(defId) != nullptr;
  // Once one of this kind is built, the level no longer matters. With a store level of 12, a
  // player at level 11 is refused and one at level 12 passes.
  if (!isBuilt && store && UserDataManager::Automatic()->UserLevel() < store->level)
    return ConstructionCanntDragCode::LevelLock;
  if (BuildingProxy::Automatic()->HasAll(defId)) return ConstructionCanntDragCode::UpperLimit;
  // Stock limits only things that the store marks as related to an event. A null pointer means
  // that there is no count, and then this limit doesn't apply.
  const int* stored =
      store && Module_item_storeConfigX::IsEventRelated(store) ? StoredBuildings::Of(defId) : nullptr;
  if (stored && *stored < 1) return ConstructionCanntDragCode::EventLimit;
  // A thing in stock can always be placed.
  const bool isOwned = StoredBuildings::Of(defId) && *StoredBuildings::Of(defId) > 0;
  if (definition && definition->isCollection && !isOwned && !FeatureAnswers::IsCollected(defId))
    return ConstructionCanntDragCode::NotCollected;
  return 0;
}

bool ConstructionManager::IsUserLevelUnlock(int constructionDefId) const
{
  return BuildingUpgradeInfoProxy::IsUserLevelUnlock(constructionDefId);
}
