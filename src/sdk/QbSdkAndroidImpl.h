/*
 * Declares the Android side of AbsQbSdk. The overrides send calls out, while answers arrive
 * through the callback functions inherited from the base, so a new kind of answer must be added
 * there.
 */
#pragma once

#include "platform/base/Value.h"
#include "sdk/AbsQbSdk.h"

// The kit on Android: static methods of a Java class. Their first argument is the running activity.
class QbSdkAndroidImpl : public AbsQbSdk {
  REFLECTED
 public:
  // Both Call and setLogState address the Java class by this full name.
  static inline const std::string className = "com.quorbel.sdk.unity.QbSDKUnityBridge";

  void initSDK(const std::string& cpId, const std::string& cpKey, int gameId) override;
  void login() override;
  bool logout() override;
  void setLogState(bool isOutput) override;
  void openSocial() override;
  void openService() override;
  void switchLanguage() override;
  void switchAccount() override;
  void bindAccount() override;
  void pay(const std::string& productId, QbPayType payType) override;
  void checkOrder() override;
  void registerPush(QbPushMode mode) override;
  void loginFacebook() override;
  void setServer(QbServerType serverType) override;

 private:
  // Give the arguments without the activity; adding it would shift the others by one.
  static Value Call(const char* method, const Args& arguments = {});
};
