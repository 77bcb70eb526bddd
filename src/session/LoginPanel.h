#pragma once

#include "engine/windows/UIBasePanel.h"
#include "platform/widgets/Label.h"

struct GameLoginAck;

// Logs in by itself with an account of the maker's service, and tells how far it has come. When that fails,
// or takes too long, a tap begins anew.
class LoginPanel : public UIBasePanel {
  REFLECTED
 public:
  void OnOpen(const Args& args) override;

 private:
  void handleLogin();
  void TryAgain();
  void OfferTap(bool isOffered);
  void SDKInitCallBack(bool isLogin, int errorCode, const std::string& errorMsg);
  void onLoginSucceed(const std::shared_ptr<GameLoginAck>& ack);
  void onTownRefused();
  void onLoginFailed(int code, const std::string& msg);
  void Say(const std::string& textId, const Args& parts = {});

  Ref<Label> txtInfo;
  Ref<Object> tapHint;  // says that a tap begins anew
  int attempt_ = 0;
  bool hasAccount_ = false;  // later answers of the service do nothing
};
