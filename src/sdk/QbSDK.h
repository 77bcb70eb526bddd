/*
 * Gives static access to the one kit object, which getInstance creates on first use. The setters
 * store callbacks on it and the other functions forward to it. Most calls only start something,
 * and the result arrives through a callback.
 */
#pragma once

#include <string>

#include "sdk/AbsQbSdk.h"

// The account and payment kit. Set the callback for an answer before you call the kit.
class QbSDK {
 public:
  static AbsQbSdk* getInstance();

  // Replaces the earlier callback, so there is one receiver for each kind of answer.
  static void SetInitCallBack(const QbCallBack& value) { getInstance()->initCallBack = value; }
  // PracticeKit also answers switchAccount and loginFacebook here, and "operation_type" tells them
  // apart.
  static void SetLoginCallBack(const QbCallBack& value) { getInstance()->loginCallBack = value; }
  // May be called several times for one checkOrder, once for each paid order.
  static void SetPayCallBack(const QbCallBack& value) { getInstance()->payCallBack = value; }
  static void SetRegisterPushCallBack(const QbCallBack& value)
  {
    getInstance()->registerPushCallBack = value;
  }
  static void SetSwitchLanguageCallBack(const QbCallBack& value)
  {
    getInstance()->switchLanguageCallBack = value;
  }
  // PracticeKit sends the answer to bindAccount here.
  static void SetModifyUserInfoCallBack(const QbCallBack& value)
  {
    getInstance()->modifyUserInfoCallBack = value;
  }

  static void initSDK(const std::string& cpId, const std::string& cpKey, int gameId)
  {
    getInstance()->initSDK(cpId, cpKey, gameId);
  }
  static void login() { getInstance()->login(); }
  // The result comes back at once, not through a callback.
  static bool logout() { return getInstance()->logout(); }
  static void setLogState(bool isOutput) { getInstance()->setLogState(isOutput); }
  static void openSocial() { getInstance()->openSocial(); }
  static void openService() { getInstance()->openService(); }
  static void switchLanguage() { getInstance()->switchLanguage(); }
  static void switchAccount() { getInstance()->switchAccount(); }
  static void bindAccount() { getInstance()->bindAccount(); }
  // Returning doesn't mean that it is paid; wait for the pay callback.
  static void pay(const std::string& productId, QbPayType payType) { getInstance()->pay(productId, payType); }
  static void checkOrder() { getInstance()->checkOrder(); }
  static void registerPush(QbPushMode mode) { getInstance()->registerPush(mode); }
  static void loginFacebook() { getInstance()->loginFacebook(); }
  static void setServer(QbServerType serverType) { getInstance()->setServer(serverType); }
};
