/*
 * Turns items into objects of the scene and links each to a record of the cells it takes. PutThing
 * checks the cells, loads the asset, makes the record and hands over to MapBuildingManager, which
 * calls LoadCallback now or when the camera comes near. MakeThing, InitThing and Settle then clone
 * the object, set up its controller and enter it in its record. Lookups, removal and clearing all
 * work on thingsOnMap, and ShopThingInfoCache is dropped whenever a record is added or removed
 * here.
 */
#include "map/ground/MapCtrller.h"

#include <algorithm>

#include "config/AppConst.h"
#include "config/ConfigManager.h"
#include "config/data/buildings.h"
#include "core/basics/DebugUtil.h"
#include "core/grid/CommonItemID.h"
#include "core/news/SessionParts.h"
#include "core/time/TownStay.h"
#include "engine/loaders/KStaticAssetLoader.h"
#include "engine/messages/Tell.h"
#include "items/town/BuildingProxy.h"
#include "items/town/TownLook.h"
#include "map/ground/MapBackgroundBatcher.h"
#include "map/ground/MapBuildingManager.h"
#include "map/ground/MapStatus.h"
#include "map/ground/ScaledPad.h"
#include "map/things/ConstructionManager.h"
#include "map/things/ThingCtrller.h"
#include "map/things/ThingUpdater.h"
#include "platform/base/Format.h"
#include "platform/scene/Guard.h"
#include "platform/scene/Scene.h"
#include "platform/sprites/MapSprite.h"
#include "render/MapLayersProxy.h"
#include "render/TPSpritesManager.h"
#include "render/ThingDepthManager.h"
#include "ui/motion/EFX.h"
#include "ui/parts/Utility.h"

// Makes the ground and keeps the record of what stands on it. Loading a town, the rules for placing things,
// and touches are in files of their own.

REFLECT(MapCtrller, Component, tkCam, EntranceAnim, TweenDuration, OPTIONAL(highLightPad, selectedPad))

Ref<MapCtrller> MapCtrller::I;

namespace {

using Loader = std::shared_ptr<KelEngine::KStaticAssetLoader>;
std::vector<Loader> held;  // kept while the town exists, so that each kind of thing is loaded only once

// Calls `done` at once when the resource doesn't exist.
void LoadThing(const std::string& path, const std::function<void(const TemplatePtr&)>& done)
{
  const Loader loader = Utility::KStaticAssetLoaderWrapper(path, [done](bool isOk, const AssetPtr& asset) {
    // `done` gets null when loading fails and also when the asset isn't a Template, so callers
    // need to test only for null.
    done(isOk ? std::dynamic_pointer_cast<Template>(asset) : nullptr);
  });
  if (loader) held.push_back(loader);
}

void ReleaseThings()
{
  // The list is emptied before the first Release, so whatever runs during a release finds no
  // loader that could be released twice.
  for (const Loader& loader : std::exchange(held, {})) loader->Release();
}

// The name "MapEdge", for example, becomes "Thing/MapEdge.prefab" followed by the common
// extension.
std::string ThingPath(const std::string& name)
{
  return "Thing/" + name + ".prefab" + Kel::AppConst::ExtName;
}

}  // namespace

void MapCtrller::Awake()
{
  I = this;
  IsInitPut = true;
  TownLook::OnRenewed += {this, &MapCtrller::ShowNewLand};
  mapRoot = Scene::Find("MapRoot");
  MapLayersProxy::Instance()->mapRoot = mapRoot;
  mtc = TouchCamera::main();
  // Without a touch camera the map can still hold things, but the touch handlers below aren't
  // connected.
  if (!mtc) return;
  if (!tkCam) tkCam = mtc->object()->Get<Camera>();
  mtc->mayMove = [] { return MapStatus::Instance()->EnableTkCamera(); };
  mtc->onFingerDown += {this, &MapCtrller::OnMapDown};
  mtc->onFingerUp += {this, &MapCtrller::OnMapUp};
  ThingUpdater::Instance();  // it ends a press when the finger moves
}

void MapCtrller::OnDestroy()
{
  IsInitPut = false;
  ReleaseThings();
}

// Making the ground

void MapCtrller::GenerateMap(const Delegate<void()>& progressCallback)
{
  StartRoutine(generateMap(progressCallback));
}

