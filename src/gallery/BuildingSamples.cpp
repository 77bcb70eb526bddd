/*
 * Registers example contents for the windows about storage, purchases, waiting times and the tools
 * of a building. Each entry joins a window with a function that builds its arguments, and a label
 * tells several samples of one window apart. The small functions above the table build these
 * arguments when they are called, so depots, prices, times and things on the map are looked up
 * then and not while the table is filled.
 */
#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "config/data/items.h"
#include "core/time/ServerTime.h"
#include "engine/windows/WindowName.h"
#include "gallery/Ids.h"
#include "gallery/Samples.h"
#include "items/goods/DepotProxy.h"
#include "items/goods/Module_item_storeConfigX.h"
#include "map/ground/MapCtrller.h"
#include "map/things/ManipulateUI.h"
#include "map/things/ThingCtrller.h"
#include "ui/dialogs/BuyMaterial.h"
#include "ui/dialogs/ConsumeMaterialPanel.h"
#include "ui/parts/SpeedUpWindowUI.h"

namespace {

constexpr int nails = 41020002, brick = 41020003, wood = 41020001;
constexpr int hydrangea = 40010008, standWait = 16990001, birdBath = 22040001;

DepotInfoPtr Depot(int type)
{
  return DepotProxy::Instance()->GetDepotByDepotType(type);
}

std::shared_ptr<BuyMaterial> ToBuy(const std::vector<int>& items, const std::vector<int>& counts)
{
  // The two lists belong together by position: the sample below asks for 12 nails, 3 bricks and
  // 250 pieces of wood. Both must have the same length.
  const auto purchase = std::make_shared<BuyMaterial>();
  purchase->itemIds = items;
  purchase->counts = counts;
  return purchase;
}

Args LastOf(const std::vector<int>& items)
{
  const ConsumeMaterialPanel::Question question{items, {}, {}};
  return {std::make_shared<ConsumeMaterialPanel::Question>(question)};
}

Args Wait()
{
  const auto wait = std::make_shared<SpeedUpWindowUI::OpenParam>();
  wait->speedUpName = "Sunflower stand";
  // The wait ends 5000 seconds from the call, which is 1 hour, 23 minutes and 20 seconds.
  wait->endTime = ServerTime::Now() + 5000;
  wait->speedUpId = standWait;
  wait->screenPos = {400, 400};
  return {wait};
}

Args ToolsOfBirdBath()
{
  // The tools need the controller of a real thing, so a bird bath must stand on the map.
  const auto thing =
      MapCtrller::I->GetThingOnMap([](const ThingOnMap& any) { return any.DefID == birdBath; });
  if (!thing) return {};  // somebody has just used the tools
  constexpr bool canMove = true, canRotate = true, canRecycle = true;
  return {static_cast<int>(ManipulateUI::ManipulateType::ToolBox),
          thing->Trans->Get<ThingCtrller>(),
          canMove,
          canRotate,
          canRecycle,
          Delegate<void()>()};
}

Args PriceOfBirdBath()
{
  // The price is read through this row, so the store's table must have one for the bird bath.
  const auto* row = ConfigManager::Find(&Module_item_storeConfig::itemDefId, birdBath);
  const auto price =
      std::make_shared<EntityData>(row->moneyType, Module_item_storeConfigX::GetRealTimePrice(row));
  // The first argument decides what the others mean: here a price and two callbacks follow, for
  // the tool box a thing and three switches.
  return {static_cast<int>(ManipulateUI::ManipulateType::BuyItem), price, Delegate<void()>(),
          Delegate<void()>(), true};
}

REGISTER Samples{
    {WindowName::StoragePanel, [] { return Args{Depot(DepotInfo::DEPOT)}; }},
    {WindowName::StoragePanel, [] { return Args{Depot(DepotInfo::FLOWER_DEPOT)}; }, "flowers"},
    {WindowName::StorageUpgradePanel, [] { return Args{Depot(DepotInfo::DEPOT)}; }},
    {WindowName::BuyMaterialPanel,
     [] {
       return Args{ToBuy({nails, brick, wood}, {12, 3, 250})};
     }},
    {WindowName::BuySplitMaterialUI,
     [] {
       EntityList materials;
       // The first entry is written as a pair, because the type of the other braces is taken from
       // it.
       for (const auto& [id, count] : {std::pair(nails, 12), {brick, 6}, {wood, 250}})
         materials.emplace_back(EntityBehaviourType::Reduce, id, count);
       return Args{TextOf("n_28990001"), std::make_shared<EntityList>(materials), 93600, Delegate<void()>(),
                   TextOf("d_28990001")};
     }},
    {WindowName::ConsumeMaterialPanel, [] { return LastOf({rose}); }},
    {WindowName::ConsumeMaterialPanel,
     [] {
       return LastOf({rose, lily, hydrangea, lavender});
     },
     "many"},
    {WindowName::SpeedUpWindowUI, Wait},
    {WindowName::ManipulateUI, ToolsOfBirdBath},
    {WindowName::ManipulateUI, PriceOfBirdBath, "price"},
};

}  // namespace
