#pragma once

#include <string>

#include "core/news/GameMode.h"

// What lower folders may ask of the session: whose town is shown, and the ways back to the login.
// `DataManager` implements these functions.
struct Session {
  static GameMode Mode();
  static bool Available();
  static void ReturnBackToLogin(const std::string& errorCode, const std::string& overrideMsg,
                                bool forcePopDialog);
  static void AccountOnOtherDevicesAndShowNewGameDialog();
};
