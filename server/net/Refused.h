#pragma once

// The codes for refused calls. The game has a reaction for each of these. A feature defines its own codes in
// its source file. A code without a row in `Vd_errorcodeConfig` sends the game back to the login.
enum ErrorCode {
  NotPossible = 20001,  // unknown call, or wrong parameters
  OldBatch = 20005,
  OtherDevice = 20010,
  NoSuchTown = 20014,
  LoginExpired = 20050,
  NotEnough = 30105,
};

// Thrown by functions that answer calls. The call fails with this code and changes nothing.
struct Refused {
  int code = NotPossible;
};
