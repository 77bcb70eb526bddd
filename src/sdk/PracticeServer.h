#pragma once

#include <functional>
#include <string>

#include "platform/base/Json.h"

// The practice server as the place where replacements for outside services keep accounts and orders. The game
// sets its address, and the session that tells whose town is played.
struct PracticeServer {
  static inline std::string address;  // "" when there is no server, so nothing is kept
  static inline std::string session;

  // The answer is none when the server can't be reached.
  static void Ask(const std::string& what, const Json& question,
                  const std::function<void(const Json&)>& answered);
};
