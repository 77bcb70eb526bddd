/*
 * Builds and splits entity ids, reverses payments and gains, and guards flowers before they are
 * spent. The guard has two stages: `KeepsSeeds` can refuse the whole list, then `LastFlowers`
 * picks the kinds that need a question, and `ConsumeMaterial` passes on the answer through one of
 * the two callbacks. Reversals go back through `EntityManager`, with parameters that lift the
 * depot limit for a refund and skip the question when a gain is taken back.
 */
#include "items/goods/EntityBehaviourUtil.h"

#include <algorithm>
#include <map>

#include "core/grid/CommonItemID.h"
#include "core/news/Messenger.h"
#include "engine/messages/Tell.h"
#include "items/goods/ConsumeMaterial.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ItemInfo.h"
#include "items/town/FeatureAnswers.h"
#include "platform/base/Format.h"
#include "platform/base/Text.h"

namespace {

constexpr size_t idLength = 8, moduleLength = 2;

// The number in one part of an entity id, counted from the end of the id. `missing` when the id is too short.
int Part(const std::string& entityId, size_t toEnd, size_t length, int missing)
{
  // At least 11 characters are needed, so that something is left for the type in front of kind and
  // item.
  if (entityId.size() <= idLength + moduleLength) return missing;
  const size_t end = entityId.size() - toEnd;
  // A length of 0 means everything from the start of the id. "0721111000001" splits into "072",
  // "11" and "11000001". A part that isn't a number gives 0.
  const size_t start = length ? end - length : 0;
  return Text::ToNumber<int>(std::string_view(entityId).substr(start, end - start)).value_or(0);
}

bool IsItemCost(const EntityData& data)
{
  const bool isCost =
      data.behaviourType == EntityBehaviourType::Consume || data.behaviourType == EntityBehaviourType::Reduce;
  return isCost && data.moduleType == EntityBehaviourModuleType::Item;
}

std::vector<int> LastFlowers(const EntityList& costs)
{
  std::vector<int> flowers;
  for (const EntityData& cost : costs) {
    if (EntityBehaviourUtil::ConsumeLastFlower(cost)) flowers.push_back(cost.itemDefId);
  }
  return flowers;
}

}  // namespace

std::string EntityBehaviourUtil::GenerateEntityId(EntityBehaviourType actionType,
                                                  EntityBehaviourModuleType moduleType, int itemDefId)
{
  return Format("{0:000}{1:00}{2:00000000}", {IntValue(actionType), IntValue(moduleType), itemDefId});
}

EntityBehaviourType EntityBehaviourUtil::BehaviourType(const std::string& entityId)
{
  return static_cast<EntityBehaviourType>(Part(entityId, idLength + moduleLength, 0, -1));
}

EntityBehaviourModuleType EntityBehaviourUtil::ModuleType(const std::string& entityId)
{
  return static_cast<EntityBehaviourModuleType>(Part(entityId, idLength, moduleLength, 0));
}

int EntityBehaviourUtil::ItemDefId(const std::string& entityId)
{
  return Part(entityId, 0, idLength, -1);
}

EntityData EntityBehaviourUtil::GenerateDiamondEntity(int count, EntityBehaviourType behaviourType)
{
  return {GenerateEntityId(behaviourType, EntityBehaviourModuleType::Diamond, CommonItemID::Gem), count};
}

EntityData EntityBehaviourUtil::GemPrice(int count)
{
  return GenerateDiamondEntity(count, EntityBehaviourType::Consume);
}

void EntityBehaviourUtil::GiveBack(const EntityList& paid)
{
  EntityList gains;
  for (const EntityData& cost : paid)
    gains.push_back(EntityManager::GenerateEntity(cost.count, EntityBehaviourType::Gain, cost.moduleType,
                                                  cost.itemDefId));
  EntityManager::Instance()->Do(gains, EntityParam().WithoutAnim().AddAnyWay());
}

void EntityBehaviourUtil::TakeBack(const EntityList& gained)
{
  for (const EntityData& gain : gained) {
    const bool isItem = gain.moduleType == EntityBehaviourModuleType::Item;
    // Items spent since then can't be taken: of a gain of 5 with 3 left, only 3 are asked for.
    // Other kinds are asked for in full.
    const int count = isItem ? std::min(gain.count, gain.currCount()) : gain.count;
    if (count < 1) continue;
    // Applied one by one, so that an entry that is refused doesn't hold back the rest.
    EntityManager::Instance()->Do(
        EntityManager::GenerateEntity(count, EntityBehaviourType::Consume, gain.moduleType, gain.itemDefId),
        EntityParam().WithoutAnim().ConsumeAnyWay());
  }
}

EntityList EntityBehaviourUtil::Owned(const EntityList& costs)
{
  EntityList owned = costs;
  for (EntityData& cost : owned) cost.count = std::min(cost.count, cost.currCount());
  // An entry of 0 must go, or it would equal a stock of 0 and `ConsumeLastFlower` could take it
  // for the last flower.
  std::erase_if(owned, [](const EntityData& cost) { return cost.count < 1; });
  return owned;
}

bool EntityBehaviourUtil::ConsumeLastFlower(const EntityData& tdata)
{
  if (!IsItemCost(tdata)) return false;
  // The cost must equal the stock: with 5 owned, a cost of 5 uses up the kind, 4 leaves one, and 6
  // can't be paid.
  if (!tdata.itemInfo || !tdata.itemInfo->itemDef || tdata.count != tdata.currCount()) return false;
  const int kind = tdata.itemInfo->itemDef->type;
  if (kind != CommonItemID::FieldFlower_SubType && kind != CommonItemID::WaterFlower_SubType) return false;
  return !FeatureAnswers::IsGrowing(tdata.itemDefId);
}

bool EntityBehaviourUtil::KeepsSeeds(const EntityList& costs)
{
  std::map<int, int> given;
  for (const EntityData& cost : costs) {
    // Adds up entries for the same item, so two costs of 3 are judged as 6.
    if (IsItemCost(cost)) given[cost.itemDefId] += cost.count;
  }
  if (FeatureAnswers::KeepsSeeds(given)) return true;
  Tell::Message("common_hint_sowFirst");
  return false;
}

void EntityBehaviourUtil::ConsumeLastFlowerWithWindowTip(const EntityData& data, Delegate<void()> successCall,
                                                         Delegate<void()> failCall)
{
  ConsumeLastFlowerWithWindowTip(EntityList{data}, std::move(successCall), std::move(failCall));
}

void EntityBehaviourUtil::ConsumeLastFlowerWithWindowTip(const EntityList& data, Delegate<void()> successCall,
                                                         Delegate<void()> failCall)
{
  if (!KeepsSeeds(data)) return failCall();
  const std::vector<int> flowers = LastFlowers(data);
  if (flowers.empty()) return successCall();
  // Copies are captured because the answer may come after this method has returned. The broadcast
  // follows `successCall`, so its listeners hear of it after the costs were handed on.
  const auto confirmed = [flowers, successCall] {
    successCall();
    Messenger::Broadcast(EntityBehaviourEvent::ConsumeLastFlower, {flowers});
  };
  ConsumeMaterial::Consume(flowers, confirmed, std::move(failCall));
}

void EntityBehaviourUtil::AskBeforeBuying(const EntityList& costs, const Delegate<void()>& buy)
{
  // With 5 needed and 3 owned, buying the rest still uses up all 3. `Owned` lowers the cost to 3,
  // so that it equals the stock and is recognised.
  ConsumeLastFlowerWithWindowTip(Owned(costs), buy);
}
