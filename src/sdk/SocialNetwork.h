#pragma once

#include <string>

#include "platform/base/Delegate.h"

// The kit of the social network. Its answers come later, and perhaps never.
struct SocialNetwork {
  using Answer = Delegate<void(const std::string& error, const std::string& result)>;  // "" for no error

  static bool isInitialized();
  static bool isLoggedIn();
  static void LogOut();
  // Reports that somebody plays, once the kit has started.
  static void Activate(const Delegate<void()>& done = {});
  static void Restart();                                              // of a kit that runs
  static void RefreshToken(const Answer& answer);                     // with the new token
  static void Query(const std::string& query, const Answer& answer);  // with a JSON text
  static void Invite(const std::string& appLink, const std::string& picture);
};
