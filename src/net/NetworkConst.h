#pragma once

// Result codes of requests: those of the server, and two for requests without an answer.
struct NetworkConst {
  static constexpr int SUCCESS = 0;
  static constexpr int FEATURE_LOCKED = 20000;
  static constexpr int PKGDUPLICATED = 20005;
  static constexpr int TOKEN_INVALID = 20010;  // the account plays on another device
  static constexpr int UnderMaintainance = 20046;
  static constexpr int TOKEN_EXPIRED = 20050;
  static constexpr int ClientVersionLow = 20071;
  static constexpr int OTHER_ERROR_CODE = -2;  // the exchange failed, also when it was repeated
  static constexpr int EMPTY_ERROR_CODE = -3;  // the reply has no element for this request
};
