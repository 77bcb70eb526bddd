#include "hud/UserLevelUpInfo.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Text.h"

UserLevelUpInfo::UserLevelUpInfo(int level)
    : level(std::min(level, UserDataManager::GetMaxLevel())),
      isMaxLevel(this->level == UserDataManager::GetMaxLevel())
{
  const auto* steps = ConfigManager::Find(&Module_profile_levelConfig::level, this->level);
  const auto* bonus = ConfigManager::Find(&Module_profile_levelup_bonusConfig::level, this->level);
  if (steps) maxExp = steps->exp;
  if (!bonus) return;
  InitRewards(*bonus);
  InitUnlock(*bonus);
}

// In `isNews` the marks for the rewards come after those for the unlocked things.
void UserLevelUpInfo::InitRewards(const Module_profile_levelup_bonusConfig& row)
{
  const size_t unlocked = std::min(row.unlockResources.size(), row.counts.size());
  for (size_t i = 0; i < row.rewards.size() && !row.rewards[i].entityID.empty(); i++) {
    const bool isNew = unlocked + i < row.isNews.size() && row.isNews[unlocked + i] == 1;
    listRewards.push_back({EntityData(row.rewards[i].entityID, row.rewards[i].value), isNew});
  }
}

void UserLevelUpInfo::InitUnlock(const Module_profile_levelup_bonusConfig& row)
{
  const size_t count = std::min({row.unlockResources.size(), row.counts.size(), row.isNews.size()});
  for (size_t i = 0; i < count; i++) {
    const int item = Text::ToNumber<int>(row.unlockResources[i]).value_or(-1);
    if (item != -1) listUnlcok.push_back({item, row.counts[i], row.isNews[i] == 1});
  }
}
