#pragma once

// Not built yet: tells advertisers who came through them.

struct ZEVediziZizare {
  static void LogRegister() {}
  static void LogGameLoggedIn() {}
  static void LogTutorialComplete() {}
};
