/*
 * Loads a town step by step and keeps in thingsOnMap the record of what stands on which cells.
 * Init clears the old town and puts the flower shop first, then the buildings, trees and plants;
 * the entrance plays when the last of them has answered. A thing goes from PutThing through the
 * loading of its asset to an object, which Settle ties to its record. Assets come later than they
 * are asked for, so the steps remember the number in load and give up when it has changed
 * meanwhile.
 */
#include "map/MapCtrller.h"

#include <algorithm>

#include "boot/AppConst.h"
#include "boot/UIManager.h"
#include "building/BuildingProxy.h"
#include "building/ConstructionManager.h"
#include "common/CommonItemID.h"
#include "common/DebugUtil.h"
#include "common/ID.h"
#include "common/Utility.h"
#include "config/ConfigManager.h"
#include "engine/GlobalBubble.h"
#include "engine/KStaticAssetLoader.h"
#include "farm/FlowerCtrller.h"
#include "farm/TreeCtrller.h"
#include "map/BlockProxy.h"
#include "map/Focus.h"
#include "map/MapBuildingManager.h"
#include "map/MapLayersProxy.h"
#include "map/MapStatus.h"
#include "map/ThingCtrller.h"
#include "map/UtilityItemManager.h"
#include "net/Defer.h"
#include "net/UserDataManager.h"
#include "platform/base/Clock.h"
#include "platform/base/Format.h"
#include "platform/base/Log.h"
#include "platform/scene/Guard.h"
#include "platform/scene/Scene.h"
#include "platform/sprites/MapSprite.h"
#include "render/EnvironmentAnimation.h"
#include "render/MapBackgroundBatcher.h"
#include "render/TPSpritesManager.h"
#include "render/ThingDepthManager.h"
#include "shop/FlowerShopPutItem.h"
#include "ui/EFX.h"
#include "ui/SoundFX.h"

// Loading the town and the record of what stands in it. The rules of placement and what fingers do have files
// of their own.

REFLECT(MapCtrller, Component, tkCam, EntranceAnim, highLightPad, selectedPad, TweenDuration)

Ref<MapCtrller> MapCtrller::I;

namespace {

constexpr int littleShop = 28910001;  // its own feature places it

using Loader = std::shared_ptr<KelEngine::KStaticAssetLoader>;
std::vector<Loader> held;  // while the town stands, so that things of one kind are loaded once

// Answers at once where there is no such thing.
void LoadThing(const std::string& path, const std::function<void(const TemplatePtr&)>& done)
{
  // A failed load and an asset that is no Template both reach done as null, so callers have one
  // case to check.
  const Loader loader = Utility::KStaticAssetLoaderWrapper(path, [done](bool isOk, const AssetPtr& asset) {
    done(isOk ? std::dynamic_pointer_cast<Template>(asset) : nullptr);
  });
  if (loader) held.push_back(loader);
}

void ReleaseThings()
{
  // The list is emptied before the first Release, so a loader that is added meanwhile lands in the
  // new list and doesn't disturb this loop.
  for (const Loader& loader : std::exchange(held, {})) loader->Release();
}

std::string ThingPath(const std::string& name)
{
  // "MapEdge" gives "Thing/MapEdge.prefab" and then the common extension.
  return "Thing/" + name + ".prefab" + Kel::AppConst::ExtName;
}

}  // namespace

void MapCtrller::Awake()
{
  I = this;
  IsInitPut = true;
  mapRoot = Scene::Find("MapRoot");
  MapLayersProxy::Instance()->mapRoot = mapRoot;
  mtc = TouchCamera::main();
  if (!mtc) return;
  // A camera that was set in the scene wins over the one on the touch camera's object.
  if (!tkCam) tkCam = mtc->object()->Get<Camera>();
  mtc->mayMove = [] { return MapStatus::Instance()->EnableTkCamera(); };
  mtc->onFingerDown += {this, &MapCtrller::OnMapDown};
  mtc->onFingerUp += {this, &MapCtrller::OnMapUp};
}

void MapCtrller::OnDestroy()
{
  IsInitPut = false;
  ReleaseThings();
}

// The ground, once

void MapCtrller::GenerateMap(const Delegate<void()>& progressCallback)
{
  StartRoutine(generateMap(progressCallback));
}

