/*
 * Translates the kit's calls into calls of static Java methods by name. Most go through Call,
 * which puts the activity in front of the arguments, and Outside::Call carries them out. Nothing
 * waits here for a login or payment, as those answers come later as messages.
 */
#include "sdk/QbSdkAndroidImpl.h"

#include "platform/base/Reflection.h"
#include "platform/outside/Outside.h"

REFLECT(QbSdkAndroidImpl, AbsQbSdk)

Value QbSdkAndroidImpl::Call(const char* method, const Args& arguments)
{
  Args all{Value()};  // the Android activity; it exists only on a phone
  // So pay sends the activity at 0, the product id at 1 and the pay type at 2.
  all.insert(all.end(), arguments.begin(), arguments.end());
  return Outside::Call(className, method, all);
}

void QbSdkAndroidImpl::initSDK(const std::string& cpId, const std::string& cpKey, int gameId)
{
  Call("initSdk", {cpId, cpKey, gameId});
}

void QbSdkAndroidImpl::login()
{
  Call("login");
}

bool QbSdkAndroidImpl::logout()
{
  // The one method here whose returned value is used.
  return Call("logout").As<bool>();
}

void QbSdkAndroidImpl::setLogState(bool isOutput)
{
  // Goes around Call, so no activity is added and isOutput is the first argument.
  Outside::Call(className, "setLogState", {isOutput});
}

void QbSdkAndroidImpl::openSocial()
{
  Call("openSocial");
}

void QbSdkAndroidImpl::openService()
{
  Call("openService");
}

void QbSdkAndroidImpl::switchLanguage()
{
  Call("switchLanguage");
}

void QbSdkAndroidImpl::switchAccount()
{
  Call("switchAccount");
}

void QbSdkAndroidImpl::bindAccount()
{
  Call("bindAccount");
}

void QbSdkAndroidImpl::pay(const std::string& productId, QbPayType payType)
{
  // Java gets the number of the enum, such as 1 for GooglePay.
  Call("pay", {productId, static_cast<int>(payType)});
}

void QbSdkAndroidImpl::checkOrder()
{
  Call("checkOrder");
}

void QbSdkAndroidImpl::registerPush(QbPushMode mode)
{
  Call("registerPush", {static_cast<int>(mode)});
}

void QbSdkAndroidImpl::loginFacebook()
{
  Call("loginFacebook");
}

void QbSdkAndroidImpl::setServer(QbServerType serverType)
{
  Call("setServer", {static_cast<int>(serverType)});
}
