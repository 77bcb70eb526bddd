/*
 * Keeps the balance between goods that are needed and goods that exist or are on their way. Look
 * empties both maps, fills coming_ from the beds and workshops, and only then lets the orders,
 * travels and trees add to wanted_, because each wish is set against what is still free. Missing
 * and Spare combine these maps with the live stock of ItemProxy, so they need a Look first, and
 * another one when plants, products or orders have changed. The static questions work without it.
 */
#include "tests/play/players/Supplies.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/data/ground.h"
#include "config/data/missions.h"
#include "farm/PlantProxy.h"
#include "farm/TreeProxy.h"
#include "items/goods/DepotProxy.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/ItemProxy.h"
#include "items/town/BuildingProxy.h"
#include "items/town/UserDataManager.h"
#include "missions/StoryProxy.h"
#include "orders/houses/FunctionalBuildingProxy.h"
#include "orders/letters/OrderProxy.h"
#include "orders/trains/TrainOrderProxy.h"
#include "production/making/BuildingWorkmenInfo.h"
#include "production/making/BuildingWorkmenProxy.h"
#include "tests/play/game/Ids.h"

namespace {

using namespace Ids;

// How many to keep as seeds. Slow flowers need more, to fill several beds at once.
int SeedsOf(const Vd_plant_cropConfig& flower)
{
  constexpr int quick = 5 * 60;
  // A growth of exactly 300 still counts as quick and keeps 2 seeds; 301 keeps 6.
  return flower.growth > quick ? 6 : 2;
}

}  // namespace

int Supplies::Owned(int item)
{
  return ItemProxy::Instance()->GetItemCount(item);
}

int Supplies::RoomFor(int item)
{
  const auto depot = DepotProxy::Instance()->GetDepotByContainingItemDefId(item);
  // An item without a depot gets 0, the same as one whose depot is full.
  return depot ? depot->depotConfig->itemLimit - depot->itemsAmount() : 0;
}

bool Supplies::IsFlower(int item)
{
  return ConfigManager::Find(&Vd_plant_cropConfig::seedId, item) != nullptr;
}

bool Supplies::CanFill(const EntityList& asked)
{
  return std::ranges::all_of(asked, [](const EntityData& cost) {
    // The bool adds 1 for a flower: an order for 3 needs 4 in stock, while 3 of another item are
    // enough.
    return Owned(cost.itemDefId) >= cost.count + IsFlower(cost.itemDefId);
  });
}

bool Supplies::CanGetWater(const TreeInfo& withered)
{
  return withered.tree->reviveCount > 0 && !withered.IsTreeReviveUserValid();
}

std::shared_ptr<FunctionalBuildingOrderInfo> Supplies::WishOfCafe(int house)
{
  constexpr int firstLevel = 6;
  if (UserDataManager::Instance()->user->level < firstLevel) return nullptr;
  // This temporary object serves only to turn the house into its order type.
  FunctionalBuildingInfo clara;
  clara.InitConfig(house);
  const auto wish = FunctionalBuildingProxy::Instance()->GetFunctionBuildingOrderInfo(clara.GetOrderType());
  return wish && !wish->isCooling() && !wish->isReachCountUpperLimit() ? wish : nullptr;
}

int Supplies::Of(const std::map<int, int>& counts, int item)
{
  // Uses find because operator[] would add an entry, which a const map doesn't allow.
  const auto found = counts.find(item);
  return found == counts.end() ? 0 : found->second;
}

int Supplies::Missing(int item) const
{
  const auto* flower = ConfigManager::Find(&Vd_plant_cropConfig::seedId, item);
  // With 5 wanted of a quick flower, 3 owned and 1 coming, 5 + 2 - 3 - 1 = 3 are missing. A
  // negative result is a surplus, so callers compare with 0.
  return Of(wanted_, item) + (flower ? SeedsOf(*flower) : 0) - Owned(item) - Coming(item);
}

int Supplies::Spare(int item) const
{
  // What is still coming doesn't count here. With 10 owned and 3 wanted, 3 are spare of a flower
  // and 7 of another item.
  return Owned(item) - Of(wanted_, item) - (IsFlower(item) ? 4 : 0);
}

void Supplies::Want(int item, int count, int depth)
{
  // Must be worked out before wanted_ grows, or the new wish would be subtracted from itself. With
  // 4 owned, 1 coming and 3 already wanted, 2 are free; a wish for 5 then needs materials for 3.
  const int have = std::max(0, Owned(item) + coming_[item] - wanted_[item]);
  wanted_[item] += count;
  if (count > have) WantMaterials(item, count - have, depth);
}

