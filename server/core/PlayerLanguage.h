#pragma once

#include <string>

#include "platform/base/Reflected.h"

// In which language a player reads, as `Vd_game_languageConfig::form` names it.
// `World::LanguageOf` tells it.
struct PlayerLanguage {
  std::string form = "en";
  REFLECTED_RECORD
};