// Takes the callback by value, as the coroutine goes on after GenerateMap has returned.
Routine MapCtrller::generateMap(Delegate<void()> progressCallback)
{
  while (!TPSpritesManager::IsLoaded) co_await Frame();
  IsInitPut = true;
  // The callback comes three times in all: once from the background and once from each of the two
  // loads below. AdvanceResourceCount promises this number, so a further step here has to raise it
  // too.
  MapBackgroundBatcher::Instance()->GenerateBackground(true, progressCallback);
  loadMapRelated("layer_ground_grass_low", mapRoot, progressCallback);
  loadMapRelated("MapEdge", mapRoot, progressCallback);
}

void MapCtrller::loadMapRelated(const std::string& key, const Ref<Object>& parent,
                                const Delegate<void()>& progressCallback)
{
  // Progress is reported even when the asset is missing, or the count would stay below the
  // promised number.
  LoadThing(ThingPath(key), [parent, progressCallback](const TemplatePtr& asset) {
    if (asset) asset->root->Clone(parent)->SetLayer(parent->layer());
    progressCallback();
  });
}

// Making one thing

void MapCtrller::PutThing(const PutItemPtr& item, bool checkAvailable, const Done& done, bool sortDepth)
{
  // Each way out of this method goes through `done`, with an empty Ref when nothing was made. An
  // empty Ref can also mean that the thing waits for the camera, so it isn't proof of a failure.
  if (!item) return done({});
  if (checkAvailable && !IsAvailable(item->startGrid(), item->endGrid(), *item, {})) {
    if (mtc) mtc->SetZoom(mtc->zoom());
    return done({});
  }
  // This way goes around MapBuildingManager, so things are made wherever the camera is. It also
  // takes the cells before loading, while the way below takes them only once an asset has arrived.
  if (DebugUtil::IsLoadAll) return putThing(item, item->type(), done, sortDepth);
  LoadThingAsset(item, [item, done, sortDepth, this](const TemplatePtr& asset) {
    if (!asset) return done({});
    RecordOf(*item);  // take its cells, also while it waits for the camera
    done(MapBuildingManager::singleton()->AddBuildTask(asset, item, sortDepth));
  });
}

// Loads the thing's own picture, or the common one of its kind. It gives none when the town was left
// meanwhile.
void MapCtrller::LoadThingAsset(const PutItemPtr& item, const AssetDone& done)
{
  const Ref<TownStay> stay = TownStay::Now();
  const AssetDone ifStillThere = [=](const TemplatePtr& asset) { done(stay ? asset : nullptr); };
  LoadThing(ThingPath(item->resName()), [=](const TemplatePtr& asset) {
    // Notes that the thing has no picture of its own, so that Settle can give the object a telling
    // name.
    item->SetName = !asset;
    // The common picture is tried only if the first load gave nothing and the player is still in
    // the town. Either branch leads to a single call of `done`.
    if (asset || !stay) return ifStillThere(asset);
    LoadThing(item->GetAssetPath(), ifStillThere);
  });
}

Ref<Object> MapCtrller::LoadCallback(const TemplatePtr& res, const PutItemPtr& item, bool sortDepth)
{
  if (!res) return {};
  const Ref<Object> thing = MakeThing(res, item, sortDepth);
  // The thing is already placed and recorded here, so a failure in this callback is contained and
  // the thing is still returned.
  Guard(thing.get(), [&] { ConstructionManager::Instance()->BuildInstanceCallback(item, thing); });
  return thing;
}

void MapCtrller::putThing(const PutItemPtr& item, ThingType, const Done& done, bool sortDepth)
{
  RecordOf(*item);  // take the cells before the picture is loaded
  LoadThingAsset(item, [this, item, done, sortDepth](const TemplatePtr& asset) {
    done(asset ? MakeThing(asset, item, sortDepth) : Ref<Object>());
  });
}

Ref<Object> MapCtrller::MakeThing(const TemplatePtr& asset, const PutItemPtr& item, bool sortDepth)
{
  const Ref<Object> thing = asset->root->Clone(MapLayersProxy::Instance()->GetLayerRoot(item->layer()));
  // A template may bring its own controller. One is added only if it is lacking, and before
  // InitThing, which looks for it.
  if (!thing->Get<ThingCtrller>()) ConstructionManager::Instance()->AddCtrller(*item, thing);
  InitThing(thing, item, sortDepth);
  return thing;
}