Routine MapCtrller::generateMap(Delegate<void()> progressCallback)
{
  while (!TPSpritesManager::IsLoaded) co_await Frame();
  IsInitPut = true;
  MapBackgroundBatcher::Instance()->GenerateBackground(true, progressCallback);
  loadMapRelated("layer_ground_grass_low", mapRoot, progressCallback);
  loadMapRelated("MapEdge", mapRoot, progressCallback);
}

void MapCtrller::loadMapRelated(const std::string& key, const Ref<Object>& parent,
                                const Delegate<void()>& progressCallback)
{
  // The progress is reported for a missing asset too, so whoever counts the parts isn't left
  // waiting.
  LoadThing(ThingPath(key), [parent, progressCallback](const TemplatePtr& asset) {
    if (asset) asset->root->Clone(parent)->SetLayer(parent->layer());
    progressCallback();
  });
}

// A town

void MapCtrller::Init(const Delegate<void()>& done)
{
  // Clearing also raises load, so what is still being loaded for the old town comes to nothing.
  if (!thingsOnMap.empty()) ClearAllThings();
  EnvironmentAnimation::Instance()->PlayAll(true);
  // This runs beside Init2 and doesn't wait for it. The stationary clouds that begin here go on
  // until playEntrance stops them.
  Defer::Frames(2, [] {
    Kel::UIManager::Instance()->CloseLoading(false);
    EnvironmentAnimation::Instance()->PauseAll();
    EnvironmentAnimation::Instance()->PlayAnimation(EnvironmentAnimation::Type::CloudStationary, false);
    SoundFX::Instance()->PlayBackgroundSound(true);
    SoundFX::Instance()->PlayFx(Sound::UI_ChangeScene);
  });
  StartRoutine(Init2(done));
}

Routine MapCtrller::Init2(Delegate<void()> done)
{
  // This run's own number. If load was 4, this run is 5; a second Init over a town with things
  // clears it (6) and takes 7, so the run with 5 finds a difference after its wait and ends.
  const int town = ++load;
  while (!TPSpritesManager::IsLoaded) co_await Frame();
  locateAndClampBoundary();
  co_await EndOfFrame();
  MapBackgroundBatcher::Instance()->GeneratelockResource();
  co_await EndOfFrame();
  if (town != load) co_return;
  MapBuildingCamera::Instance()->UpdateWorldPosition();
  // The start of the time that playEntrance writes to the log.
  lastDateTime = Clock::realTime;
  const auto shop = std::make_shared<FlowerShopPutItem>();
  shop->IsDelayCreate = false;
  // Before all else: whatever stands in the shop asks it.
  PutThing(
      shop, false,
      [this, done, town](const Ref<Object>&) {
        // The object isn't looked at: the load goes on even when the shop has none, and stops only
        // when the town was left.
        if (town == load) StartRoutine(putThings(done));
      },
      false);
}

// Moves the focus to the middle that the config names, or to cell (50, 50) when the row is missing
// or has fewer than two numbers. The bounds of the camera are set only when the middle and both
// corners are there.
void MapCtrller::locateAndClampBoundary()
{
  const auto* row = ConfigManager::Find<Vd_gameConfig>();
  if (!Focus::I) return;
  if (!row || row->screenCenters.size() < 2) return Focus::I->SetPosition(Vec3(Grid(50, 50).Position()));
  Focus::I->SetPosition(Vec3(Grid(row->screenCenters[0], row->screenCenters[1]).Position()));
  const auto &low = row->screenLeftLowers, &high = row->screenRightUppers;
  if (!mtc || low.size() < 2 || high.size() < 2) return;
  const auto corner = [](const auto& pair) {
    return Vec2(static_cast<float>(pair[0]), static_cast<float>(pair[1]));
  };
  mtc->SetBounds(corner(low), corner(high));
}

