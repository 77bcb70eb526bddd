// Taking flowers from their beds. The player has them at once; the server hears of it.

#include <algorithm>

#include "core/ServerTime.h"
#include "engine/SoundFX.h"
#include "farm/FlowerCtrller.h"
#include "farm/LandCtrller.h"
#include "farm/PlantRequests.h"
#include "items/EntityManager.h"
#include "items/UIAnimationHelper.h"
#include "items/UserDataManager.h"
#include "map/MapCtrller.h"
#include "missions/MissionConditionManager.h"
#include "net/AppData.h"
#include "render/ButterFlyProxy.h"

void MapCtrller::GatherFlower(const PlantInfoPtr& flower)
{
  if (!flower) return;
  const EntityData crop(EntityBehaviourType::Gain, flower->cropConfig->seedId, flower->cropConfig->cropCount);
  // The harvest runs as the callback of the entity change. The lambda holds its own copy of the
  // pointer, since the reference needn't outlive this call. WithoutAnim fits because gatherFlower
  // starts the item animation itself.
  EntityManager::Instance()->Do(crop, EntityParam([this, flower] { gatherFlower(flower); }).WithoutAnim());
}

void MapCtrller::gatherFlower(const PlantInfoPtr& flower)
{
  const Grid bed = flower->startGrid;
  const Vd_plant_cropConfig& row = *flower->cropConfig;
  auto* const player = UserDataManager::Automatic();
  // Read before and after AddUserExp, so that the animation at the end runs over just this gain.
  const int before = player->UserExp();
  // Only the mission waits for the callback of the request; the harvest and the experience below
  // stand outside it.
  std::make_shared<PlantHarvestReq>(AppData::USER_ID, bed, ServerTime::Instance()->ServerSecond())
      ->Do([](const Value&) {
        MissionConditionManager::Instance()->BroadcastCondition(MissionConditionType::CollectFlower, 2);
      });
  PlantProxy::Automatic()->HarvestPlant(bed);
  player->AddUserExp(row.exp, false, false, true);
  const int after = player->UserExp();

  const auto record = std::find_if(thingsOnMap.begin(), thingsOnMap.end(), [&](const ThingOnMapPtr& thing) {
    return thing->Type == ThingType::Flower && thing->Start == bed;
  });
  // Fetched before the erase, which makes the iterator invalid. It stays empty when the bed has no
  // record or the record no object; the harvest then still counts, but without sound or animation.
  const auto grown = record == thingsOnMap.end() || !(*record)->Trans
                         ? Ref<FlowerCtrller>()
                         : (*record)->Trans->Get<FlowerCtrller>();
  if (record != thingsOnMap.end()) thingsOnMap.erase(record);
  if (grown) {
    const Vec3 place = grown->GetCenterScreenPosByGrid();
    SoundFX::Instance()->PlayFx(Sound::Sound_Plant_Cut);
    if (const auto land = LandCtrller::At(bed)) land->Rustle("petal");
    // Copied values, so that the callback needs neither the flower nor its record.
    grown->Gather([seed = row.seedId, count = row.cropCount, before, after, place] {
      UIAnimationHelper::Instance()->PlayAddItemAni(seed, count, place);
      UserDataManager::Automatic()->ChangeExpAnimation(before, after, place);
    });
  }
  ButterFlyProxy::Automatic()->RefreshButterFly();
}
