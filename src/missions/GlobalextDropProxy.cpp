/*
 * Counts what the player does and hands out the presents whose number is reached. `Init` takes the
 * list from the server, and `UpdateCondition` then adds each action to the entry of its own type
 * and to the one under `All`.
 */
#include "missions/GlobalextDropProxy.h"

#include "core/news/SessionParts.h"
#include "items/goods/EntityManager.h"
#include "items/town/DataUtility.h"
#include "net/GameInitAck.h"

REGISTER SessionParts::Holder(HolderPlace::ExtraDrop, [] { return GlobalextDropProxy::Automatic(); });

void GlobalextDropProxy::Init(const GameInitAck& ack)
{
  dropList = ack.dropList;
}

int GlobalextDropProxy::ToDropType(MissionConditionType conditionType) const
{
  using Type = MissionConditionType;
  switch (conditionType) {
    case Type::DisplayFlower:
      return DisplayFlowerDropType;
    case Type::CollectFlower:
      return CollectFlowerDropType;
    case Type::CollectTree:
      return CollectTreeDropType;
    case Type::CollectFlowerArrangement:
      return CollectFlowerArrangementDropType;
    case Type::CollectProduct:
      return CollectProductDropType;
    case Type::ExpandHome:
      return ExpandHomeDropType;
    default:
      return 0;
  }
}

void GlobalextDropProxy::UpdateCondition(MissionConditionType conditionType, int count)
{
  const int dropType = ToDropType(conditionType);
  // An action without a drop type isn't counted under `All` either.
  if (dropType == 0) return;
  for (const int type : {dropType, All}) {
    const auto* drop = dropList.Get(type);
    if (drop && *drop) Count(**drop, count);
  }
}

void GlobalextDropProxy::Count(Vo::GlobalDrop& drop, int count)
{
  const int old = drop.behaviour;
  drop.behaviour += count;
  if (!drop.drops) return;
  for (const auto& [key, promised] : drop.drops->behaviourDrop) {
    // Only the step that reaches the number gives the present. With a `needCount` of 10, going
    // from 9 to 10 or from 8 to 12 gives it, but going from 10 to 11 doesn't.
    if (!promised || old >= promised->needCount || drop.behaviour < promised->needCount) continue;
    EntityManager::Instance()->Do(DataUtility::ConvertToEntityList(promised->extDrop),
                                  EntityParam().AddAnyWay());
  }
}
