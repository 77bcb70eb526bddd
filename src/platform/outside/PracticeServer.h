#pragma once

#include <functional>
#include <string>

#include "platform/base/Json.h"

// Where the stand-ins keep accounts and orders. The game names it, and the session by which it knows whose
// town is played.
struct PracticeServer {
  static inline std::string address;  // "" for none: then nothing is kept
  static inline std::string session;

  // A none for the answer when nobody can be reached.
  static void Ask(const std::string& what, const Json& question,
                  const std::function<void(const Json&)>& answered);
};