void Supplies::WantMaterials(int item, int count, int depth)
{
  constexpr int deepest = 3;
  // The materials of recipes may have recipes themselves. The limit ends this descent, even if
  // recipes should form a circle.
  if (depth > deepest) return;
  for (const auto& workshop : BuildingWorkmenProxy::Instance()->workmenList()) {
    for (const auto& product : workshop->produces) {
      if (product->config->produceId() != item || !product->isUnlock()) continue;
      for (const EntityData& material : product->needMaterial)
        Want(material.itemDefId, material.count * count, depth + 1);
      // The first unlocked recipe is enough. Going on would count the materials again for a second
      // workshop with the same product.
      return;
    }
  }
}

void Supplies::Look()
{
  wanted_.clear();
  coming_.clear();
  for (const auto& plant : PlantProxy::Instance()->All())
    coming_[plant->cropConfig->seedId] += plant->cropConfig->cropCount;
  // Each building is added to the list when it is first asked for.
  for (const auto& info : BuildingProxy::Instance()->All())
    BuildingWorkmenProxy::Instance()->GetBuildingWorkmenInfo(info->ground->gridId);
  for (const auto& workshop : BuildingWorkmenProxy::Instance()->workmenList()) {
    for (const SlotPtr& slot : workshop->slotQueue->slots) {
      for (const auto& product : slot->produceList) coming_[product->produceId()]++;
    }
  }
  // Orders come before travels, because LookForJourneys builds on what is already missing for
  // them.
  LookForOrders();
  LookForJourneys();
  LookForTrees();
}

void Supplies::LookForOrders()
{
  const auto want = [this](const EntityList& all) {
    for (const EntityData& one : all) Want(one.itemDefId, one.count);
  };
  if (const auto board = OrderProxy::Instance()->GetBoardById(OrderProxy::letterBoard, false)) {
    for (const auto& letter : board->orders) {
      if (!letter->isCoolDown()) want(letter->needMaterialEntitys);
    }
  }
  if (const auto wish = WishOfCafe(cafe)) want(wish->require());
  for (const int board : {OrderBoardType::normal_train_board_id, OrderBoardType::luxury_train_board_id}) {
    const auto train = TrainOrderProxy::Instance()->GetTrainOrderInfoByBoardId(board, true);
    // A train that isn't there is treated as locked, so the next line passes over it.
    const TrainState state = train ? train->trainState() : TrainState::UnLock;
    if (state != TrainState::Preview && state != TrainState::ArrivingWaitingLoad) continue;
    for (const auto& wagon : train->carbinInfo()) {
      if (!wagon->isComplete()) want(wagon->costEntity);
    }
  }
}

void Supplies::LookForTrees()
{
  for (const auto& info : BuildingProxy::Instance()->All()) {
    const auto tree = TreeProxy::Instance()->GetTree(info->startGrid);
    // A dead tree that friends can still water needs no axe; each other dead tree adds one.
    if (tree && tree->GetStatus() == TreeInfo::TreeStatus::DieAway && !CanGetWater(*tree)) Want(axe, 1);
  }
}

// These missions count only what is made during the travel.
void Supplies::LookForJourneys()
{
  constexpr int firstMade = 42000001;
  const auto* journeys = StoryProxy::Instance();
  for (const auto* row : ConfigManager::FindAll<Vd_storyConfig>()) {
    if (journeys->GetStoryState(row->storyId) != StoryProxy::StoryState::Running) continue;
    for (const auto& mission : journeys->GetMissionList(row->storyId)) {
      for (const auto& [id, count] : mission->conditionsProgress) {
        const auto* condition = ConfigManager::Find(&Vd_task_conditionConfig::conditionId, std::stoi(id));
        const int item = condition ? EntityBehaviourUtil::ItemDefId(condition->content) : 0;
        if (item < firstMade) continue;
        // What is coming or already missing will be made anyway and counts for the mission. For 10
        // asked, 2 done, 3 coming and 1 missing, 4 more are needed.
        const int more = condition->count - count - Coming(item) - std::max(0, Missing(item));
        if (more <= 0) continue;
        // Stock doesn't help the mission, so it is added to cancel the subtraction in Missing.
        // With 5 owned, the example above gives 5 + 3 + 1 + 4 = 13, and Missing then returns 13 -
        // 5 - 3 = 5: the old 1 and the 4 more.
        wanted_[item] = Owned(item) + Coming(item) + std::max(0, Missing(item)) + more;
        WantMaterials(item, more, 1);
      }
    }
  }
}