void MapCtrller::InitThing(const Ref<Object>& thing, const PutItemPtr& item, bool sortDepth)
{
  thing->localPosition = Vec3(item->startGrid().Position());
  const auto controller = thing->Get<ThingCtrller>();
  // If this thing fails, it still keeps its place and the other things are loaded. It doesn't react any more,
  // as it may lack what its methods need.
  const bool works = !controller || Guard(thing.get(), [&] {
    controller->SetItem(item);
    AddToDepth(*controller, sortDepth);
  });
  // A thing without a controller counts as working, so the controller can't be null here.
  if (!works) controller->SetEnabled(false);
  Settle(thing, *item);
}

// Matches either the same object or the same type, cells and layer. So PutThing can take the cells
// before the object exists, and Settle later finds that same record instead of making a second
// one.
ThingOnMapPtr MapCtrller::RecordOf(const PutItem& item, const Ref<Object>& thing)
{
  const auto made = std::make_shared<ThingOnMap>(item);
  const ThingOnMapPtr known = GetThingOnMap([&](const ThingOnMap& other) {
    return (thing && other.Trans == thing) || other.Equal(made->Type, made->Start, made->End, made->Layer);
  });
  if (known) return known;
  thingsOnMap.push_back(made);
  ShopThingInfoCache = nullptr;
  return made;
}

// Enters the thing in its record. If the record has a thing already, only the next upgrade step of that
// building replaces it.
void MapCtrller::Settle(const Ref<Object>& thing, const PutItem& item)
{
  const ThingOnMapPtr record = RecordOf(item, thing);
  if (!record->Trans) {
    record->Trans = thing;
  } else if (record->Trans != thing) {
    // If the record holds building 101, whose upgrade row names 102, an arriving item 102 destroys
    // the old object and takes over the record. Any other item leaves the record as it was.
    const auto* step = ConfigManager::Find(&Vd_building_upgradeConfig::buildingDefId, record->DefID);
    if (step && step->upgradeBuildingId == item.itemDefId()) {
      record->Trans->Destroy();
      record->Trans = thing;
      record->UpdateItem(item);
    } else {
      // The extra object stays in the scene but has no record, so it is noted here for
      // ClearAllThings to remove. It is reported as a duplicate only when the recorded building
      // has no upgrade row.
      strays_.push_back(thing);
      if (!step) ReportDuplicate(item);
    }
  }
  if (!item.SetName) return;
  // With the resource name "oak" and the common path "tree", the object is called "oak~tree",
  // which shows what was wanted and what was used.
  thing->name = item.resName() + "~" + item.GetAssetPath();
  if (const auto skeleton = thing->Find("skelecton_animation")) skeleton->name = "a" + item.resName();
}

void MapCtrller::ReportDuplicate(const PutItem& item)
{
  Tell::Message(
      Format("duplicate error info : defId = {0}, type = {1}, start = {2}, end = {3}, layer = {4}, "
             "orient = {5}, resName = {6}",
             {item.itemDefId(), EnumName(item.type()), item.startGrid().ToString(), item.endGrid().ToString(),
              EnumName(item.layer()), EnumName(item.orient()), item.resName()}));
}

void MapCtrller::AddToDepth(ThingCtrller& thing, bool sortDepth)
{
  // Things with the older way of depth never enter ThingDepthManager. For the others sortDepth
  // matters only if they stand still, as moving things are added without it.
  if (!thing.UseNewDepth()) return;
  if (thing.IsMovingDepthThing()) {
    ThingDepthManager::Instance()->AddMovingThing(&thing);
  } else {
    ThingDepthManager::Instance()->AddStaticThing(&thing, sortDepth);
  }
}

void MapCtrller::ClearAllThings()
{
  // Objects from the records, the signs and the strays are gathered in one list and destroyed
  // together. A thing that still waits for the camera has no object yet, which is why the loop
  // tests each entry.
  for (const ThingOnMapPtr& thing : thingsOnMap) strays_.push_back(thing->Trans);
  for (const auto& [id, sign] : std::exchange(unlockTipDic, {})) strays_.push_back(sign);
  for (const Ref<Object>& thing : std::exchange(strays_, {})) {
    if (thing) thing->Destroy();
  }
  // Runs while the records still exist, so the parts can look them up, but their objects have
  // already been destroyed.
  SessionParts::Run(SessionStep::ClearMap);
  thingsOnMap.clear();
  ShopThingInfoCache = nullptr;
  predict = nullptr;
  MapStatus::Instance()->LeaveDrag();
  MapStatus::Instance()->LeaveDecorate();
  bInitedData = false;
  IsInitPut = true;
  // Things that still wait must go too, or the next move of the camera would build things of the
  // old town in the new one.
  MapBuildingManager::singleton()->ClearCache();
  ConstructionManager::Instance()->Clear();
  ThingDepthManager::Instance()->ResetThings();
  // Comes after the objects made from these assets have been destroyed.
  ReleaseThings();
}

