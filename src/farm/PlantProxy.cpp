#include "farm/PlantProxy.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "core/ServerTime.h"
#include "core/SessionParts.h"
#include "items/BuildingProxy.h"
#include "items/FeatureAnswers.h"
#include "items/ItemProxy.h"
#include "net/GameInitAck.h"

static const SessionParts::Holder joins(HolderPlace::Plant, [] { return PlantProxy::Automatic(); });
static const FeatureAnswers::Answer grows(FeatureAnswers::IsGrowing, [](int itemDefId) {
  const auto plants = PlantProxy::Automatic()->All();
  return std::any_of(plants.begin(), plants.end(), [&](const auto& plant) {
    return plant->itemInfo && plant->itemInfo->itemDefId == itemDefId;
  });
});

int PlantInfo::ProgressTime() const
{
  const int grown = ServerTime::Instance()->ServerSecond() + cropConfig->growth - plant->harvestTime;
  return std::clamp(grown, 0, cropConfig->growth);
}

void PlantProxy::Init(const GameInitAck& ack)
{
  for (const auto& [id, plant] : ack.plantList) {
    const auto* row = plant ? ConfigManager::Find<Vd_plant_cropConfig>(
                                  [seed = plant->seedId](const auto& other) { return other.seedId == seed; })
                            : nullptr;
    const auto bed = row ? BuildingProxy::Same(mode)->GetBuildingInfoByDecorId(plant->decorId) : nullptr;
    if (!bed) continue;
    plants[bed->startGrid] = std::make_shared<PlantInfo>(
        PlantInfo{row, plant, ItemProxy::Same(mode)->GetItemInfo(plant->seedId), bed->startGrid});
  }
}

std::shared_ptr<PlantInfo> PlantProxy::GetPlant(const Grid& bed) const
{
  const auto found = plants.find(bed);
  return found == plants.end() ? nullptr : found->second;
}

std::vector<std::shared_ptr<PlantInfo>> PlantProxy::All() const
{
  std::vector<std::shared_ptr<PlantInfo>> all;
  for (const auto& [cell, plant] : plants) all.push_back(plant);
  return all;
}
