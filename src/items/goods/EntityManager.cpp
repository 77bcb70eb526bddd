/*
 * Checks gains, costs and requirements, and applies them through the behaviour registered for
 * their type. `Do` first lets `EntityBehaviourUtil` ask about last flowers; `doImp` then checks
 * the conditions, applies the entries and calls `OnSucces` if all of them succeeded. For a list,
 * `canApply` also plays the item stocks through before `doAll`, so that a cost too high for the
 * stock is found before the first entry is applied. `ChangeDiamond`, `ChangeToken` and `ChangeExp`
 * go straight to the behaviour and skip these checks.
 */
#include "items/goods/EntityManager.h"

#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <limits>

#include "core/grid/CommonItemID.h"
#include "core/news/Messenger.h"
#include "items/goods/DepotEvent.h"
#include "items/goods/DepotProxy.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/FlightQueue.h"
#include "items/goods/GainEntityBehaviour.h"
#include "items/goods/ItemProxy.h"
#include "items/goods/ReachLevelEntityBehaviour.h"
#include "items/goods/ReduceEntityBehaviour.h"
#include "items/town/FeatureAnswers.h"
#include "platform/base/Log.h"
#include "platform/base/Random.h"

namespace {

bool IsCost(const EntityData& data)
{
  return data.behaviourType == EntityBehaviourType::Reduce ||
         data.behaviourType == EntityBehaviourType::Consume;
}

EntityBehaviourType PayOrGain(int number)
{
  // Zero would become a cost of nothing, so the callers return before they get here with it.
  return number < 1 ? EntityBehaviourType::Consume : EntityBehaviourType::Gain;
}

}  // namespace

EntityManager::EntityManager()
{
  using enum EntityBehaviourType;
  RegisterEntityBehaviour(ReachLevel, std::make_shared<ReachLevelEntityBehaviour>());
  RegisterEntityBehaviour(Consume, std::make_shared<ReduceEntityBehaviour>());
  RegisterEntityBehaviour(Reduce, std::make_shared<ReduceEntityBehaviour>());
  RegisterEntityBehaviour(Gain, std::make_shared<GainEntityBehaviour>());
}

void EntityManager::RegisterEntityBehaviour(EntityBehaviourType behaviourType,
                                            std::shared_ptr<EntityBehaviour> behaviour)
{
  // A null behaviour is ignored, and a second one for the same type replaces the first.
  if (behaviour) m_DicBehaviour[behaviourType] = std::move(behaviour);
}

void EntityManager::Merge(EntityList& merged, const EntityData& data)
{
  // Type, kind and item must all agree, so a gain and a cost of one thing stay apart, while costs
  // of 3 and 4 become one of 7.
  const auto same = std::find_if(merged.begin(), merged.end(), [&](const EntityData& other) {
    return other.behaviourType == data.behaviourType && other.moduleType == data.moduleType &&
           other.itemDefId == data.itemDefId;
  });
  if (same == merged.end()) {
    merged.push_back(data);
  } else {
    same->count += data.count;
  }
}

void EntityManager::Do(const EntityData& ed, const EntityParam& param)
{
  // Holds copies of the entry and the parameters, because the player may answer after `Do` has
  // returned.
  const auto apply = [this, ed, param] { doImp(ed, param); };
  // Skips the seed check as well as the question.
  if (param.ConditionParam.consumeAnyWay) return apply();
  EntityBehaviourUtil::ConsumeLastFlowerWithWindowTip(ed, apply);
}

void EntityManager::Do(const EntityList& listData, const EntityParam& param)
{
  const auto apply = [this, listData, param] { doImp(listData, param); };
  if (param.ConditionParam.consumeAnyWay) return apply();
  EntityBehaviourUtil::ConsumeLastFlowerWithWindowTip(listData, apply);
}

bool EntityManager::Check(const EntityData& data, const EntityParam& param)
{
  return Passes(checkCondition(data, param));
}

bool EntityManager::Checks(const EntityList& datas, const EntityParam& param)
{
  return Passes(checkConditions(datas, param));
}

