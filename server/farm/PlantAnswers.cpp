// Answers the calls "plant.…", about beds and flowers.

#include <algorithm>

#include "config/data/buildings.h"
#include "config/data/ground.h"
#include "net/records/town.h"
#include "server/building/Construction.h"
#include "server/collection/Collections.h"
#include "server/core/Removed.h"
#include "server/net/Answers.h"

namespace {

// Eight-digit ids are cut by division: 21010001 / 1000000 is 21, a bed, while 21010001 / 10000 is
// 2101, the kind of bed that Plant compares with the crop.
constexpr int beds = 21;  // the first digits of their ids

// How many plants were made ripe for free.
struct FreeRipening {
  int count = 0;
  REFLECTED_RECORD
};
REFLECT_RECORD(FreeRipening, count)

// The plant on the cell in the first parameter.
Vo::Plant& PlantAt(const Call& call)
{
  // Plants are kept under the decorId of their bed, so the bed is looked up first and its plant
  // second.
  auto* plant = call.town.state.plantList.Get(call.Building(1).decorId);
  if (!plant) throw Refused{};
  return **plant;
}

Reply PutSoil(const Call& call)
{
  const auto& kind = call.Row(&Vd_buildingConfig::buildingDefId, 1);
  const std::string cell = call.Start(2);
  const auto& bed = Construction(call).Put(kind, cell, call.Number(4), call.Time(5));
  // The ground is read after Put, so the answer shows the cell as it is with the new bed.
  return {{"ground", call.town.state.groundList.at(cell)}, {"building", bed}};
}

Reply Plant(const Call& call)
{
  const Vo::Building& bed = call.Building(1);
  const auto& crop = call.Row(&Vd_plant_cropConfig::seedId, 2);
  // `plant` is a reference to the bed's place in the list, so the assignment below plants the
  // flower there.
  auto& plant = call.town.state.plantList[bed.decorId];
  if (plant || bed.buildingDefId / 10000 != crop.type) throw Refused{};
  Collections::Need(call, crop.seedId);
  call.town.Take(crop.seedId, 1);
  // The list keeps the moment of ripeness, not the time left: planted at 1000 with a growth of
  // 300, the flower is ripe at 1300.
  const int ripe = call.Time(3) + crop.growth;
  plant = std::make_shared<Vo::Plant>(Vo::Plant{bed.decorId, call.town.userId(), crop.seedId, ripe});
  call.town.Did(MissionConditionType::PlantFlower, crop.seedId);
  return {{"plant", plant}};
}

Reply Harvest(const Call& call)
{
  // This must be a copy. The plant is erased below, but its decorId, its seedId and the answer are
  // still needed.
  const Vo::Plant plant = PlantAt(call);
  const auto* crop = call.data().Find(&Vd_plant_cropConfig::seedId, plant.seedId);
  if (!crop || !call.HasPassed(plant.harvestTime, 2)) throw Refused{};
  // The flowers go in under the seed's own id, so a harvest can be sown again.
  call.town.Harvest({{std::to_string(crop->seedId), crop->cropCount}});
  call.town.Add(Town::experience, crop->exp);
  call.town.state.plantList.erase(plant.decorId);
  call.town.Did(MissionConditionType::CollectFlower, crop->seedId, crop->cropCount);
  return {{"plant", plant}};
}

Reply SpeedUp(const Call& call)
{
  Vo::Plant& plant = PlantAt(call);
  const auto* crop = call.data().Find(&Vd_plant_cropConfig::seedId, plant.seedId);
  const int now = call.Time(3);
  // A ripe plant is refused, so the time to pay for below is at least one second.
  if (!crop || plant.harvestTime <= now) throw Refused{};
  // The payment comes before the change, so the plant keeps its time if the payment throws.
  call.town.PayToSkip(crop->coolDownId, plant.harvestTime - now);
  plant.harvestTime = now;
  return {};
}

// A present of the beginner's guide. There is at most one for each bed.
Reply RipenForFree(const Call& call)
{
  Vo::Plant& plant = PlantAt(call);
  const int now = call.Time(2);
  // A plant that is already ripe doesn't use up a free ripening.
  if (plant.harvestTime <= now) return {};
  const auto isBed = [](const auto& entry) { return entry.second->buildingDefId / 1000000 == beds; };
  int& count = call.town.Private<FreeRipening>().count;
  // With four beds, the fifth free ripening is refused until the player has a fifth bed. Beds of
  // all kinds count.
  if (count >= std::ranges::count_if(call.town.state.buildingList, isBed)) throw Refused{};
  count++;
  plant.harvestTime = now;
  return {};
}

REGISTER Answers{{"plant.putSoil", PutSoil},
                 {"plant.plant", Plant},
                 {"plant.harvest", Harvest},
                 {"plant.payForSpeedUp", SpeedUp},
                 {"plant.freeSpeedUp", RipenForFree}};

// Harvest refuses a plant whose seed has no row in the crop table, and Plant refuses a bed that is
// taken. Such a plant would block its bed, so it is taken out here.
REGISTER OnArrival{[](World& world, Town& town) {
  auto& plants = town.state.plantList;
  for (const auto& [bed, plant] :
       Removed(world.data, plants, &Vo::Plant::seedId, &Vd_plant_cropConfig::seedId))
    plants.erase(bed);
}};

}  // namespace
