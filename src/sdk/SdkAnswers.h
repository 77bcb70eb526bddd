#pragma once

#include <string>

#include "platform/base/Reflected.h"

// The answers of the account and payment kit. Their JSON has the same names. Code 0 means success.

struct SDKInitAck {
  REFLECTED_RECORD
  std::string msg;
  int code = 0, timestamp = 0;
};

// The answer to a login. The game server gets the whole record.
struct SDKLoginAck {
  REFLECTED_RECORD
  std::string msg;
  int code = 0, timestamp = 0;
  std::string sdk_id;                      // the id of the account
  std::string fb_id, gg_id, gc_id, qb_id;  // linked accounts of other services
  std::string token;
  int operation_type = 0;  // 5: login into the game; 1 to 4: change to an account of this type
};

// An account of another service was linked with the player's.
struct SDKAccountBindAck {
  REFLECTED_RECORD
  std::string msg;
  int code = 0, timestamp = 0;
  std::string sdk_id, fb_id, gg_id, gc_id, qb_id;
  int platform = 0;  // the type of the linked account
};

// The result of a purchase, or of an older one that was found unfinished.
struct SDKPayAck {
  REFLECTED_RECORD
  std::string msg;
  int code = 0, timestamp = 0;
  std::string sdk_id;
  int game_id = 0;
  std::string game_product_id, qb_order_id, pay_type;
  std::string currency, amount;  // the price that was paid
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
