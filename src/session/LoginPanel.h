#pragma once

#include "engine/UIBasePanel.h"
#include "platform/widgets/Label.h"

// Logs in by itself with an account of the maker's service, and tells how far it has come.
class LoginPanel : public UIBasePanel {
  REFLECTED
 public:
  void OnOpen(const Args& args) override;

 private:
  void handleLogin();
  void SDKInitCallBack(bool isLogin, int errorCode, const std::string& errorMsg);
  void onLoginSucceed(const Value& value);
  void onLoginFailed(int code, const std::string& msg);
  void Say(const std::string& textId, const Args& parts = {});

  Ref<Label> txtInfo;
};
