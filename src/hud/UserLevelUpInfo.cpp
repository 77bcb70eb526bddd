/*
 * Describes one level by looking up its rows in the config tables. InitWithLevel has to run first:
 * it picks the level and fills both lists from the bonus row, while maxExp looks up its own row at
 * each call and gives 0 if there is none.
 */
#include "hud/UserLevelUpInfo.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Text.h"

int UserLevelUpInfo::maxExp() const
{
  const auto* steps = ConfigManager::Find(&Module_profile_levelConfig::level, m_Level);
  return steps ? steps->exp : 0;
}

void UserLevelUpInfo::InitWithLevel(int level)
{
  const int highest = UserDataManager::Instance()->GetMaxLevel();
  // Levels past the end are cut: if the highest is 50 and the player has reached it, -1 leads to
  // 51 and then to 50.
  m_Level = std::min(level == -1 ? UserDataManager::Automatic()->UserLevel() + 1 : level, highest);
  m_IsMaxLevel = m_Level == highest;
  // Cleared before the lookup, so a level without a bonus row has empty lists even if this object
  // described another level before.
  m_ListRewards.clear();
  m_ListUnlock.clear();
  const auto* bonus = ConfigManager::Find(&Module_profile_levelup_bonusConfig::level, m_Level);
  if (!bonus) return;
  __InitRewards(*bonus);
  __InitUnlock(*bonus);
}

// At the highest level this returns that same level again, not null.
UserLevelUpInfoPtr UserLevelUpInfo::GetNextUserLevelUpInfo() const
{
  const auto next = std::make_shared<UserLevelUpInfo>();
  next->InitWithLevel(m_Level + 1);
  return next;
}

// In `isNews` the marks for the rewards come after those for the unlocked things.
void UserLevelUpInfo::__InitRewards(const Module_profile_levelup_bonusConfig& row)
{
  const size_t unlocked = std::min(row.unlockResources.size(), row.counts.size());
  // The first reward without an ID ends the list. With three unlocked things, the mark of reward 0
  // is isNews[3]; a missing mark means not new.
  for (size_t i = 0; i < row.rewards.size() && !row.rewards[i].entityID.empty(); i++) {
    const bool isNew = unlocked + i < row.isNews.size() && row.isNews[unlocked + i] == 1;
    m_ListRewards.push_back({EntityData(row.rewards[i].entityID, row.rewards[i].value), isNew});
  }
}

void UserLevelUpInfo::__InitUnlock(const Module_profile_levelup_bonusConfig& row)
{
  const size_t count = std::min({row.unlockResources.size(), row.counts.size(), row.isNews.size()});
  for (size_t i = 0; i < count; i++) {
    const int item = Text::ToNumber<int>(row.unlockResources[i]).value_or(-1);
    // An ID that isn't a number is skipped, but the index moves on, so counts and marks still
    // match their things.
    if (item != -1) m_ListUnlock.push_back({item, row.counts[i], row.isNews[i] == 1});
  }
}
