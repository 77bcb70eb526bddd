#pragma once

#include "items/goods/DepotEntityBehaviourType.h"
#include "items/goods/EntityData.h"
#include "items/goods/EntityParam.h"

// Checks and applies the gains, costs or requirements of one type. `EntityManager` has one object for each
// type.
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