EntityManager::Result EntityManager::checkCondition(const EntityData& data, const EntityParam& param) const
{
  const EntityConditionParam& condition = param.ConditionParam;
  // Items are judged by their depot alone, and those without a depot pass. For a list, `canApply`
  // looks at their stock afterwards.
  if (data.moduleType == EntityBehaviourModuleType::Item) {
    return DepotProxy::Instance()->CanDoEntityBehaviour({data}, condition.exceedLimitOnce,
                                                        condition.addAnyWay);
  }
  const auto behaviour = m_DicBehaviour.find(data.behaviourType);
  if (behaviour == m_DicBehaviour.end()) return Result::OtherError;
  return behaviour->second->DoCheckBehaviourCondition(data, param);
}

EntityManager::Result EntityManager::checkConditions(const EntityList& datas, const EntityParam& param) const
{
  const EntityConditionParam& condition = param.ConditionParam;
  // The depots get the whole list at once, so that entries for one depot are added up instead of
  // each being compared with the same stock.
  const Result inDepots =
      DepotProxy::Instance()->CanDoEntityBehaviour(datas, condition.exceedLimitOnce, condition.addAnyWay);
  if (inDepots != Result::Success) return inDepots;
  EntityList merged;
  for (const EntityData& data : datas) {
    // Items were settled above. The others are merged, since two costs of 60 could each pass
    // against 100 although together they need 120.
    if (data.moduleType != EntityBehaviourModuleType::Item) Merge(merged, data);
  }
  for (const EntityData& data : merged) {
    const Result result = checkCondition(data, param);
    if (result != Result::Success) return result;
  }
  return Result::Success;
}

// True for success. Otherwise the player is told.
bool EntityManager::Passes(Result ret) const
{
  if (ret != Result::Success) handleFailRet(ret);
  return ret == Result::Success;
}

void EntityManager::handleFailRet(Result ret) const
{
  // Only a full depot is reported here; other failures end without a message from this method.
  if (ret != Result::FlowerStorageUpperLimit && ret != Result::GoodStorageUpperLimit) return;
  const int type = ret == Result::FlowerStorageUpperLimit ? DepotInfo::FLOWER_DEPOT : DepotInfo::DEPOT;
  const auto depot = DepotProxy::Instance()->GetDepotByDepotType(type);
  if (depot) Messenger::Broadcast(DepotEvent::ShowDepotFullTip, {depot});
}

int EntityManager::doBehaviour(const EntityData& data, const EntityParam& param) const
{
  const auto behaviour = m_DicBehaviour.find(data.behaviourType);
  if (behaviour == m_DicBehaviour.end()) return -1;
  const AnimQueueState queue = param.AnimParam.animQueueState;
  if (queue == AnimQueueState::Begin) FeatureAnswers::QueueFlights(true);
  const Result result = behaviour->second->DoBehaviour(data, param);
  // The result is looked at only after this, so the queue is also closed when the behaviour has
  // failed.
  if (queue == AnimQueueState::End) FeatureAnswers::QueueFlights(false);
  return result == Result::Success ? 0 : -1;
}

bool EntityManager::doImp(const EntityData& data, const EntityParam& param) const
{
  if (!Passes(checkCondition(data, param)) || doBehaviour(data, param) != 0) return false;
  param.OnSucces();
  return true;
}

bool EntityManager::doImp(const EntityList& listData, const EntityParam& param) const
{
  // The order matters: `canApply` may itself call a behaviour, which must not happen for a list
  // that the first check has refused.
  if (!Passes(checkConditions(listData, param)) || !canApply(listData, param)) return false;
  const bool isWhole = doAll(listData, param);
  if (isWhole) param.OnSucces();
  return isWhole;
}

