#pragma once

// Not built yet: the player's settings, apart from the language.

#include "config/ConfigManager.h"
#include "platform/device/Preferences.h"

class SettingProxy {
 public:
  static SettingProxy* Instance()
  {
    static SettingProxy proxy;
    return &proxy;
  }
  // The first language of the table until the player chooses one.
  int LanguageIndex() const
  {
    if (Preferences::Has(language)) return Preferences::GetInt(language);
    const auto* first = ConfigManager::Find<Vd_game_languageConfig>();
    return first ? first->indexId : 1;
  }
  void SetLanguageIndex(int index) { Preferences::SetInt(language, index); }

 private:
  static constexpr const char* language = "LANGUAGE";
};
