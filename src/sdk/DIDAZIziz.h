#pragma once

// Not built yet: accounts of the maker's own service. Until then it says that there are none.

#include <string>

#include "core/Singleton.h"
#include "platform/base/Delegate.h"
#include "platform/base/Reflected.h"

// How somebody logged in there.
struct SDKLoginAck {
  REFLECTED_RECORD
  std::string msg;
  int code = 0, timestamp = 0;
  std::string sdk_id, fb_id, gg_id, gc_id, qb_id, token;
  int operation_type = 0;
};

class DIDAZIziz : public SingletonProvider<DIDAZIziz> {
 public:
  using LoginCallback = Delegate<void(bool isLogin, int errorCode, const std::string& errorMsg)>;

  SDKLoginAck sdkLoginRet;
  bool isFbLogin = false;  // known to a social network

  bool Init_SDK(bool isGooglePlay, const LoginCallback& callback)
  {
    callback(false, -1, "no accounts");
    return true;
  }

  bool IsReady() const { return false; }
  void Account_Binding() {}  // keeps the town under an account
  void Account_Switch() {}

  // The friends from there.
  void FB_UpdateFriendList(const Delegate<void()>& callback) { callback(); }
  void ClearFBFriendList() {}
};
