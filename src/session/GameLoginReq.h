#pragma once

#include "net/APINameConst.h"
#include "net/Request.h"
#include "platform/base/Reflected.h"

// The answer to a login.
struct GameLoginAck {
  REFLECTED_RECORD
  std::string WEB_HOST, CDN_HOST;
  int USER_ID = 0;
  std::string TOKEN, LANG;
  int TIME_OFFSET = 0;
  bool IS_COMPRESS = false, IS_INSTALL = false;
};

// Logs in with an account or a name. The answer is only used when the game's version is still current.
class GameLoginReq : public Request {
 public:
  explicit GameLoginReq(Args params) : Request(APINameConst::GameLogin, std::move(params)) {}
  void Do(ServiceSuccess onSuccess = {},
          ServiceFail onFail = {}) override;  // does nothing while somebody is logged in
  void Sucess(const Value& value) override;
  void Abandon() override;  // fails, as the login's button is gray until it ends
};
