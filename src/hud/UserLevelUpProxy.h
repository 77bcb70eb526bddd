#pragma once

#include <map>

#include "core/Proxy.h"
#include "hud/UserLevelUpInfo.h"

// What each level brings, worked out when it is first asked for.
class UserLevelUpProxy : public Proxy<UserLevelUpProxy> {
 public:
  UserLevelUpInfoPtr GetUserLevelUpInfo(int level = -1);  // by default the next one
  // The levels that were reached since the old one, the highest first.
  std::vector<UserLevelUpInfoPtr> GetRangeUserLevelUpInfo(int newLevel = -1, int oldLevel = -1);

 private:
  int UserLevel() const;

  std::map<int, UserLevelUpInfoPtr> m_DicUserLevelUpInfo;
};
