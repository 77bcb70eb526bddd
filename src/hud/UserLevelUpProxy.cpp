/*
 * Gives out level descriptions, one object per level, which all callers share.
 */
#include "hud/UserLevelUpProxy.h"

#include <algorithm>

#include "items/town/UserDataManager.h"

int UserLevelUpProxy::UserLevel() const
{
  const auto& user = UserDataManager::Same(mode)->user;
  // Without a user record the player counts as level 1.
  return user ? user->level : 1;
}

UserLevelUpInfoPtr UserLevelUpProxy::GetUserLevelUpInfo(int level)
{
  const int wanted =
      std::min(level == -1 ? UserLevel() + 1 : level, UserDataManager::Same(mode)->GetMaxLevel());
  // The level was cut before this lookup, so all levels beyond the highest share its entry. The
  // reference lets the assignment below fill the map.
  auto& info = m_DicUserLevelUpInfo[wanted];
  if (info) return info;
  info = std::make_shared<UserLevelUpInfo>();
  info->InitWithLevel(wanted);
  return info;
}

std::vector<UserLevelUpInfoPtr> UserLevelUpProxy::GetRangeUserLevelUpInfo(int newLevel, int oldLevel)
{
  const int top =
      std::min(newLevel == -1 ? UserLevel() : newLevel, UserDataManager::Same(mode)->GetMaxLevel());
  // The old level itself is left out: 7 and 4 give 7, 6, 5. Without arguments only the player's
  // present level remains, and at level 1 nothing.
  const int bottom = std::max(1, oldLevel == -1 ? top - 1 : oldLevel);
  std::vector<UserLevelUpInfoPtr> levels;
  for (int level = top; level > bottom; level--) levels.push_back(GetUserLevelUpInfo(level));
  return levels;
}
