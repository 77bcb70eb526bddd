#pragma once

#include <memory>
#include <vector>

#include "config/data/player.h"
#include "items/goods/EntityData.h"

struct UserLevelUpRewardItem {
  EntityData entityData;
  bool isNew = false;
};
struct UserLevelUpUnlockItem {
  int itemDefId = 0, count = 0;
  bool isNew = false;
};

// What the player gets with a level: rewards and unlocked things.
class UserLevelUpInfo {
 public:
  int level() const { return m_Level; }
  bool isMaxLevel() const { return m_IsMaxLevel; }
  int maxExp() const;
  const std::vector<UserLevelUpRewardItem>& listRewards() const { return m_ListRewards; }
  const std::vector<UserLevelUpUnlockItem>& listUnlcok() const { return m_ListUnlock; }

  void InitWithLevel(int level);  // -1 is the player's next level
  // What the level after this one brings. Only for scripts.
  std::shared_ptr<UserLevelUpInfo> GetNextUserLevelUpInfo() const;

 private:
  void __InitRewards(const Module_profile_levelup_bonusConfig& row);
  void __InitUnlock(const Module_profile_levelup_bonusConfig& row);

  int m_Level = 0;
  bool m_IsMaxLevel = false;
  std::vector<UserLevelUpRewardItem> m_ListRewards;
  std::vector<UserLevelUpUnlockItem> m_ListUnlock;
};
using UserLevelUpInfoPtr = std::shared_ptr<UserLevelUpInfo>;
