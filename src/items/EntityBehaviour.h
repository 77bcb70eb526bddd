#pragma once

#include "items/DepotEntityBehaviourType.h"
#include "items/EntityData.h"
#include "items/EntityParam.h"

// Checks and applies the entities of one behaviour type. The entity manager knows one for each type that can
// be done.
class EntityBehaviour {
 public:
  using Result = DepotEntityBehaviourType;

  virtual ~EntityBehaviour() = default;
  virtual Result DoCheckBehaviourCondition(const EntityData& data, const EntityParam& param)
  {
    return Result::Success;
  }
  virtual Result DoBehaviour(const EntityData& data, const EntityParam& param) { return Result::Success; }

  EntityBehaviourType BehaviourType = EntityBehaviourType::None;
};