void MapCtrller::DestroyAndRemoveThing(ThingType tt, const Grid& start, PutItemLayer layer)
{
  const ThingOnMapPtr thing = GetThingOnMap([&](const ThingOnMap& other) {
    return other.Type == tt && other.Start == start && other.Layer == layer;
  });
  if (!thing) return;
  if (tt == ThingType::Trees && thing->Trans) {
    // The effect gets an object of its own at the tree's position, because the tree itself is
    // destroyed just below.
    const Ref<Object> place = Object::New("move tree", Scene::Find("Game/Effect"));
    place->SetPosition(thing->Trans->position());
    EFX::Instance()->Attach(FX::FX_guanmukanfaA01, place, {0, 0.2f, 0}, 1, {1.2f, 1.2f, 1.2f});
    place->Destroy(2);
  }
  if (thing->Trans) {
    // The pad has to let go of the thing while it still exists, so this comes before Destroy.
    if (ScaledPad::I) ScaledPad::I->LeaveThing(*thing->Trans);
    thing->Trans->Destroy();
  }
  std::erase(thingsOnMap, thing);
  // A thing may have a record and still wait for the camera. Without this step Check would build
  // it later, although it was removed.
  MapBuildingManager::singleton()->Forget(start, layer);
  ShopThingInfoCache = nullptr;
  BuildingProxy* const buildings = BuildingProxy::Automatic();
  buildings->DelBuildingInfo(buildings->GetBuidlingByGrid(start, static_cast<int>(layer)));
}

// The record of the things

ThingOnMapPtr MapCtrller::GetThingOnMap(const std::function<bool(const ThingOnMap&)>& predicate) const
{
  // Gives the first match in the order in which the records were made, or null if there is none.
  const auto found = std::find_if(thingsOnMap.begin(), thingsOnMap.end(),
                                  [&](const ThingOnMapPtr& thing) { return predicate(*thing); });
  return found == thingsOnMap.end() ? nullptr : *found;
}

// Returns a list of its own, so a caller may remove things from the map while walking through it.
MapCtrller::Things MapCtrller::GetThingsOnMap(const std::function<bool(const ThingOnMap&)>& predicate) const
{
  Things found;
  std::copy_if(thingsOnMap.begin(), thingsOnMap.end(), std::back_inserter(found),
               [&](const ThingOnMapPtr& thing) { return predicate(*thing); });
  return found;
}

// Only the start cell counts. A field from (4, 4) to (5, 5) isn't found by asking for (5, 5).
ThingOnMapPtr MapCtrller::GetField(const Grid& g) const
{
  return GetThingOnMap(
      [&](const ThingOnMap& thing) { return thing.Type == ThingType::Field && thing.Start == g; });
}

ThingOnMapPtr MapCtrller::GetFlowerByGrid(const Grid& g) const
{
  // Goes by the subtype alone, whereas GetAllFlowersGrids also asks for the type Flower.
  return GetThingOnMap([&](const ThingOnMap& thing) {
    return thing.Subtype == CommonItemID::FieldFlower_SubType && thing.Start == g;
  });
}

std::vector<Grid> MapCtrller::GetAllFlowersGrids(int subTypeFilter) const
{
  std::vector<Grid> grids;
  for (const ThingOnMapPtr& thing : thingsOnMap) {
    if (thing->Type == ThingType::Flower && thing->Subtype == subTypeFilter) grids.push_back(thing->Start);
  }
  return grids;
}

// This and the next method only pass on to MapMath, so a change to the conversion belongs there.
Grid MapCtrller::ScreenPosToGrid(Vec2 pos, const std::vector<Grid>* constrain2Grids) const
{
  return MapMath::ScreenPosToGrid(pos, constrain2Grids);
}

Grid MapCtrller::WorldPosToGrid(Vec3 worldPos, const std::vector<Grid>* constrain2Grids) const
{
  return MapMath::WorldPosToGrid(worldPos, constrain2Grids);
}