Routine MapCtrller::putThings(Delegate<void()> done)
{
  // Read, not raised: this is still the load that Init2 began.
  const int town = load;
  // Must come before All() below, because the wild growth is added to the same proxy and is then
  // put like any building.
  addFakeBuildings();
  // The entrance begins when all that was asked for is there. The loop below counts as one of them, so that
  // things which come at once don't end the load before its end.
  const auto missing = std::make_shared<int>(0);
  // Each call adds one to missing and returns the Done that takes it off again. With two buildings
  // that come at once the count goes 1 for the loop, then 2, 1, 2, 1, and the loop's own answer
  // makes it 0 and starts the entrance. Each Done has to be called exactly once, also on failure:
  // a lost call holds the entrance back for good, a double one starts it too early.
  const Expect expect = [this, missing, done, town] {
    ++*missing;
    return Done([this, missing, done, town](const Ref<Object>&) {
      if (--*missing > 0 || town != load) return;
      ThingDepthManager::Instance()->SortStaticThings();
      StartRoutine(playEntrance(done));
    });
  };
  const Done loop = expect();
  const std::vector<BuildingInfoPtr> buildings = BuildingProxy::Automatic()->All();
  for (const BuildingInfoPtr& building : buildings) {
    const int id = building->building->buildingDefId;
    // Doors, walls and floors are the flower shop's own.
    const bool isOfShop = ID::ItemSubType(id) == CommonItemID::Door_Subtype ||
                          ID::ItemMainType(id) == static_cast<int>(ThingType::FlowerShopWallAndfloor);
    if (!building->buildingConfig || isOfShop) continue;
    Guard(object().get(), [&] { parse(building, expect); });
  }
  InitBlockAutoUnlock();
  __AddUnlockTip();
  IsInitPut = false;
  co_await EndOfFrame();
  loop({});
}

void MapCtrller::parse(const BuildingInfoPtr& building, const Expect& expect)
{
  if (building->building->buildingDefId == littleShop) return;
  // Where a tree is known on the start cell it is put instead of the building, and no plant is
  // looked for.
  if (const auto tree = TreeProxy::Automatic()->GetTree(building->startGrid)) {
    const auto item = std::make_shared<TreePutItem>();
    item->itemInfo = tree->itemInfo;
    item->treeInfo = tree;
    // Things aren't sorted one by one during the load; SortStaticThings does it for all when the
    // last has answered.
    return PutThing(item, false, expect(), false);
  }
  const auto item = std::make_shared<ConstructionItem2>();
  item->buidlingInfo = building;
  item->itemInfo = building->itemInfo;
  UtilityItemManager::Instance()->Put(item, true, expect(), false);
  // A plant stands on top of its building, from the same start cell, and is counted by an expect()
  // of its own, so the entrance waits for both.
  if (const auto plant = PlantProxy::Automatic()->GetPlant(building->startGrid)) {
    const auto crop = std::make_shared<FlowerPutItem>();
    crop->itemInfo = plant->itemInfo;
    crop->plantInfo = plant;
    PutThing(crop, false, expect(), false);
  }
}

// What grows wild on land that isn't the player's stands there like a building, only here.
void MapCtrller::addFakeBuildings()
{
  const auto user = UserDataManager::Automatic()->user;
  const int level = user ? user->level : 0;
  for (const auto* row : ConfigManager::FindAll<Vd_ground_objectConfig>()) {
    const auto block = BlockProxy::Automatic()->GetBlockById(row->blockId);
    if (!block) continue;
    for (const int objectId : row->objectIdArrays) {
      const auto* resource = ConfigManager::Find<Vd_ground_resourceConfig>(
          [&](const auto& other) { return other.objectId == objectId; });
      const auto* definition = resource ? ConfigManager::Find<Module_item_defConfig>([&](const auto& other) {
        return other.itemDefId == resource->itemDefId;
      })
                                        : nullptr;
      if (!definition) continue;
      const bool isDecoration =
          ID::ItemMainType(definition->itemDefId) == static_cast<int>(ThingType::Decorations);
      // Locked land keeps all its growth. On unlocked land decorations are left out, and the rest
      // is left out from unlockLv on: with 12 it still stands at level 11 but not at 12. Without a
      // user the level counts as 0.
      if (block->bUnlock && (isDecoration || level >= definition->unlockLv)) continue;
      const auto added = BuildingProxy::Automatic()->AddBuidingInfo(
          Grid(resource->anchorX, resource->anchorY), resource->itemDefId);
      if (added) added->Rotate(static_cast<PutItemOrient>(resource->direction));
    }
  }
}

