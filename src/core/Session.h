#pragma once

#include <string>

#include "core/GameMode.h"

// The session as the folders below it see it: whose town is shown, and the ways back to the login. What these
// do is told where they are defined, by `DataManager`.
struct Session {
  static GameMode Mode();
  static bool Available();
  static void ReturnBackToLogin(const std::string& errorCode, const std::string& overrideMsg,
                                bool forcePopDialog);
  static void AccountOnOtherDevicesAndShowNewGameDialog();
};
