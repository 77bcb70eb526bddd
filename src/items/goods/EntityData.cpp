/*
 * Splits an entity id once, at construction, and looks up its item. Later questions about counts
 * and conditions go to the proxies and `EntityManager`, so their answers can change during the
 * object's life.
 */
#include "items/goods/EntityData.h"

#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ItemProxy.h"
#include "items/town/FeatureAnswers.h"

// The parts are read from the member `entityId`, which must stay declared before them, since
// members are initialised in that order.
EntityData::EntityData(std::string tentityId, int tbaseCount)
    : entityId(std::move(tentityId)),
      count(tbaseCount),
      behaviourType(EntityBehaviourUtil::BehaviourType(entityId)),
      moduleType(EntityBehaviourUtil::ModuleType(entityId)),
      itemDefId(EntityBehaviourUtil::ItemDefId(entityId)),
      itemInfo(ItemProxy::Automatic()->GetItemInfo(itemDefId))
{
}

EntityData::EntityData(EntityBehaviourType t, int defId, int num)
    : EntityData(EntityBehaviourUtil::GenerateEntityId(t, EntityBehaviourModuleType::Item, defId), num)
{
  // An item number that doesn't survive the way through the id is restored here with its item,
  // while `entityId` keeps the generated text.
  if (itemDefId == defId) return;
  itemDefId = defId;
  itemInfo = ItemProxy::Automatic()->GetItemInfo(defId);
}

int EntityData::currCount() const
{
  return itemInfo ? ItemProxy::Instance()->GetItemCount(itemDefId) : 0;
}

bool EntityData::bOk() const
{
  return EntityManager::Instance()->Check(*this);
}

bool EntityData::isCollect() const
{
  const auto* definition = itemInfo ? itemInfo->itemDef : nullptr;
  return definition && !definition->collectionRequests.empty() &&
         definition->collectionRequests.front().count > 0;
}

bool EntityData::isunLockCollect() const
{
  return isCollect() && FeatureAnswers::IsCollected(itemDefId);
}

bool EntityData::isCanUseCollect() const
{
  return isunLockCollect() && bOk();
}