Routine MapCtrller::playEntrance(Delegate<void()> done)
{
  const int town = load;
  Kel::UIManager::Instance()->CloseMum();
  const ClipPlayer::Clip* clip = EntranceAnim ? EntranceAnim->Find("Entrance") : nullptr;
  if (clip) EntranceAnim->Play("Entrance");
  const float environment = EnvironmentAnimation::Instance()->PlayAll(false);
  EnvironmentAnimation::Instance()->StopAnimation(EnvironmentAnimation::Type::CloudStationary);
  Log::Write(Log::Level::Debug, Format("the town is loaded ({0}, {1} ms)",
                                       {DebugUtil::GetLoadModeName(),
                                        static_cast<int>((Clock::realTime - lastDateTime) * 1000)}));
  // The wait is the sum of both lengths: a clip of 2 seconds and 1.5 for the environment make 3.5.
  // Without a clip only the environment counts.
  co_await Seconds((clip ? clip->length : 0) + environment);
  // If the town was left during the entrance, done isn't called for it.
  if (town != load) co_return;
  ThingDepthManager::Instance()->SortStaticThings();
  done();
  // Set after the call of done, so what runs directly inside done still finds it false.
  bInitedData = true;
  // The touch camera takes over the zoom that the camera has after the entrance.
  if (mtc && tkCam) mtc->SetZoom(tkCam->zoom());
}

// One thing

void MapCtrller::PutThing(const PutItemPtr& item, bool checkAvailable, const Done& done, bool sortDepth)
{
  if (!item) return done({});
  if (checkAvailable && !IsAvailable(item->startGrid(), item->endGrid(), *item, {})) {
    if (mtc) mtc->SetZoom(mtc->zoom());
    return done({});
  }
  // putThing takes the cells now and makes the object as soon as its asset is there. The other way
  // takes the cells once the asset has come, and leaves it to MapBuildingManager whether the
  // object is made now or later.
  if (DebugUtil::IsLoadAll) return putThing(item, done, sortDepth);
  LoadThingAsset(item, [item, done, sortDepth, this](const TemplatePtr& asset) {
    if (!asset) return done({});
    RecordOf(*item);  // what waits for the camera has its cells too
    done(MapBuildingManager::singleton()->AddBuildTask(asset, item, sortDepth));
  });
}

// Its own asset, or the common one of its kind. None when the town was left meanwhile.
void MapCtrller::LoadThingAsset(const PutItemPtr& item, const AssetDone& done)
{
  const int town = load;
  // For a town that was left the asset becomes null, but done is still called, because its callers
  // may be counting the answers.
  const AssetDone ifStillThere = [this, done, town](const TemplatePtr& asset) {
    done(town == load ? asset : nullptr);
  };
  LoadThing(ThingPath(item->resName()), [this, item, ifStillThere, town](const TemplatePtr& asset) {
    // True when the thing has no asset of its own. Settle then names the object, since the common
    // asset can't carry this thing's name.
    item->SetName = !asset;
    // The common asset isn't even asked for when the town was left.
    if (asset || town != load) return ifStillThere(asset);
    LoadThing(item->GetAssetPath(), ifStillThere);
  });
}

Ref<Object> MapCtrller::LoadCallback(const TemplatePtr& res, const PutItemPtr& item, bool sortDepth)
{
  if (!res) return {};
  const Ref<Object> thing = MakeThing(res, item, sortDepth);
  // Only this way tells ConstructionManager of the new object; putThing doesn't. Trouble in that
  // callback doesn't keep the object from being returned.
  Guard(thing.get(), [&] { ConstructionManager::Instance()->BuildInstanceCallback(item, thing); });
  return thing;
}

void MapCtrller::putThing(const PutItemPtr& item, const Done& done, bool sortDepth)
{
  RecordOf(*item);  // the cells are taken before the picture is there
  LoadThingAsset(item, [this, item, done, sortDepth](const TemplatePtr& asset) {
    done(asset ? MakeThing(asset, item, sortDepth) : Ref<Object>());
  });
}

Ref<Object> MapCtrller::MakeThing(const TemplatePtr& asset, const PutItemPtr& item, bool sortDepth)
{
  const Ref<Object> thing = asset->root->Clone(MapLayersProxy::Instance()->GetLayerRoot(item->layer()));
  InitThing(thing, item, sortDepth);
  return thing;
}

