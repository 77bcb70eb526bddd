#pragma once

#include "items/EntityBehaviour.h"

// Things and currencies that the player pays.
class ReduceEntityBehaviour : public EntityBehaviour {
 public:
  Result DoCheckBehaviourCondition(const EntityData& data, const EntityParam& param) override;
  Result DoBehaviour(const EntityData& data, const EntityParam& param) override;
};

struct ReduceGameCurrencyBehaviour {
  static DepotEntityBehaviourType CheckReduceGameCurrency(int currencyDefId, int count);
  // Leads the player to the store when there is too little.
  static DepotEntityBehaviourType ReduceGameCurrency(int currencyDefId, int count, Vec3 animStartPos);
};

struct ReduceItemBehaviour {
  static DepotEntityBehaviourType ReduceItem(int itemDefId, int count, bool hasAnim, Vec3 animStartPos);
};
