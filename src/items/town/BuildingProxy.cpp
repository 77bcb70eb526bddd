/*
 * Keeps a town's buildings in three places that must agree: the list of infos, an index by start
 * cell and layer, and the server's ground records. Init fills them from the server's reply and
 * only adds to the first two, so NewOrClear has to come before it. A building that the player
 * places is entered at once, still without a number, and Take later swaps in the server's record.
 * Moving and deleting both go through Leave, which empties the old layer. The getters scan the
 * list or look into the index and change nothing.
 */
#include "items/town/BuildingProxy.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/data/buildings.h"
#include "core/grid/StringX.h"
#include "core/news/SessionParts.h"
#include "core/time/ServerTime.h"
#include "items/goods/ID.h"
#include "items/goods/ItemProxy.h"
#include "items/town/BuildingUpgradeInfoProxy.h"
#include "items/town/UserDataManager.h"
#include "net/GameInitAck.h"

REGISTER SessionParts::Holder(HolderPlace::Building, [] { return BuildingProxy::Automatic(); });

namespace {

constexpr int lowest = 1, highest = 3;

// The two members of a ground record that say what stands on one layer.
struct Layer {
  // These are references, so writing through a Layer, even a const one, changes the ground record
  // itself.
  int &type, &decorId;

  static Layer Of(Vo::Ground& ground, int layer)
  {
    if (layer == 1) return {ground.layer1Type, ground.layer1};
    if (layer == 2) return {ground.layer2Type, ground.layer2};
    return {ground.layer3Type, ground.layer3};
  }
};

int LayerOf(const BuildingInfo& info)
{
  // A layer of 0 becomes 1 and one of 5 becomes 3, so the result always fits the three slots that
  // At can index.
  return std::clamp(info.layer, lowest, highest);
}

}  // namespace

void BuildingProxy::NewOrClear()
{
  buildingList.clear();
  groundList.clear();
  infos_.clear();
  byStart_.clear();
}

void BuildingProxy::Init(const GameInitAck& ack)
{
  buildingList = ack.buildingList;
  groundList = ack.groundList;
  for (const auto& [id, ground] : groundList) {
    for (int layer = lowest; ground && layer <= highest; layer++) {
      // A layer whose number has no record in buildingList is skipped and gets no info.
      const auto building = getBuildingByDecorId(Layer::Of(*ground, layer).decorId);
      if (!building) continue;
      auto info = std::make_shared<BuildingInfo>(
          ConfigManager::Find(&Vd_buildingConfig::buildingDefId, building->buildingDefId),
          ItemProxy::Same(mode)->GetItemInfo(building->buildingDefId), building, ground);
      // The layer of the ground record counts here, so that LayerOf later leads back to the slot
      // that is filled on the next line.
      info->layer = layer;
      At(info->startGrid, layer) = info;
      infos_.push_back(std::move(info));
    }
  }
}

BuildingInfoPtr BuildingProxy::AddBuidingInfo(const std::optional<Grid>& grid, int buildingDefId,
                                              bool belongsToLand)
{
  const auto* row = ConfigManager::Find(&Vd_buildingConfig::buildingDefId, buildingDefId);
  // This check comes before GroundAt, which would otherwise leave a new ground record behind for a
  // building that is never made.
  if (!grid || buildingDefId <= 0 || !row) return {};
  auto building = std::make_shared<Vo::Building>();
  const auto& user = UserDataManager::Same(mode)->user;
  building->userId = user ? user->userId : 0;
  building->orient = row->orient > 0 ? row->orient : static_cast<int>(PutItemOrient::West);
  if (belongsToLand) {
    // A building that was there before the player came.
    building->buildingDefId = buildingDefId;
    building->cutRibbon = true;
  } else {
    BuildingUpgradeInfoProxy::StartStep(*building, buildingDefId, ServerTime::Now());
  }
  auto info = std::make_shared<BuildingInfo>(row, ItemProxy::Same(mode)->GetItemInfo(buildingDefId), building,
                                             GroundAt(*grid));
  // Only the index and the list learn of the building here. The layer of the ground record and
  // buildingList are filled in by Take, once the number is known.
  At(*grid, LayerOf(*info)) = info;
  infos_.push_back(info);
  return info;
}

