/*
 * Passes when the player's level is at least `count`, which holds a level here, not a quantity.
 * Carrying it out takes nothing and only repeats the check.
 */
#include "items/goods/ReachLevelEntityBehaviour.h"

#include "items/town/UserDataManager.h"

EntityBehaviour::Result ReachLevelEntityBehaviour::DoCheckBehaviourCondition(const EntityData& data,
                                                                             const EntityParam&)
{
  return UserDataManager::Instance()->UserLevel() >= data.count ? Result::Success : Result::LevelLowLimit;
}

EntityBehaviour::Result ReachLevelEntityBehaviour::DoBehaviour(const EntityData& data,
                                                               const EntityParam& param)
{
  return DoCheckBehaviourCondition(data, param);
}
