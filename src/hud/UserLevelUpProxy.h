#pragma once

#include <map>

#include "core/news/Proxy.h"
#include "hud/UserLevelUpInfo.h"

// What each level brings. It is read from the tables when it is first needed.
class UserLevelUpProxy : public Proxy<UserLevelUpProxy> {
 public:
  UserLevelUpInfoPtr GetUserLevelUpInfo(int level = -1);  // the next level if there is no argument
  // All levels above `oldLevel` up to `newLevel`, the highest first.
  std::vector<UserLevelUpInfoPtr> GetRangeUserLevelUpInfo(int newLevel = -1, int oldLevel = -1);

 private:
  int UserLevel() const;

  std::map<int, UserLevelUpInfoPtr> m_DicUserLevelUpInfo;
};
