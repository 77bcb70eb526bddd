#pragma once

// What a call is refused with. The game has a reaction for each of these numbers. A feature names its own in
// its file; without a row in `Vd_errorcodeConfig` the game goes back to the login.
enum ErrorCode {
  NotPossible = 20001,  // a call that nobody answers yet, or parameters that don't fit
  OldBatch = 20005,
  OtherDevice = 20010,
  NoSuchTown = 20014,
  LoginExpired = 20050,
  NotEnough = 30105,
};

// Thrown by whoever answers a call: the call fails with the code and leaves everything as it was.
struct Refused {
  int code = NotPossible;
};
