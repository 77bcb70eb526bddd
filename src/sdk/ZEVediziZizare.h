#pragma once

#include <string>

// Reports a few important events to the kits for advertising and for the social network: the player has come,
// plays, has finished the beginner guidance, or has paid. There are no answers.
struct ZEVediziZizare {
  static inline bool enableAttribution = true, enableSocial = true;  // scripts can switch them off

  static std::string Get_Device_ID();
  static std::string GetIMEI();

  static void Init();
  static void LogRegister();
  static void LogGameLoggedIn();
  static void LogTutorialComplete();
  static void LogLevelUp(int level);  // reports only level 10
  static void LogPurchase(const std::string& currency, const std::string& costNum,
                          const std::string& productId);
};
