#include <algorithm>
#include <utility>

#include "building/ConstructionCtrller2.h"
#include "config/ConfigManager.h"
#include "config/data/items.h"
#include "core/grid/CommonItemID.h"
#include "core/time/Defer.h"
#include "engine/messages/Tell.h"
#include "engine/tools/MapEvent.h"
#include "engine/windows/JumpCenter.h"
#include "engine/windows/UIModule.h"
#include "farm/FlowerCtrller.h"
#include "farm/TreeProxy.h"
#include "items/goods/ID.h"
#include "items/goods/ItemProxy.h"
#include "items/town/UserDataManager.h"
#include "map/ground/Focus.h"
#include "map/ground/MapCtrller.h"
#include "map/ground/MapStatus.h"
#include "map/things/ConstructionManager.h"
#include "shop/FlowerStandController.h"
#include "ui/tips/ItemInfoGoTipUI.h"
#include "ui/tips/NoneLeft.h"

// Moves the camera to things on the map.

namespace {

bool IsStand(const ThingOnMap& thing)
{
  return thing.Subtype == CommonItemID::FlowerStand_SubType;
}

Ref<ThingCtrller> ControllerOf(const ThingOnMapPtr& thing)
{
  return thing && thing->Trans ? thing->Trans->Get<ThingCtrller>() : Ref<ThingCtrller>();
}

ThingOnMapPtr CropOn(const ThingOnMap& bed)
{
  return MapCtrller::I->GetThingOnMap(
      [&](const ThingOnMap& thing) { return thing.Type == ThingType::Flower && thing.Start == bed.Start; });
}

TreeInfoPtr TreeOn(const ThingOnMap& thing)
{
  return TreeProxy::Automatic()->GetTree(thing.Start);
}

bool IsRipe(const ThingOnMap& thing)
{
  const TreeInfoPtr tree = TreeOn(thing);
  return tree && tree->Status() == BuildableObject::ObjectStatus::Completed;
}

// Who wants to sell needs an empty stand, or at least one where all is sold.
int CannotSellOn(const ThingOnMapPtr& thing)
{
  using State = FlowerStandController::FlowerStandState;
  const auto stand = RefCast<FlowerStandController>(ControllerOf(thing));
  if (!stand || stand->__GetCurrentState() == State::Idle) return 0;
  return stand->__GetCurrentState() == State::RewardsToGet ? 1 : 2;
}

// What can be cut on these beds.
JumpCenter::Things RipeCrops(const JumpCenter::Things& beds)
{
  JumpCenter::Things ripe;
  for (const auto& bed : beds) {
    const auto crop = bed->Type == ThingType::Field ? CropOn(*bed) : nullptr;
    const auto flower = RefCast<FlowerCtrller>(ControllerOf(crop));
    if (flower && flower->status == FlowerCtrller::Status::Maturity) ripe.push_back(crop);
  }
  return ripe;
}

// The first of these things that the build shop sells; 0 when it sells none.
int SoldInBuildShop(const std::vector<int>& ids, bool areSubtypes)
{
  const auto* row = ConfigManager::Find<Module_item_storeConfig>([&](const auto& offer) {
    return std::ranges::count(ids, areSubtypes ? ID::ItemSubType(offer.itemDefId) : offer.itemDefId) > 0;
  });
  return row ? row->itemDefId : 0;
}

}  // namespace

void JumpCenter::ThingGoGoGo(int defID)
{
  GoToThings({defID}, false);
}

void JumpCenter::GoToThings(const std::vector<int>& ids, bool areSubtypes)
{
  Things found;
  for (const int id : ids) {
    const Things some = MapCtrller::I ? MapCtrller::I->GetThingsOnMap([&](const ThingOnMap& thing) {
      return (areSubtypes ? thing.Subtype : thing.DefID) == id;
    })
                                      : Things();
    found.insert(found.end(), some.begin(), some.end());
  }
  const int wanted = ItemInfoGoTipUI::TreeFor(itemID);
  const bool areTrees =
      wanted > 0 && std::ranges::any_of(found, [](const auto& thing) { return TreeOn(*thing) != nullptr; });
  if (wanted > 0 && (areTrees || found.empty())) {
    std::erase_if(found, [&](const auto& thing) { return thing->DefID != wanted; });
    if (found.empty()) return GoToBuildShop(wanted);
    std::stable_partition(found.begin(), found.end(), [](const auto& thing) { return IsRipe(*thing); });
  }
  std::ranges::stable_sort(found, {}, &CannotSellOn);
  const int offer = found.empty() ? SoldInBuildShop(ids, areSubtypes) : 0;
  if (offer == 0) return JumpToThingByThings(found);
  if (ConstructionManager::NeededLand(offer)) return Tell::Message(ConstructionManager::WhyNowhere(offer));
  Tell::Message("build_first", {ID::ItemName(offer)});
  GoToBuildShop(offer);
}

