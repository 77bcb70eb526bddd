#include "engine/windows/WindowName.h"
#include "farm/PlantProxy.h"
#include "farm/TreeCtrller.h"
#include "farm/TreeProxy.h"
#include "gallery/Ids.h"
#include "gallery/Samples.h"
#include "items/town/BuildingProxy.h"

namespace {

constexpr int bed = 2101;

// A crop with this many seconds left.
Args Crop(int seed, int secondsLeft)
{
  const auto crop = std::make_shared<PlantInfo>(PlantProxy::RowOf(seed), Grid(48, 54),
                                                PlantProxy::Instance()->All().at(0)->itemInfo);
  crop->plant->harvestTime -= crop->cropConfig->growth - secondsLeft;
  return {bed, BuildablePtr(crop), PlantInfo::Stage::None, Value(), Value(), false};
}

// A withered tree of the town, with the tools for it.
Args Withered()
{
  for (const auto& info : BuildingProxy::Instance()->All()) {
    const auto tree = TreeProxy::Instance()->GetTree(info->startGrid);
    if (!tree || tree->GetStatus() != TreeInfo::TreeStatus::DieAway) continue;
    tree->tree->canRevive = 0;  // nobody was asked for water yet
    const auto ctrller = TreeCtrller::At(info->startGrid);
    return {tree, Delegate<void()>(), Ref<ThingCtrller>(ctrller)};
  }
  return {};
}

REGISTER Samples{
    {WindowName::PlantUI,
     [] {
       return Args{bed, BuildablePtr(), PlantInfo::Stage::None, Value()};
     },
     "seeds"},
    {WindowName::PlantUI, [] { return Crop(rose, 700); }, "growing"},
    {WindowName::PlantUI, [] { return Crop(tulip, 0); }, "ripe"},
    {WindowName::TreeUI, Withered},
};

}  // namespace
