#pragma once

// Not built yet: the player's settings. Until then the first language is the chosen one.

#include "config/ConfigManager.h"

class SettingProxy {
 public:
  static SettingProxy* Instance()
  {
    static SettingProxy proxy;
    return &proxy;
  }
  int LanguageIndex() const
  {
    const auto* first = ConfigManager::Find<Vd_game_languageConfig>();
    return first ? first->indexId : 1;
  }
};