void BuildingProxy::Take(const std::shared_ptr<Vo::Building>& building, const Vo::Ground& ground)
{
  // A building fits if it has the same number, or if it still waits for one (0) and is of the same
  // kind.
  const auto isMeant = [&](const BuildingInfo& info) {
    const int known = info.building->decorId;
    return known == building->decorId ||
           (known == 0 && info.building->buildingDefId == building->buildingDefId);
  };
  const auto* row = ConfigManager::Find(&Vd_buildingConfig::buildingDefId, building->buildingDefId);
  const auto cell = StringX::ToGrid(ground.gridId);
  // The server's cell is tried first, since several buildings of one kind may wait for a number.
  // If two wait at 12x7 and 14x7 and the reply names 14x7, a plain search of the list could pick
  // the one at 12x7. The search is left for a building that has been moved since.
  BuildingInfoPtr info =
      row && cell ? GetBuidlingByGrid(*cell, std::clamp(row->layer, lowest, highest)) : nullptr;
  if (!info || !isMeant(*info)) info = First(isMeant);
  if (!info) return;                          // it was removed meanwhile
  building->orient = info->building->orient;  // it may have been turned meanwhile; the server is told later
  info->building = building;
  buildingList[building->decorId] = building;
  const int layer = LayerOf(*info);
  // This is the ground where the building stands now, which after a move isn't the one that the
  // server sent.
  const Layer here = Layer::Of(*info->ground, layer);
  // Layer::Of needs a record that can be changed, and `ground` is const, so the type is read from
  // a copy.
  Vo::Ground told = ground;
  here.decorId = building->decorId;
  here.type = Layer::Of(told, layer).type;
}

// Carries the layer's type and number over to the ground record of the new cell. Leave finds the
// old slot by startGrid and the old record by info->ground, so it runs before either of them
// changes.
void BuildingProxy::MoveBuildingInfo(const BuildingInfoPtr& info, const Grid& toGrid)
{
  if (!info || !info->ground) return;
  const int layer = LayerOf(*info);
  if (!(info->startGrid == toGrid)) {
    const Layer from = Layer::Of(*info->ground, layer);
    // Copied as plain values, because Leave sets the fields behind `from` to 0.
    const int type = from.type, decorId = from.decorId;
    Leave(*info);
    info->ground = GroundAt(toGrid);
    const Layer to = Layer::Of(*info->ground, layer);
    to.type = type;
    to.decorId = decorId;
    At(toGrid, layer) = info;
  }
  info->Move(toGrid);
}

// Empties the layer. When nothing begins on the cell any more, its ground record is removed too.
void BuildingProxy::Leave(const BuildingInfo& info)
{
  const int layer = LayerOf(info);
  auto& there = At(info.startGrid, layer);
  // If another building has taken the slot, neither the slot nor the ground record belongs to this
  // one any more, so both stay as they are.
  if (there.get() != &info) return;
  there = nullptr;
  const Layer left = Layer::Of(*info.ground, layer);
  left.type = left.decorId = 0;
  const auto& others = byStart_[info.startGrid];
  // With a stand on layer 3 and a carpet on layer 2, removing the stand keeps the cell and its
  // ground record. Removing the carpet afterwards drops both.
  if (std::any_of(others.begin(), others.end(), [](const auto& other) { return other != nullptr; })) return;
  byStart_.erase(info.startGrid);
  groundList.erase(info.ground->gridId);
}

void BuildingProxy::DelBuildingInfo(const BuildingInfoPtr& info)
{
  if (!info) return;
  Leave(*info);
  std::erase(infos_, info);
}

// Unlike Leave, this keeps the cell's entry in the index even when all three layers are empty.
// GetBuidlingByGrid then returns null for it.
void BuildingProxy::RemoveBuildingDictionary(const BuildingInfoPtr& info)
{
  if (!info) return;
  std::erase(infos_, info);
  auto& there = At(info->startGrid, LayerOf(*info));
  if (there == info) there = nullptr;
}

void BuildingProxy::RefreshDefinition(BuildingInfo& info)
{
  // The row and the item still describe the former buildingDefId until they are looked up again
  // here.
  info.buildingConfig = ConfigManager::Find(&Vd_buildingConfig::buildingDefId, info.building->buildingDefId);
  info.itemInfo = ItemProxy::Same(mode)->GetItemInfo(info.building->buildingDefId);
  info.Move(info.startGrid);
}

