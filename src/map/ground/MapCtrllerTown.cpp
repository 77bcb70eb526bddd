/*
 * Loads a town in steps that start one another. Init clears the old things and starts Init2, which
 * places the camera and loads the flower shop; putThings then loads the other buildings, and
 * playEntrance opens land, plays the animation and calls done. Between these steps the pending
 * loads share one pointer, whose deleter starts the next step when the last of them lets go. The
 * player may leave while a step waits, so the routines note the current TownStay when they start
 * and give up if it has ended.
 */
#include "config/ConfigManager.h"
#include "config/data/constants.h"
#include "config/data/ground.h"
#include "config/data/items.h"
#include "core/basics/DebugUtil.h"
#include "core/news/Session.h"
#include "core/news/SessionParts.h"
#include "core/time/Defer.h"
#include "core/time/TownStay.h"
#include "engine/sounds/SoundFX.h"
#include "engine/windows/UIManager.h"
#include "items/goods/ID.h"
#include "items/town/BlockProxy.h"
#include "items/town/BuildingProxy.h"
#include "items/town/UserDataManager.h"
#include "map/ground/Focus.h"
#include "map/ground/MapBackgroundBatcher.h"
#include "map/ground/MapBuildingManager.h"
#include "map/ground/MapCtrller.h"
#include "map/ground/PlayerView.h"
#include "map/things/FlowerShopPutItem.h"
#include "map/things/ThingKinds.h"
#include "map/things/UtilityItemManager.h"
#include "platform/base/Clock.h"
#include "platform/base/Format.h"
#include "platform/base/Log.h"
#include "platform/scene/Guard.h"
#include "render/EnvironmentAnimation.h"
#include "render/TPSpritesManager.h"
#include "render/ThingDepthManager.h"

// Puts the things of a town on the map and plays the entrance animation.

namespace {

// Every thing that is still being loaded holds this pointer. When the last one has released it, loaded or
// given up, the next step of the load runs.
std::shared_ptr<void> UntilNothingIsMissing(const Delegate<void()>& next)
{
  // The pointer is null but still has an owner count, and a shared_ptr calls its deleter for null
  // too. So don't test it as a bool: it reads as false even while loads are pending.
  return {nullptr, [next](void*) { Guard(next, next); }};
}

MapCtrller::Done One(std::shared_ptr<void> missing)
{
  // Being called releases the pointer, and so does destroying the callback without a call, so a
  // load that is dropped can't hold up the next step. The lambda must be mutable to reset its own
  // copy.
  return [missing = std::move(missing)](const Ref<Object>&) mutable { missing = nullptr; };
}

}  // namespace

void MapCtrller::Init(const Delegate<void()>& done, const Delegate<void()>& shown)
{
  // Kept in a member, as it is needed much later: playEntrance takes it out and calls it.
  whenShown_ = shown;
  if (!thingsOnMap.empty()) ClearAllThings();
  EnvironmentAnimation::Instance()->PlayAll(true);
  const auto quieten = [] {
    EnvironmentAnimation::Instance()->PauseAll();
    EnvironmentAnimation::Instance()->PlayAnimation(EnvironmentAnimation::Type::CloudStationary, false);
  };
  // The animations run for two frames and then pause, except for CloudStationary, which plays
  // during the load. playEntrance starts them again and stops that one.
  Defer::Frames(2, {TownStay::Now(), quieten});
  StartRoutine(Init2(done));
}

Routine MapCtrller::Init2(Delegate<void()> done)
{
  const Ref<TownStay> stay = TownStay::Now();
  while (!TPSpritesManager::IsLoaded) co_await Frame();
  Guard("the town's middle", [this] { locateAndClampBoundary(); });
  co_await EndOfFrame();
  if (!stay) co_return;
  generateTruck();
  Guard("the locked land", [] { MapBackgroundBatcher::Instance()->GeneratelockResource(); });
  co_await EndOfFrame();
  if (!stay) co_return;
  SessionParts::Run(SessionStep::MakeParty);
  MapBuildingCamera::Instance()->UpdateWorldPosition();
  // The time that playEntrance logs counts from here, so waiting for the sprites isn't included.
  // From 10.0 to 12.5 seconds it logs 2500 ms.
  lastDateTime = Clock::realTime;
  const auto shop = std::make_shared<FlowerShopPutItem>();
  shop->IsDelayCreate = false;
  // The flower shop comes first, as the things inside it need it.
  const Delegate<void()> next(this, [=, this] {
    // Init2 may be over when this runs, so stay and done are captured by value.
    if (stay) StartRoutine(putThings(done));
  });
  Guard("the flower shop", [&] { PutThing(shop, false, One(UntilNothingIsMissing(next)), false); });
}

void MapCtrller::locateAndClampBoundary()
{
  const auto* row = ConfigManager::Find<Vd_gameConfig>();
  if (!Focus::I) return;
  // Without a usable centre in the config the camera goes to cell (50, 50) and gets no bounds.
  if (!row || row->screenCenters.size() < 2) return Focus::I->SetPosition(Vec3(Grid(50, 50).Position()));
  Focus::I->SetPosition(Vec3(Grid(row->screenCenters[0], row->screenCenters[1]).Position()));
  const auto &low = row->screenLeftLowers, &high = row->screenRightUppers;
  if (!mtc || low.size() < 2 || high.size() < 2) return;
  const auto corner = [](const auto& pair) {
    return Vec2(static_cast<float>(pair[0]), static_cast<float>(pair[1]));
  };
  mtc->SetBounds(corner(low), corner(high));
  PlayerView::EnterTown(Session::Mode() == GameMode::Self);
}

