/*
 * Keeps the crops in a map whose key is the first cell of the bed. Init fills it from the login
 * data, AddPlant puts in a new crop, and PayForSpeedUp only moves the harvest time, from which
 * FlowerStatus and Status are worked out anew at each call. The registered answers let other code
 * ask about crops and seeds. A queue beside the map holds beds that were paid for, oldest first.
 */
#include "farm/PlantProxy.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "core/news/SessionParts.h"
#include "core/time/ServerTime.h"
#include "farm/TreeProxy.h"
#include "items/goods/ID.h"
#include "items/goods/ItemProxy.h"
#include "items/town/BuildingProxy.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/UserDataManager.h"
#include "net/AppData.h"
#include "net/GameInitAck.h"

namespace {

// Whether the player knows this flower and has a bed for it at home.
bool CanSow(const Vd_plant_cropConfig& seed)
{
  const auto item = ItemProxy::Instance()->GetItemInfo(seed.seedId);
  return item && item->itemDef && UserDataManager::Instance()->UserLevel() >= item->itemDef->unlockLv &&
         FeatureAnswers::IsCollected(seed.seedId) &&
         std::ranges::any_of(BuildingProxy::Instance()->All(), [&](const BuildingInfoPtr& info) {
           return ID::ItemSubType(info->building->buildingDefId) == seed.type;
         });
}

}  // namespace

REGISTER SessionParts::Holder(HolderPlace::Plant, [] { return PlantProxy::Automatic(); });
REGISTER FeatureAnswers::Answer(FeatureAnswers::OnMapTapped, [] { PlantProxy::Instance()->ClearQueue(); });
// A ripe crop counts too, as it stays in the list until HarvestPlant takes it out.
REGISTER FeatureAnswers::Answer(FeatureAnswers::IsGrowing, [](int itemDefId) {
  const auto plants = PlantProxy::Automatic()->All();
  return std::any_of(plants.begin(), plants.end(), [&](const auto& plant) {
    return plant->itemInfo && plant->itemInfo->itemDefId == itemDefId;
  });
});
// Whether the player may give away these items and still has something to grow. A crop on a bed is
// enough. Otherwise, with 5 seeds of a single kind, giving 4 is fine as 5 > 4, but giving 5
// answers false. If no seed that can be sown is given, the answer is true, even for a player who
// has none.
REGISTER FeatureAnswers::Answer(FeatureAnswers::KeepsSeeds, [](const std::map<int, int>& given) {
  if (!PlantProxy::Instance()->All().empty()) return true;
  bool givesSeeds = false, keepsSeeds = false;
  for (const auto* seed : ConfigManager::FindAll<Vd_plant_cropConfig>()) {
    if (!CanSow(*seed)) continue;
    const auto found = given.find(seed->seedId);
    const int count = found == given.end() ? 0 : found->second;
    givesSeeds |= count > 0;
    keepsSeeds |= ItemProxy::Instance()->GetItemCount(seed->seedId) > count;
  }
  return keepsSeeds || !givesSeeds;
});

PlantInfo::PlantInfo(const Vd_plant_cropConfig* row, std::shared_ptr<Vo::Plant> plant, ItemInfoPtr itemInfo,
                     Grid startGrid)
    : BuildableObject(std::move(itemInfo), startGrid), cropConfig(row), plant(std::move(plant))
{
}

PlantInfo::PlantInfo(const Vd_plant_cropConfig* row, Grid startGrid, ItemInfoPtr itemInfo)
    : PlantInfo(row, std::make_shared<Vo::Plant>(), std::move(itemInfo), startGrid)
{
  plant->seedId = row->seedId;
  // Growth has the same unit as the server's time: sown at 1000 with a growth of 600, the crop is
  // ripe at 1600.
  plant->harvestTime = ServerTime::Now() + row->growth;
}

// The time decides first, so a crop that was paid for is ripe whatever its progress. Before that,
// a progress of 0.2 is Seed, 0.5 is Seedling, and from 0.99 on it is Maturity, though time is
// left. Code that harvests must therefore check RemainingProgressTime too, as PlantUI does.
PlantInfo::Stage PlantInfo::FlowerStatus() const
{
  if (ServerTime::Now() >= plant->harvestTime) return Stage::Maturity;
  const float progress = Progress();
  return progress < 0.3f ? Stage::Seed : progress < 0.99f ? Stage::Seedling : Stage::Maturity;
}

PlantInfo::ObjectStatus PlantInfo::Status() const
{
  return FlowerStatus() == Stage::Maturity ? ObjectStatus::Completed : ObjectStatus::Running;
}

const Vd_plant_cropConfig* PlantProxy::RowOf(int seedId)
{
  return seedId > 0 ? ConfigManager::Find(&Vd_plant_cropConfig::seedId, seedId) : nullptr;
}

void PlantProxy::NewOrClear()
{
  dicPlantList.clear();
  autoSpeedUpQueue.clear();
}

void PlantProxy::Init(const GameInitAck& ack)
{
  for (const auto& [id, plant] : ack.plantList) {
    const auto* row = plant ? RowOf(plant->seedId) : nullptr;
    const auto bed = row ? BuildingProxy::Same(mode)->GetBuildingInfoByDecorId(plant->decorId) : nullptr;
    // Leaves out a plant that has no record, no row for its seed, or no bed in the town.
    if (!bed) continue;
    dicPlantList[bed->startGrid.ToServerGridId()] = std::make_shared<PlantInfo>(
        row, plant, ItemProxy::Same(mode)->GetItemInfo(plant->seedId), bed->startGrid);
  }
}

PlantInfoPtr PlantProxy::GetPlant(const Grid& bed) const
{
  const auto found = dicPlantList.find(bed.ToServerGridId());
  return found == dicPlantList.end() ? nullptr : found->second;
}

BuildablePtr PlantProxy::GetBuildableObject(const Grid& cell) const
{
  if (const auto plant = GetPlant(cell)) return plant;
  return TreeProxy::Automatic()->GetTree(cell);
}

std::vector<PlantInfoPtr> PlantProxy::All() const
{
  return FindAll([](const PlantInfo&) { return true; });
}

std::vector<PlantInfoPtr> PlantProxy::FindAll(const std::function<bool(const PlantInfo&)>& predicate) const
{
  std::vector<PlantInfoPtr> found;
  // The keys are text, so "10x7" comes before "2x7".
  for (const auto& [cell, plant] : dicPlantList) {
    if (predicate(*plant)) found.push_back(plant);
  }
  return found;
}

PlantInfoPtr PlantProxy::AddPlant(const Grid& bed, int seedId)
{
  const auto* row = RowOf(seedId);
  if (!row) return {};
  const auto added = std::make_shared<PlantInfo>(row, bed, ItemProxy::Same(mode)->GetItemInfo(seedId));
  added->plant->userId = AppData::USER_ID;
  const auto building = BuildingProxy::Same(mode)->GetBuildingInfoByGrid2(bed);
  if (building) added->plant->decorId = building->building->decorId;
  // Replaces any crop that was on this bed. The key is made from the given cell, so this must be
  // the first one of the bed.
  return dicPlantList[bed.ToServerGridId()] = added;
}

void PlantProxy::PayForSpeedUp(const Grid& bed)
{
  if (const auto plant = GetPlant(bed)) plant->plant->harvestTime = ServerTime::Now();
}

std::optional<Grid> PlantProxy::DeQueue()
{
  if (autoSpeedUpQueue.empty()) return {};
  const Grid first = autoSpeedUpQueue.front();
  autoSpeedUpQueue.pop_front();
  return first;
}
