// Harvesting flowers. The player gets them at once, and the server is told afterwards.

#include "config/data/ground.h"
#include "core/time/ServerTime.h"
#include "engine/sounds/SoundFX.h"
#include "farm/LandCtrller.h"
#include "farm/PlantProxy.h"
#include "farm/PlantRequests.h"
#include "items/goods/EntityManager.h"
#include "items/town/MissionReports.h"
#include "items/town/UserDataManager.h"
#include "map/ground/MapCtrller.h"
#include "map/things/ButterFlyProxy.h"
#include "net/AppData.h"
#include "platform/input/Collider.h"
#include "ui/tips/UIAnimationHelper.h"

// Hands the gain to EntityManager with gatherFlower as its callback. The callback holds both
// records by shared pointer, so they live until it runs. WithoutAnim leaves the flying icons to
// gatherFlower.
void MapCtrller::GatherFlower(const Ref<ScissorUIItem>&, const PlantInfoPtr& flower,
                              const BuildingInfoPtr& field)
{
  if (!flower) return;
  const EntityData crop(EntityBehaviourType::Gain, flower->cropConfig->seedId, flower->cropConfig->cropCount);
  const auto cut = [this, flower, field] { gatherFlower(flower, field); };
  EntityManager::Instance()->Do(crop, EntityParam(cut).WithoutAnim());
}

void MapCtrller::gatherFlower(const PlantInfoPtr& flower, const BuildingInfoPtr& field)
{
  const Grid bed = flower->startGrid;
  const Vd_plant_cropConfig& row = *flower->cropConfig;
  auto* const player = UserDataManager::Automatic();
  // The experience is read before and after the gain, because its animation starts only when the
  // flower has left the bed, and by then the real value has long changed.
  const int before = player->UserExp();
  std::make_shared<PlantHarvestReq>(AppData::USER_ID, bed, ServerTime::Now())->Do([] {
    MissionReports::Send(MissionConditionType::CollectFlower, 2);
  });
  PlantProxy::Automatic()->HarvestPlant(bed);
  player->AddUserExp(row.exp, false, false, true);
  const int after = player->UserExp();

  const ThingOnMapPtr grown = GetThingOnMap(
      [&](const ThingOnMap& thing) { return thing.Type == ThingType::Flower && thing.Start == bed; });
  // The record leaves the map's list at once, so searches no longer find this crop, while `grown`
  // keeps it alive for the animation.
  if (grown) std::erase(thingsOnMap, grown);
  if (grown && grown->Trans) {
    const Vec3 place = Grid::GetCenterScreenPosition(bed, bed + Grid(1, 1));
    SoundFX::Instance()->PlayFx(Sound::Sound_Plant_Cut);
    if (const auto land = LandCtrller::At(bed)) land->Rustle("petal");
    // The picture stays for half a second after the harvest. Without its colliders it takes no
    // more taps.
    for (const auto& collider : grown->Trans->GetInChildren<Collider>()) collider->SetEnabled(false);
    // Copies its values, since Gathering calls it when the locals of this method are gone.
    const auto fly = [seed = row.seedId, count = row.cropCount, before, after, place] {
      UIAnimationHelper::Instance()->PlayAddItemAni(seed, count, place);
      UserDataManager::Automatic()->ChangeExpAnimation(before, after, place);
    };
    UIAnimationHelper::Instance()->Gathering(grown, field, fly, true);
  }
  ButterFlyProxy::Automatic()->RefreshButterFly();
}
