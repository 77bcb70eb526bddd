#pragma once

#include <memory>
#include <vector>

#include "config/data/player.h"
#include "items/goods/EntityData.h"

// What the player gets with a level: rewards and unlocked things.
class UserLevelUpInfo {
 public:
  struct UserLevelUpRewardItem {
    EntityData entityData;
    bool isNew = false;
  };
  struct UserLevelUpUnlockItem {
    int itemDefId = 0, count = 0;
    bool isNew = false;
  };

  explicit UserLevelUpInfo(int level);

  int level;
  bool isMaxLevel;
  int maxExp = 0;
  std::vector<UserLevelUpRewardItem> listRewards;
  std::vector<UserLevelUpUnlockItem> listUnlcok;

 private:
  void InitRewards(const Module_profile_levelup_bonusConfig& row);
  void InitUnlock(const Module_profile_levelup_bonusConfig& row);
};
using UserLevelUpInfoPtr = std::shared_ptr<UserLevelUpInfo>;
