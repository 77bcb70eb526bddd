#pragma once

#include "items/goods/EntityBehaviour.h"

// Applies costs: things and currencies.
class ReduceEntityBehaviour : public EntityBehaviour {
 public:
  Result DoCheckBehaviourCondition(const EntityData& data, const EntityParam& param) override;
  Result DoBehaviour(const EntityData& data, const EntityParam& param) override;
};

struct ReduceGameCurrencyBehaviour {
  static DepotEntityBehaviourType CheckReduceGameCurrency(int currencyDefId, int count);
  // With too little money the player is led to the store.
  static DepotEntityBehaviourType ReduceGameCurrency(int currencyDefId, int count, bool hasAnim,
                                                     Vec3 animStartPos);
};

struct ReduceItemBehaviour {
  static DepotEntityBehaviourType ReduceItem(int itemDefId, int count, bool hasAnim, Vec3 animStartPos);
};