void MapCtrller::InitThing(const Ref<Object>& thing, const PutItemPtr& item, bool sortDepth)
{
  thing->localPosition = Vec3(item->startGrid().Position());
  // Whatever happens to one thing, it has its place and the load goes on.
  Guard(thing.get(), [&] {
    const auto controller = thing->Get<ThingCtrller>();
    // A thing without a controller still gets its place and its record, but takes no part in the
    // sorting by depth.
    if (!controller) return;
    controller->SetItem(item);
    AddToDepth(*controller, sortDepth);
  });
  // Outside the guard, so that a thing whose controller failed is recorded too and goes away with
  // the town.
  Settle(thing, *item);
}

// Finds the record of this object, or one with the same type, cells and layer, and adds a new one
// only when there is neither. So it can be called again for the same item: putThing does it before
// the asset is loaded, Settle afterwards, and both get the same record.
ThingOnMapPtr MapCtrller::RecordOf(const PutItem& item, const Ref<Object>& thing)
{
  const auto made = std::make_shared<ThingOnMap>(item);
  const ThingOnMapPtr known = GetThingOnMap([&](const ThingOnMap& other) {
    return (thing && other.Trans == thing) || other.Equal(made->Type, made->Start, made->End, made->Layer);
  });
  if (known) return known;
  thingsOnMap.push_back(made);
  // The cache was found in the list as it was, so it is dropped whenever a record is added or
  // removed here.
  ShopThingInfoCache = nullptr;
  return made;
}

// The record takes the thing. Where it has one already, only the next step of that building replaces it.
void MapCtrller::Settle(const Ref<Object>& thing, const PutItem& item)
{
  const ThingOnMapPtr record = RecordOf(item, thing);
  // The usual case: the cells were recorded first and the object comes now.
  if (!record->Trans) {
    record->Trans = thing;
  } else if (record->Trans != thing) {
    // Say the record holds building A and the upgrade row of A names B. When B arrives, the object
    // of A is destroyed and the record becomes that of B. Any other object goes to strays, where
    // it stays until the town is cleared, and it is reported only when A has no upgrade row.
    const auto* step = ConfigManager::Find<Vd_building_upgradeConfig>(
        [&](const auto& row) { return row.buildingDefId == record->DefID; });
    if (step && step->upgradeBuildingId == item.itemDefId()) {
      record->Trans->Destroy();
      record->Trans = thing;
      record->UpdateItem(item);
    } else {
      strays.push_back(thing);
      if (!step) ReportDuplicate(item);
    }
  }
  if (!item.SetName) return;
  thing->name = item.resName() + "~" + item.GetAssetPath();
  if (const auto skeleton = thing->Find("skelecton_animation")) skeleton->name = "a" + item.resName();
}

void MapCtrller::ReportDuplicate(const PutItem& item)
{
  if (!GlobalBubble::I) return;
  GlobalBubble::I->ShowMessage(
      Format("duplicate error info : defId = {0}, type = {1}, start = {2}, end = {3}, layer = {4}, "
             "orient = {5}, resName = {6}",
             {item.itemDefId(), EnumName(item.type()), item.startGrid().ToString(), item.endGrid().ToString(),
              EnumName(item.layer()), EnumName(item.orient()), item.resName()}));
}

// sortDepth matters only for things that stand still; moving ones are handed over without it.
void MapCtrller::AddToDepth(ThingCtrller& thing, bool sortDepth)
{
  if (!thing.UseNewDepth()) return;
  if (thing.IsMovingDepthThing()) {
    ThingDepthManager::Instance()->AddMovingThing(&thing);
  } else {
    ThingDepthManager::Instance()->AddStaticThing(&thing, sortDepth);
  }
}

