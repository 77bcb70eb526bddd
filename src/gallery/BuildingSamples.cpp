#include "config/TextOf.h"
#include "core/time/ServerTime.h"
#include "engine/windows/WindowName.h"
#include "gallery/Ids.h"
#include "gallery/Samples.h"
#include "items/goods/DepotProxy.h"
#include "ui/dialogs/BuyMaterial.h"
#include "ui/dialogs/ConsumeMaterialPanel.h"
#include "ui/parts/SpeedUpWindowUI.h"

namespace {

constexpr int nails = 41020002, brick = 41020003, wood = 41020001;
constexpr int hydrangea = 40010008, standWait = 16990001;

DepotInfoPtr Depot(int type)
{
  return DepotProxy::Instance()->GetDepotByDepotType(type);
}

std::shared_ptr<BuyMaterial> ToBuy(const std::vector<int>& items, const std::vector<int>& counts)
{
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
  wait->endTime = ServerTime::Now() + 5000;
  wait->speedUpId = standWait;
  wait->screenPos = {400, 400};
  return {wait};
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
       for (const auto& [id, count] : {std::pair(nails, 12), {brick, 6}, {wood, 250}})
         materials.emplace_back(EntityBehaviourType::Reduce, id, count);
       return Args{"Perfumery", std::make_shared<EntityList>(materials), 93600, Delegate<void()>(),
                   TextOf("d_28990001")};
     }},
    {WindowName::ConsumeMaterialPanel, [] { return LastOf({rose}); }},
    {WindowName::ConsumeMaterialPanel,
     [] {
       return LastOf({rose, lily, hydrangea, lavender});
     },
     "many"},
    {WindowName::SpeedUpWindowUI, Wait},
};

}  // namespace