bool EntityManager::doAll(const EntityList& listData, const EntityParam& param) const
{
  // Nothing calls it by name; it has to live until the loop is done.
  const FlightQueue flights;
  const Vec3 start = param.AnimParam.animStartPos;
  const float range = MultiEntityAnimRange;
  EntityParam own = param;
  own.AnimParam.animQueueState = AnimQueueState::None;  // the queue is for the whole list
  bool isWhole = true;
  for (const EntityData& data : listData) {
    // Each entry starts at its own random point around the given one, so that they don't all leave
    // from the same spot. The depth stays.
    own.SpecifyPos({Random::Float(start.x - range, start.x + range),
                    Random::Float(start.y - range, start.y + range), start.z});
    // `&=` still runs the right side after a failure, so later entries are applied too and only
    // the final result turns false.
    isWhole &= doBehaviour(data, own) == 0;
  }
  return isWhole;
}

// Unknown items and costs that no depot limits are not checked. Entries are applied in order, so a gain can
// pay a later cost. When a cost is too high, apply it alone: that takes nothing, but tells the player why.
bool EntityManager::canApply(const EntityList& datas, const EntityParam& param) const
{
  struct Stock {
    // `left` is the running stock and `paid` the sum of costs so far. 64 bits keep sums of several
    // int counts from overflowing.
    std::int64_t left = 0, paid = 0;
  };
  std::unordered_map<int, Stock> stocks;
  // These were given already, so one that is unknown must not keep the others away.
  const bool isGift = param.ConditionParam.addAnyWay && std::ranges::none_of(datas, IsCost);
  // Taken as a copy, because the count is changed below for the cost that is applied alone.
  for (EntityData data : datas) {
    using enum EntityBehaviourModuleType;
    const bool isThing = data.moduleType == Item || data.moduleType == GoodsPackaging;
    const auto item = isThing ? ItemProxy::Instance()->GetItemInfo(data.itemDefId) : nullptr;
    if (!m_DicBehaviour.contains(data.behaviourType) || (isThing && !item)) {
      Log::Write(Log::Level::Error, "unknown gain or cost " + data.entityId);
      if (isGift) continue;
      return false;
    }
    const bool isCost = IsCost(data);
    if (isCost && data.moduleType == CocExperince) return doBehaviour(data, param) == 0;
    if (!isThing) continue;
    // The stock is set from the item only at its first entry; later entries find the running
    // value.
    Stock& stock = stocks.try_emplace(data.itemDefId, Stock{item->itemCount()}).first->second;
    if (data.behaviourType == EntityBehaviourType::Gain) stock.left += data.count;
    if (!isCost) continue;
    stock.left -= data.count;
    stock.paid += data.count;
    if (stock.left >= 0) continue;
    // With 5 owned, costs of 3 and 4 leave -2. The entry goes out with 7, because 4 alone could be
    // paid and would be taken. The sum is capped to fit an int.
    data.count = static_cast<int>(std::min<std::int64_t>(stock.paid, std::numeric_limits<int>::max()));
    return doBehaviour(data, param) == 0;
  }
  return true;
}

int EntityManager::ChangeDiamond(int num, const EntityParam& param)
{
  if (num == 0) return 0;
  // The sign picks the direction and the entry carries the size: -30 becomes a cost of 30. The
  // result is 0 for success and -1 for failure.
  return doBehaviour(EntityBehaviourUtil::GenerateDiamondEntity(std::abs(num), PayOrGain(num)), param);
}

int EntityManager::ChangeToken(int num, const EntityParam& param)
{
  if (num == 0) return 0;
  return doBehaviour(
      GenerateEntity(std::abs(num), PayOrGain(num), EntityBehaviourModuleType::Token, CommonItemID::Token),
      param);
}

int EntityManager::ChangeExp(int exp, const EntityParam& param)
{
  if (exp <= 0) return exp == 0 ? 0 : -1;  // experience can't be taken away
  return doBehaviour(GenerateEntity(exp, EntityBehaviourType::Gain, EntityBehaviourModuleType::Experince, 1),
                     param);
}

EntityData EntityManager::GenerateEntity(int count, EntityBehaviourType btype,
                                         EntityBehaviourModuleType mtype, int itemDefId)
{
  // The constructor of `EntityData` splits this id again and looks up the item.
  return {EntityBehaviourUtil::GenerateEntityId(btype, mtype, itemDefId), count};
}
