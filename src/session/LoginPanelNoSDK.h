#pragma once

#include "engine/windows/UIBasePanel.h"
#include "net/Request.h"
#include "platform/widgets/InputField.h"

struct GameLoginAck;

// Logs in with a name, without any account.
class LoginPanelNoSDK : public UIBasePanel {
  REFLECTED
 public:
  Ref<InputField> UserNameInput, PasswordInput;  // any password will do, but not an empty one
  Ref<EventListener> LoginBtn;

  void OnOpen(const Args& args) override;
  static void Login(const std::string& userName, const ServiceSuccess& success, const ServiceFail2& fail);

 protected:
  void Awake() override;

 private:
  void handleLogin(Object* button);
  void onLoginSucceed(const std::shared_ptr<GameLoginAck>& ack);
  void onLoginFailed(FailResponse& response);
  void EnableButton(bool isEnabled);

  std::string userName_;  // the player who is logging in
};