// Gives the slot itself, so that callers can assign to it, and adds a cell with three empty layers
// when there is none. The layer must be from 1 to 3, and layer 3 is index 2.
BuildingInfoPtr& BuildingProxy::At(const Grid& grid, int layer)
{
  return byStart_[grid][layer - lowest];
}

std::shared_ptr<Vo::Ground> BuildingProxy::GroundAt(const Grid& grid)
{
  // The access adds an empty entry for an unknown cell, which is filled at once so that no null
  // record stays in the list.
  auto& ground = groundList[grid.ToServerGridId()];
  if (!ground) {
    ground = std::make_shared<Vo::Ground>();
    ground->gridId = grid.ToServerGridId();
  }
  return ground;
}

// Uses `find` rather than At, so that asking about an empty cell doesn't add it to the index.
BuildingInfoPtr BuildingProxy::GetBuidlingByGrid(const Grid& grid, int layer) const
{
  const auto found = byStart_.find(grid);
  if (found == byStart_.end()) return {};
  const auto& layers = found->second;
  if (layer >= lowest && layer <= highest) return layers[layer - lowest];
  // Searches from layer 3 down. With a carpet on 2 and a stand on 3, layer 0 gives the stand.
  const auto top =
      std::find_if(layers.rbegin(), layers.rend(), [](const auto& info) { return info != nullptr; });
  return top == layers.rend() ? BuildingInfoPtr() : *top;
}

// When several buildings fit, the one that was added first wins, because infos_ keeps the order of
// adding.
template <class F>
BuildingInfoPtr BuildingProxy::First(F fits) const
{
  const auto found =
      std::find_if(infos_.begin(), infos_.end(), [&](const auto& info) { return fits(*info); });
  return found == infos_.end() ? BuildingInfoPtr() : *found;
}

template <class F>
std::vector<BuildingInfoPtr> BuildingProxy::Every(F fits) const
{
  std::vector<BuildingInfoPtr> found;
  std::copy_if(infos_.begin(), infos_.end(), std::back_inserter(found),
               [&](const auto& info) { return fits(*info); });
  return found;
}

BuildingInfoPtr BuildingProxy::GetBuildingInfoByGrid2(const Grid& cell) const
{
  return First([&](const BuildingInfo& info) { return info.ContainsGrid(cell); });
}

BuildingInfoPtr BuildingProxy::GetBuildingByBuildingDefId(int defId) const
{
  return First([&](const BuildingInfo& info) { return info.building->buildingDefId == defId; });
}

BuildingInfoPtr BuildingProxy::GetBuildingByBuildingDefId(int defId, const Grid& start) const
{
  return First([&](const BuildingInfo& info) {
    return info.building->buildingDefId == defId && info.startGrid == start;
  });
}

std::vector<BuildingInfoPtr> BuildingProxy::GetBuildingListByBuildingDefId(int defId) const
{
  return Every([&](const BuildingInfo& info) { return info.building->buildingDefId == defId; });
}

// The id can be of any item of the kind, since only its subtype is compared.
std::vector<BuildingInfoPtr> BuildingProxy::GetBuildingListWithFilterItemSubType(int itemDefId) const
{
  const int kind = ID::ItemSubType(itemDefId);
  return Every(
      [&](const BuildingInfo& info) { return ID::ItemSubType(info.building->buildingDefId) == kind; });
}

bool BuildingProxy::HasAll(int itemDefId) const
{
  return static_cast<int>(GetBuildingListWithFilterItemSubType(itemDefId).size()) >=
         ItemProxy::Same(mode)->GetRealTimeOwnLimit(itemDefId);
}

std::shared_ptr<Vo::Building> BuildingProxy::getBuildingByDecorId(int decorId) const
{
  const auto* building = decorId > 0 ? buildingList.Get(decorId) : nullptr;
  return building ? *building : nullptr;
}

BuildingInfoPtr BuildingProxy::GetBuildingInfoByDecorId(int decorId) const
{
  // New buildings wait with the number 0, so a search for 0 would find one of those.
  if (decorId <= 0) return {};
  return First([&](const BuildingInfo& info) { return info.building->decorId == decorId; });
}

std::shared_ptr<Vo::Ground> BuildingProxy::getGroundByGrid(const Grid& grid) const
{
  // Unlike GroundAt, this makes no record for a cell that has none.
  const auto* ground = groundList.Get(grid.ToServerGridId());
  return ground ? *ground : nullptr;
}
