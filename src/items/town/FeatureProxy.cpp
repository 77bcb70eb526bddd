/*
 * Compares a level with the rows of the unlock table. LevelToAsk first replaces ownLevel with the
 * level of the player in the holder's own mode, so other levels can be asked about too.
 */
#include "items/town/FeatureProxy.h"

#include "config/ConfigManager.h"
#include "config/data/player.h"
#include "items/town/UserDataManager.h"

int FeatureProxy::LevelToAsk(int level) const
{
  if (level != ownLevel) return level;
  return UserDataManager::Same(mode)->UserLevel();
}

bool FeatureProxy::IsAvailable(FeatureCategory cat, int level) const
{
  const auto* row = ConfigManager::Find(&Vd_game_system_unlockConfig::sysId, static_cast<int>(cat));
  // A feature without a row is closed at every level.
  return row && LevelToAsk(level) >= row->level;
}

std::vector<FeatureCategory> FeatureProxy::AvailableFeatures(int level) const
{
  const int reached = LevelToAsk(level);
  std::vector<FeatureCategory> open;
  for (const auto* row : ConfigManager::FindAll<Vd_game_system_unlockConfig>(
           [&](const auto& feature) { return feature.level <= reached; })) {
    open.push_back(static_cast<FeatureCategory>(row->sysId));
  }
  return open;
}

int FeatureProxy::GetAvailableLevel(FeatureCategory cat) const
{
  const auto* row = ConfigManager::Find(&Vd_game_system_unlockConfig::sysId, static_cast<int>(cat));
  // Don't compare a level with this -1, as each level would seem high enough. IsAvailable handles
  // that case.
  return row ? row->level : -1;
}
