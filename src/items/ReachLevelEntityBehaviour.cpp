/*
 * Compares the player's level with the entry's count; applying the requirement only repeats this
 * check, since nothing is given or taken.
 */
#include "items/ReachLevelEntityBehaviour.h"

#include "items/UserDataManager.h"

EntityBehaviour::Result ReachLevelEntityBehaviour::DoCheckBehaviourCondition(const EntityData& data,
                                                                             const EntityParam&)
{
  const auto& user = UserDataManager::Instance()->user;
  // Without a user the level counts as not reached.
  return user && user->level >= data.count ? Result::Success : Result::LevelLowLimit;
}

EntityBehaviour::Result ReachLevelEntityBehaviour::DoBehaviour(const EntityData& data,
                                                               const EntityParam& param)
{
  return DoCheckBehaviourCondition(data, param);
}
