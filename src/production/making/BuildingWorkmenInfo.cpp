/*
 * Builds the production of one building from its config: the slot queue, the prices of the locked
 * slots and the recipes the player can choose. `Make` creates the object first and its queue
 * afterwards, because each slot keeps a weak pointer back to it. The later lookups start from the
 * config: the next price follows from the number of open slots, and the index of a recipe is its
 * place in `produceLists`.
 */
#include "production/making/BuildingWorkmenInfo.h"

#include <algorithm>

#include "core/basics/Debug.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/EntityManager.h"
#include "production/making/WorkmenUtility.h"

namespace {

constexpr int sideBySide = 1;

std::unique_ptr<BuildingWorkmenSlotQueue> MakeQueue(const BuildingWorkmenInfoPtr& info)
{
  const int limit = info->config->produceQueueLimit();
  if (info->config->produceType() == sideBySide)
    return std::make_unique<BuildingWorkmenParallelSlot>(info, limit);
  return std::make_unique<BuildingWorkmenSerialSlot>(info, limit);
}

std::vector<BuildingProducePtr> MakeProducts(const IWorkmenConfig& config)
{
  IWorkmenServerDataHandler* const books = WorkmenUtility::GetServerDataHandler(config.kind());
  const auto &recipes = config.produceLists(), &levels = config.produceListUnlocks();
  std::vector<BuildingProducePtr> products;
  for (size_t i = 0; i < recipes.size(); i++) {
    const auto recipe = WorkmenUtility::GetProductConfig(recipes[i]);
    if (!recipe) {
      Debug::LogError("no recipe " + std::to_string(recipes[i]) + " for " +
                      std::to_string(config.workmenId()));
      // A skipped recipe makes `produces` shorter than `produceLists`, so an index into one may
      // not fit the other.
      continue;
    }
    constexpr int level = 1;
    std::optional<EntityData> requirement;
    // `levels` runs parallel to `recipes` but may be shorter. Recipes past its end get no
    // requirement.
    if (i < levels.size())
      requirement = EntityManager::GenerateEntity(levels[i], EntityBehaviourType::ReachLevel,
                                                  EntityBehaviourModuleType::None, level);
    products.push_back(std::make_shared<BuildingProduce>(recipe, requirement,
                                                         books ? books->ProductProduceCount(recipes[i]) : 0));
  }
  return products;
}

}  // namespace

BuildingWorkmenInfoPtr BuildingWorkmenInfo::Make(const std::shared_ptr<IWorkmenConfig>& tconfig,
                                                 const BuildingInfoPtr& buildinginfo)
{
  const BuildingWorkmenInfoPtr info(new BuildingWorkmenInfo());
  info->config = tconfig;
  info->myBuidlingInfo = buildinginfo;
  info->speedProduce = GemSpeedupProxy::Instance()->GetGemSpeedupInfo(tconfig->coolDownId());
  // `MakeQueue` reads `info->config`, so the config must be set before this.
  info->slotQueue = MakeQueue(info);
  info->slotQueue->SetUnLockSlotNum(tconfig->produceQueueOwen());
  for (const int price : tconfig->produceQueuePrices())
    info->unLockSlotEntitys.push_back(
        EntityBehaviourUtil::GenerateDiamondEntity(price, EntityBehaviourType::Consume));
  info->produces = MakeProducts(*tconfig);
  return info;
}

const EntityData* BuildingWorkmenInfo::currentUnlockEntity() const
{
  // The prices start after the slots that the building owns from the beginning. With 2 owned and 3
  // open slots, `next` is 1, the second price.
  const int next = slotQueue->unLockSlotNum() - config->produceQueueOwen();
  return next >= 0 && next < static_cast<int>(unLockSlotEntitys.size()) ? &unLockSlotEntitys[next] : nullptr;
}

int BuildingWorkmenInfo::ProduceIndex(const BuildingProducePtr& me) const
{
  // This is the place in the config's list, not in `produces`.
  if (!me) return -1;
  const auto& recipes = config->produceLists();
  const auto found = std::ranges::find(recipes, me->config->produceId());
  return found == recipes.end() ? -1 : static_cast<int>(found - recipes.begin());
}

void BuildingWorkmenInfo::AddProduceCount(int ProduceId, int num)
{
  for (const BuildingProducePtr& product : produces) {
    if (product->config->produceId() == ProduceId) product->ProduceCount += num;
  }
}
