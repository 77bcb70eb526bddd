#pragma once

#include <string>

#include "platform/base/Reflected.h"

// The language in which a player reads, as `Vd_game_languageConfig::form` names it. Get it by
// `World::LanguageOf`.
struct PlayerLanguage {
  std::string form = "en";
  REFLECTED_RECORD
};