// Jumps to the first thing that can be used now. If there is none, it jumps to the first one that the player
// has. Among the beds, those come first where the wanted flower is ripe.
void JumpCenter::JumpToThingByThings(const Things& things)
{
  const Things ripe = RipeCrops(things);
  const auto wanted = std::ranges::find(ripe, itemID, [](const auto& crop) { return crop->DefID; });
  if (wanted != ripe.end()) return Go(*wanted, ControllerOf(*wanted));
  // Without a seed the player can wait for the flowers that grow. If there are none, an empty bed offers a
  // seed for gems.
  if (ItemProxy::Automatic()->GetItemCount(itemID) < 1) {
    for (const auto& thing : things) {
      const auto crop = thing->Type == ThingType::Field ? CropOn(*thing) : nullptr;
      if (crop && crop->DefID == itemID) return Go(crop, ControllerOf(crop));
    }
  }
  const int level = UserDataManager::Automatic()->UserLevel();
  std::shared_ptr<ThingOnMap> target;
  Ref<ThingCtrller> targetController;
  for (const auto& thing : things) {
    const auto controller = ControllerOf(thing);
    if (!controller) continue;
    const auto building = RefCast<ConstructionCtrller2>(controller);
    if (building && building->IsCanGoGoGo()) return Go(thing, controller);
    const bool isUsable = thing->Type == ThingType::Field || IsStand(*thing);
    if (isUsable && controller->getUnLockInfo(level)) {
      target = thing;
      targetController = controller;
      if (controller->CanMove()) return Go(thing, controller);
    } else if (!target) {
      target = thing;
      targetController = controller;
    }
  }
  if (!target) {
    Tell::Message("not find building");
    return;
  }
  const auto crop = ripe.empty() ? CropOn(*target) : ripe.front();
  if (crop && ripe.empty() && NoneLeft::Is(itemID)) {
    Tell::Message(NoneLeft::HowToGet(itemID));
    onlyFocusAndScale = true;  // the window of another flower would only hide the message
  }
  const auto grower = ControllerOf(crop);
  grower ? Go(crop, grower) : Go(target, targetController);
}

void JumpCenter::Go(const std::shared_ptr<ThingOnMap>& thing, const Ref<ThingCtrller>& controller)
{
  KelEngine::UI::UIModule::Instance()->CloseAllWindows(false);
  // The player cuts these flowers first, and may want to sow then.
  if (thing->Type == ThingType::Flower) seedID = itemID;
  const Ref<Object> object = thing->Trans;
  if (std::exchange(onlyFocusAndScale, false)) {
    itemID = -1;  // no window shows it
    const Vec2 middle = (thing->Start.ScreenPosition() - thing->End.ScreenPosition()).xy() / 2;
    Focus::I->FocusCameraOnTransform(Focus::MoveMode::Sin, object, false, middle);
    Defer::Seconds(0.4f, {object.get(), [controller] {
                            if (controller) controller->PlayScale();
                          }});
    return;
  }
  // Show it first, as its window or tool opens beside it. The map still takes the finger for one on a window,
  // and flower stands ignore that, although all windows are closed.
  Focus::I->FocusCameraOnTransform(Focus::MoveMode::Sin, object, false);
  Defer::Seconds(Focus::I->transitionDuration,
                 {object.get(), [thing, controller] {
                    if (!controller) return;
                    MapStatus::Instance()->ChangeUIMaskStatus(MapEvent::HoverMapErea);
                    const bool hasCoins = CannotSellOn(thing) == 1;
                    controller->ForceClick(false);
                    if (hasCoins) controller->ForceClick(false);  // the first click has taken them
                  }});
}
