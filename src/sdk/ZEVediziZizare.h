#pragma once

#include <string>

// Tells the kits for advertising and the social network of a few turning points: that a player came, plays,
// has learnt the game, has paid. Nothing comes back.
struct ZEVediziZizare {
  static inline bool enableAttribution = true, enableSocial = true;  // scripts may switch them off

  static std::string Get_Device_ID();
  static std::string GetIMEI();

  static void Init();
  static void LogRegister();
  static void LogGameLoggedIn();
  static void LogTutorialComplete();
  static void LogLevelUp(int level);  // only the tenth is told
  static void LogPurchase(const std::string& currency, const std::string& costNum,
                          const std::string& productId);
};