void MapCtrller::generateTruck()
{
  SessionParts::Run(SessionStep::MakeTruck);
}

Routine MapCtrller::putThings(Delegate<void()> done)
{
  const Ref<TownStay> stay = TownStay::Now();
  // Must come before the list of buildings is read below, so that the plants are loaded along with
  // the rest.
  Guard("what grows wild", [this] { addFakeBuildings(); });
  const Delegate<void()> next(this, [=, this] {
    // The pointer is also released when loads are given up, so this can run after the player has
    // left.
    if (!stay) return;
    ThingDepthManager::Instance()->SortStaticThings();
    StartRoutine(playEntrance(done));
  });
  // This loop holds it too. Otherwise things that are loaded at once would end the load before the loop is
  // over.
  auto missing = UntilNothingIsMissing(next);
  // The loop works on its own vector, so a change to the proxy's list while things are put doesn't
  // disturb it.
  const std::vector<BuildingInfoPtr> buildings = BuildingProxy::Automatic()->All();
  for (const BuildingInfoPtr& building : buildings) {
    if (!building->buildingConfig) continue;
    Guard("building " + std::to_string(building->building->buildingDefId), [&] { parse(building, missing); });
  }
  IsInitPut = false;
  co_await EndOfFrame();
  missing = nullptr;
}

// One building can consist of several items, and each gets its own hold on the pointer. With three
// items the load waits for three callbacks besides the hold of the loop in putThings.
void MapCtrller::parse(const BuildingInfoPtr& building, const std::shared_ptr<void>& missing)
{
  for (const PutItemPtr& item : ThingKinds::ItemsOf(building))
    UtilityItemManager::Instance()->Put(item, true, One(missing), false);
}

// Adds the wild plants on land that isn't the player's. They are buildings that only the client knows.
void MapCtrller::addFakeBuildings()
{
  const int level = UserDataManager::Automatic()->UserLevel();
  for (const auto* row : ConfigManager::FindAll<Vd_ground_objectConfig>()) {
    const auto block = BlockProxy::Automatic()->GetBlockById(row->blockId);
    if (!block) continue;
    for (const int objectId : row->objectIdArrays) {
      const auto* resource = ConfigManager::Find(&Vd_ground_resourceConfig::objectId, objectId);
      const auto* definition =
          resource ? ConfigManager::Find(&Module_item_defConfig::itemDefId, resource->itemDefId) : nullptr;
      if (!definition) continue;
      const auto type = static_cast<ThingType>(ID::ItemMainType(definition->itemDefId));
      // Outdoor plants stay until the land is shown, since ShowOpenLand is what clears them away.
      // For the other types it is enough that the land is open.
      const bool isOpen = type == ThingType::OutdoorDecorations ? block->isShown() : block->bUnlock;
      // Closed land gets its things at any level. On open land a thing is still added while the
      // player is below its unlockLv: at level 8 one with unlockLv 10 is added and one with 8 is
      // not. Decorations are left out there in any case.
      if (isOpen && (type == ThingType::Decorations || level >= definition->unlockLv)) continue;
      const auto added = BuildingProxy::Automatic()->AddBuidingInfo(
          Grid(resource->anchorX, resource->anchorY), resource->itemDefId, true);
      if (added) added->Rotate(static_cast<PutItemOrient>(resource->direction));
    }
  }
}

Routine MapCtrller::playEntrance(Delegate<void()> done)
{
  const Ref<TownStay> stay = TownStay::Now();
  Guard("land that opens", [this] {
    // This comes before the signs, because land that it opens must not get one. Land that it opens
    // unseen doesn't pass through ShowOpenLand, so the signs are rebuilt here as well.
    InitBlockAutoUnlock();
    __AddUnlockTip();
  });
  // Close the loading window only now, so that the player never sees an empty map.
  Kel::UIManager::Instance()->CloseLoading(false);
  SoundFX::Instance()->PlayBackgroundSound(true);
  SoundFX::Instance()->PlayFx(Sound::UI_ChangeScene);
  const ClipPlayer::Clip* clip = EntranceAnim ? EntranceAnim->Find("Entrance") : nullptr;
  if (clip) EntranceAnim->Play("Entrance");
  // The exchange leaves the member empty, so the callback runs once for each Init that sets it.
  Guard("the buttons", std::exchange(whenShown_, {}));
  float environment = 0;
  Guard(typeid(EnvironmentAnimation), [&] {
    environment = EnvironmentAnimation::Instance()->PlayAll(false);
    EnvironmentAnimation::Instance()->StopAnimation(EnvironmentAnimation::Type::CloudStationary);
  });
  Log::Write(Log::Level::Debug, Format("the town is loaded ({0}, {1} ms)",
                                       {DebugUtil::GetLoadModeName(),
                                        static_cast<int>((Clock::realTime - lastDateTime) * 1000)}));
  // A visitor has the buttons already. So the town takes a visitor's taps as soon as it stands still.
  const bool isOwn = Session::Mode() == GameMode::Self;
  // The two times are added. With a clip of 2 seconds and an environment time of 3, the player's
  // own town waits 5 seconds and a visited one 2. Without a clip, or if PlayAll fails, that part
  // is 0.
  co_await Seconds((clip ? clip->length : 0) + (isOwn ? environment : 0));
  if (!stay) co_return;
  ThingDepthManager::Instance()->SortStaticThings();
  done();
  SessionParts::Run(SessionStep::MakeButterflies);
  // Set after done has run, so code that done calls still finds the old value.
  bInitedData = true;
  // Gives the touch camera the zoom that tkCam has at the end of the entrance.
  if (mtc && tkCam) mtc->SetZoom(tkCam->zoom());
}
