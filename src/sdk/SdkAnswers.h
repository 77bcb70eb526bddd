#pragma once

#include <string>

#include "platform/base/Reflected.h"

// What the account and payment kit answers, as JSON with these names. Code 0 means that all went well.

struct SDKInitAck {
  REFLECTED_RECORD
  std::string msg;
  int code = 0, timestamp = 0;
};

// A login. The whole record also travels to the game server.
struct SDKLoginAck {
  REFLECTED_RECORD
  std::string msg;
  int code = 0, timestamp = 0;
  std::string sdk_id;                      // the account
  std::string fb_id, gg_id, gc_id, qb_id;  // accounts of other services that are linked with it
  std::string token;
  int operation_type = 0;  // 5: a login into the game; 1 to 4: a change to an account of that type
};

// An account of another service was linked with the player's.
struct SDKAccountBindAck {
  REFLECTED_RECORD
  std::string msg;
  int code = 0, timestamp = 0;
  std::string sdk_id, fb_id, gg_id, gc_id, qb_id;
  int platform = 0;  // its type
};

// What came of a purchase, or of one that was found unfinished.
struct SDKPayAck {
  REFLECTED_RECORD
  std::string msg;
  int code = 0, timestamp = 0;
  std::string sdk_id;
  int game_id = 0;
  std::string game_product_id, qb_order_id, pay_type;
  std::string currency, amount;  // what was paid
};

// A paid order.
struct PayData {
  int game_id = 0;
  std::string game_product_id, qb_order_id, pay_type;

  PayData() = default;
  explicit PayData(const SDKPayAck& ack) { CopyFormPayAck(ack); }
  void CopyFormPayAck(const SDKPayAck& ack);
};

// A friend in the social network.
struct FBFriendData {
  std::string id, name;
  std::string headUrl;  // the address of the picture
};
