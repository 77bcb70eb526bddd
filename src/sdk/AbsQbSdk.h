#pragma once

#include <string>

#include "platform/base/Delegate.h"
#include "platform/base/Enum.h"
#include "platform/scene/Component.h"

ENUM(QbPayType, GooglePay = 1, ApplePay = 2)
ENUM(QbPushMode, QbPushModeDevelopment = 1, QbPushModeProduction = 2)
ENUM(QbServerType, QbTestServer = 1, QbDevServer = 2, QbChinaServer = 3, QbOverseasServer = 4,
     QbSoutheastAsiaServer = 5)

using QbCallBack = Delegate<void(const std::string& resultStr)>;  // gets an answer of the kit, as JSON

// Base for the account and payment kit on each kind of device. This class does nothing. Calls return at once.
// The answers come later, as messages to the functions below.
class AbsQbSdk : public Component {
  REFLECTED
 public:
  QbCallBack initCallBack, loginCallBack, payCallBack, registerPushCallBack, switchLanguageCallBack,
      modifyUserInfoCallBack;

  virtual void initSDK(const std::string& cpId, const std::string& cpKey, int gameId) {}
  virtual void login() {}
  virtual bool logout() { return false; }
  virtual void setLogState(bool isOutput) {}
  virtual void openSocial() {}
  virtual void openService() {}
  virtual void switchLanguage() {}
  virtual void switchAccount() {}
  virtual void bindAccount() {}
  virtual void pay(const std::string& productId, QbPayType payType) {}
  virtual void checkOrder() {}
  virtual void registerPush(QbPushMode mode) {}
  virtual void loginFacebook() {}
  virtual void setServer(QbServerType serverType) {}

  void _initSdkCallBack(std::string resultStr) { initCallBack(resultStr); }
  void _loginCallBack(std::string resultStr) { loginCallBack(resultStr); }
  void _payCallBack(std::string resultStr) { payCallBack(resultStr); }
  void _registerPushCallBack(std::string resultStr) { registerPushCallBack(resultStr); }
  void _switchLanguageCallBack(std::string resultStr) { switchLanguageCallBack(resultStr); }
  void _modifyUserInfoCallBack(std::string resultStr) { modifyUserInfoCallBack(resultStr); }
};
