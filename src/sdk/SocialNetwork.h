#pragma once

#include <string>

#include "platform/base/Delegate.h"

// The kit of the social network. Its answers come later, or never.
struct SocialNetwork {
  // `error` is "" after a success.
  using Answer = Delegate<void(const std::string& error, const std::string& result)>;

  static bool isInitialized();
  static bool isLoggedIn();
  static void LogOut();
  // Reports that the player uses the game, when the kit has started.
  static void Activate(const Delegate<void()>& done = {});
  static void Restart();                                              // for a kit that is already running
  static void RefreshToken(const Answer& answer);                     // the answer contains the new token
  static void Query(const std::string& query, const Answer& answer);  // the answer is a JSON text
  static void Invite(const std::string& appLink, const std::string& picture);
};
