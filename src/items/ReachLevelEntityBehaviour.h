#pragma once

#include "items/EntityBehaviour.h"

// A level that the player must have reached.
class ReachLevelEntityBehaviour : public EntityBehaviour {
 public:
  Result DoCheckBehaviourCondition(const EntityData& data, const EntityParam& param) override;
  Result DoBehaviour(const EntityData& data, const EntityParam& param) override;
};
