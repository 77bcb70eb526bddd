#pragma once

#include "items/goods/EntityBehaviour.h"

// Checks that the player has reached a level.
class ReachLevelEntityBehaviour : public EntityBehaviour {
 public:
  Result DoCheckBehaviourCondition(const EntityData& data, const EntityParam& param) override;
  Result DoBehaviour(const EntityData& data, const EntityParam& param) override;
};
