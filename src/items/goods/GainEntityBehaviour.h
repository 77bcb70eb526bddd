/*
 * Declares the check and the change for gains, with stateless helpers that DoBehaviour chooses
 * from by module type and that return its result code.
 */
#pragma once

#include "items/goods/EntityBehaviour.h"

// Applies gains: things, currencies, pieces and experience.
class GainEntityBehaviour : public EntityBehaviour {
 public:
  // Can announce a full depot, so it isn't a silent query.
  Result DoCheckBehaviourCondition(const EntityData& data, const EntityParam& param) override;
  Result DoBehaviour(const EntityData& data, const EntityParam& param) override;
};

struct GainItemBehaviour {
  static DepotEntityBehaviourType AddItem(int itemDefId, int count, bool hasAnim, Vec3 animStartPos);
};

struct GainGameCurrencyBehaviour {
  static DepotEntityBehaviourType AddGameCurrency(int currencyDefId, int count, bool hasAnim,
                                                  Vec3 animStartPos);
  // Takes the whole entry because it needs entityId besides the item id and the count.
  static DepotEntityBehaviourType AddDebris(const EntityData& tdata, bool hasAnim, Vec3 animStartPos);
};

struct GainExperinceBehaviour {
  static DepotEntityBehaviourType AddExp(int count, bool hasAnim, Vec3 animStartPos);
};

struct GainFriendValueBehaviour {
  static DepotEntityBehaviourType AddFriendValue(int itemDefId, int count);
};