void MapCtrller::ClearAllThings()
{
  // Raised before anything is destroyed, so that loads and routines under way see that their town
  // has gone.
  load++;
  // Records whose asset hasn't come yet add an empty entry, which the loop below skips.
  for (const ThingOnMapPtr& thing : thingsOnMap) strays.push_back(thing->Trans);
  for (const Ref<Object>& thing : std::exchange(strays, {})) {
    if (thing) thing->Destroy();
  }
  thingsOnMap.clear();
  ShopThingInfoCache = nullptr;
  predict = nullptr;
  MapStatus::Instance()->LeaveDrag();
  MapStatus::Instance()->LeaveDecorate();
  bInitedData = false;
  IsInitPut = true;
  // Otherwise things that still wait for the camera would turn up in the next town.
  MapBuildingManager::singleton()->ClearCache();
  ConstructionManager::Instance()->Clear();
  ThingDepthManager::Instance()->ResetThings();
  // Last, when the objects made from these assets have been told to go.
  ReleaseThings();
}

void MapCtrller::DestroyAndRemoveThing(ThingType tt, const Grid& start, PutItemLayer layer)
{
  const ThingOnMapPtr thing = GetThingOnMap([&](const ThingOnMap& other) {
    return other.Type == tt && other.Start == start && other.Layer == layer;
  });
  // Type, first cell and layer must all match; otherwise the building's info stays as well.
  if (!thing) return;
  if (tt == ThingType::Trees && thing->Trans) {
    // The effect hangs on an object of its own at the tree's place, because the tree itself is
    // destroyed right below.
    const Ref<Object> place = Object::New("move tree", Scene::Find("Game/Effect"));
    place->SetPosition(thing->Trans->position());
    EFX::Attach(place, FX::FX_guanmukanfaA01, {0, 0.2f, 0});
    place->Destroy(2);
  }
  if (thing->Trans) thing->Trans->Destroy();
  // The local pointer keeps the record alive until the method ends.
  std::erase(thingsOnMap, thing);
  ShopThingInfoCache = nullptr;
  BuildingProxy* const buildings = BuildingProxy::Automatic();
  // putThings fills the map from this proxy, so its entry has to go together with the record.
  buildings->DelBuildingInfo(buildings->GetBuidlingByGrid(start, static_cast<int>(layer)));
}

// What stands where

ThingOnMapPtr MapCtrller::GetThingOnMap(const std::function<bool(const ThingOnMap&)>& predicate) const
{
  const auto found = std::find_if(thingsOnMap.begin(), thingsOnMap.end(),
                                  [&](const ThingOnMapPtr& thing) { return predicate(*thing); });
  return found == thingsOnMap.end() ? nullptr : *found;
}

MapCtrller::Things MapCtrller::GetThingsOnMap(const std::function<bool(const ThingOnMap&)>& predicate) const
{
  Things found;
  std::copy_if(thingsOnMap.begin(), thingsOnMap.end(), std::back_inserter(found),
               [&](const ThingOnMapPtr& thing) { return predicate(*thing); });
  return found;
}

// Only the first cell counts: a bed from (3, 4) to (4, 5) is found by (3, 4) and not by (4, 5).
// GetFlowerByGrid works the same way.
ThingOnMapPtr MapCtrller::GetField(const Grid& g) const
{
  return GetThingOnMap(
      [&](const ThingOnMap& thing) { return thing.Type == ThingType::Field && thing.Start == g; });
}

ThingOnMapPtr MapCtrller::GetFlowerByGrid(const Grid& g) const
{
  return GetThingOnMap([&](const ThingOnMap& thing) {
    return thing.Subtype == CommonItemID::FieldFlower_SubType && thing.Start == g;
  });
}

// Gives the first cell of each such flower, in the order of the records. Flowers whose object
// isn't there yet are included, since only the record is read.
std::vector<Grid> MapCtrller::GetAllFlowersGrids(int subTypeFilter) const
{
  std::vector<Grid> grids;
  for (const ThingOnMapPtr& thing : thingsOnMap) {
    if (thing->Type == ThingType::Flower && thing->Subtype == subTypeFilter) grids.push_back(thing->Start);
  }
  return grids;
}

Grid MapCtrller::ScreenPosToGrid(Vec2 pos, const std::vector<Grid>* constrain2Grids) const
{
  return MapMath::ScreenPosToGrid(pos, constrain2Grids);
}

Grid MapCtrller::WorldPosToGrid(Vec3 worldPos, const std::vector<Grid>* constrain2Grids) const
{
  return MapMath::WorldPosToGrid(worldPos, constrain2Grids);
}
