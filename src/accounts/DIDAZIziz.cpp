/*
 * Starts QbSDK, logs the player in, and links, switches or leaves accounts. Requests go to the
 * kit, and its answers come back as text to the handlers that `RegisterAllHandler` sets, which
 * read them with `GetSdkAck`. A start runs from `Init_SDK` through `InitSDK` to `InitSdkHandler`,
 * which logs in if a callback is waiting. `LoginHandler` then keeps the answer in `sdkLoginRet`,
 * on which the questions about linked accounts rely. `isLogin` tells whether the login panel still
 * waits, and so whether a result is reported to it.
 */
#include "accounts/DIDAZIziz.h"

#include "config/AppConst.h"
#include "config/VadiriZuz.h"
#include "core/basics/Debug.h"
#include "core/news/Session.h"
#include "core/time/Defer.h"
#include "engine/messages/DialogParam.h"
#include "engine/messages/Tell.h"
#include "items/town/StatisticsSaveLogReq.h"
#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"
#include "platform/device/Device.h"
#include "platform/device/Preferences.h"
#include "sdk/QbSDK.h"
#include "sdk/SocialNetwork.h"

namespace {

constexpr const char* AccountTypeKey = "SDK.AccountType";
constexpr int intoGame = 5;  // the `operation_type` of a login that enters the game

}  // namespace

Delegate<void()> DIDAZIziz::AtLast(const Delegate<void()>& action)
{
  constexpr float patience = 5;
  // The timer and the caller hold copies of the same delegate, so the flag must be shared between
  // them. If the caller runs it after 2 seconds, the timer finds the flag set after 5 and does
  // nothing.
  const auto isDone = std::make_shared<bool>(false);
  const Delegate<void()> once([=] {
    if (!std::exchange(*isDone, true)) action();
  });
  Defer::Seconds(patience, once);
  return once;
}

// On false, `ack` may be partly filled, which is why `GetSdkAck` replaces it. An object without
// "code" passes normally, but fails with `needsCode`.
bool DIDAZIziz::ReadAck(const std::string& text, const Type& type, void* ack, bool needsCode)
try {
  const auto json = Json::Parse(text);
  if (!json || !json->isObject()) return false;
  RecordJson::Read(*json, type, ack);
  const Json& code = (*json)["code"];
  return !needsCode || (!code.isNone() && code != "");
} catch (const Json::Error&) {
  return false;
}

// --- start

bool DIDAZIziz::Init_SDK(bool isGooglePlay, const SDKInitCallBack& initCB)
{
  isLogin = true;
  RegisterAllHandler();
  if (!initCB) return false;
  // A callback without a started kit means that a start is still running. The first caller keeps
  // its place.
  if (!isInited && initCallBack) return false;
  initCallBack = initCB;
  if (isInited) {
    Login();
  } else {
    this->isGooglePlay = isGooglePlay;
    InitSDK(isGooglePlay);
  }
  return true;
}

void DIDAZIziz::StartForPayments()
{
  RegisterAllHandler();
  isGooglePlay = true;
  // This sets no callback, and without one `InitSdkHandler` marks the kit as started but doesn't
  // log in.
  if (!isInited) InitSDK(isGooglePlay);
}

void DIDAZIziz::GiveUpStart()
{
  // Without this, `Init_SDK` would take the unanswered start for a running one and refuse.
  initCallBack = nullptr;
}

void DIDAZIziz::RegisterAllHandler()
{
  QbSDK::setLogState(VadiriZuz::ParameterizeBool("LogEnable"));
  QbSDK::SetInitCallBack({this, &DIDAZIziz::InitSdkHandler});
  QbSDK::SetLoginCallBack({this, &DIDAZIziz::LoginHandler});
  QbSDK::SetPayCallBack({this, &DIDAZIziz::PayHandler});
  QbSDK::SetModifyUserInfoCallBack({this, &DIDAZIziz::AccountBindHandler});
}

// Choose the server first, because the kit can't start without one.
void DIDAZIziz::InitSDK(bool)
{
  const std::string target = VadiriZuz::ParameterizeString("sdkTarget");
  // The setting may hold the name of a server or its number. The name is tried first, and a number
  // counts only if the enum has a name for it.
  auto server = EnumValue<QbServerType>(target);
  const int number = VadiriZuz::ParameterizeInt("sdkTarget");
  if (!server && !EnumName(static_cast<QbServerType>(number)).empty())
    server = static_cast<QbServerType>(number);
  if (!server) {
    Debug::LogError("the setting sdkTarget names no server: \"" + target + "\"");
    return TellStart(unreadable, "no server");
  }
  QbSDK::setServer(*server);
  QbSDK::initSDK(Kel::AppConst::cp_id(), Kel::AppConst::cp_key(), Kel::AppConst::cp_game_id());
}

void DIDAZIziz::InitSdkHandler(const std::string& text)
{
  const auto ack = GetSdkAck<SDKInitAck>(text);
  if (ack.code != 0) return TellStart(ack.code, ack.msg);
  isInited = true;
  if (initCallBack) Login();
}

// Tells the login panel that the kit couldn't start. The next login can try again.
void DIDAZIziz::TellStart(int errorCode, const std::string& errorMsg)
{
  // The callback is cleared before it is called, so that the panel can call `Init_SDK` again from
  // within it.
  const SDKInitCallBack told = std::exchange(initCallBack, nullptr);
  if (isLogin) told(true, errorCode, errorMsg);
}

// --- logins

void DIDAZIziz::Login()
{
  QbSDK::login();
}

void DIDAZIziz::LoginHandler(const std::string& text)
{
  const auto ack = GetSdkAck<SDKLoginAck>(text);
  if (ack.code != 0) {
    // The panel hears of the failure once the token is refreshed, or after the patience of
    // `AtLast`. By then another login may have succeeded, so `isLogin` is checked only when this
    // runs.
    return RefreshToken(AtLast([this, ack] {
      if (isLogin) initCallBack(true, ack.code, ack.msg);
    }));
  }
  sdkLoginRet = std::make_shared<SDKLoginAck>(ack);
  if (ack.operation_type == intoGame) {
    // Clearing the flag here lets only the first success reach the panel. Later logins into the
    // game just refresh the token.
    if (std::exchange(isLogin, false)) initCallBack(true, 0, "");
    return RefreshToken();
  }
  // Any other operation leads back to the login screen, after the social network has restarted and
  // its token was refreshed. `AtLast` makes sure of it even if the network stays silent.
  const auto goBack = AtLast([] { Session::ReturnBackToLogin("", "", false); });
  SocialNetwork::Restart();
  SocialNetwork::Activate([this, goBack] { RefreshToken(goBack); });
  OnSwitchAccount();
}

void DIDAZIziz::OnSwitchAccount()
{
  if (!sdkLoginRet) return;
  const auto type = static_cast<SDKAccountType>(sdkLoginRet->operation_type);
  // Not every operation is a kind of account. A number without a name in the enum is stored as
  // `None`.
  SetAccountType(EnumName(type).empty() ? SDKAccountType::None : type);
}

void DIDAZIziz::RefreshToken(const Delegate<void()>& done)
{
  SocialNetwork::RefreshToken([this, done](const std::string& error, const std::string& token) {
    hasAccessToken = error.empty();
    refreshCnt++;
    if (!token.empty()) refreshSuccessCnt++;
    // This runs after a failure too, so callers can rely on it as soon as the network answers at
    // all.
    done();
  });
}

// --- what the player can do with the account

SDKAccountType DIDAZIziz::AccountType()
{
  return static_cast<SDKAccountType>(Preferences::GetInt(AccountTypeKey));
}

void DIDAZIziz::SetAccountType(SDKAccountType type)
{
  Preferences::SetInt(AccountTypeKey, static_cast<int>(type));
  Preferences::Save();
}

bool DIDAZIziz::IsAccountBinding() const
{
  const auto& known = sdkLoginRet;
  // The ids are joined only to see whether at least one of them is there.
  return known && !(known->fb_id + known->gg_id + known->qb_id + known->gc_id).empty();
}

bool DIDAZIziz::isFbLogin() const
{
  return sdkLoginRet && !sdkLoginRet->fb_id.empty() && AccountType() == SDKAccountType::Facebook &&
         SocialNetwork::isLoggedIn() && hasAccessToken;
}

void DIDAZIziz::Account_Binding()
{
  if (CheckSDK()) BindAccount();
}

void DIDAZIziz::BindAccount()
{
  QbSDK::bindAccount();
}

void DIDAZIziz::AccountBindHandler(const std::string& text)
{
  const auto ack = GetSdkAck<SDKAccountBindAck>(text);
  Tell::Message(ack.code == 0 ? "account_linked" : "account_notLinked");
  if (ack.code == 0) {
    // `sdkLoginRet` dates from the login, so the new link is added by hand. Then `isFbLogin` and
    // `IsAccountBinding` can see it without another login.
    if (ack.platform == static_cast<int>(SDKAccountType::Facebook) && sdkLoginRet)
      sdkLoginRet->fb_id = ack.fb_id;
    std::make_shared<StatisticsSaveLogReq>("userorbit", "Module:Friends|action:binding|",
                                           std::to_string(ack.platform), "1")
        ->Do();
  }
  RefreshToken();
}

void DIDAZIziz::Account_Switch()
{
  if (!CheckSDK()) return;
  if (IsAccountBinding()) return SwitchAccount();
  const bool isPhone = Device::model.starts_with("iPhone");
  Tell::Dialog({.msg = isPhone ? "accountBinding_hint_ios" : "accountBinding_hint",
                .onConfirm = {this, &DIDAZIziz::SwitchAccount},
                .hasCancelBtn = true,
                .confirmButtonColor = DialogParam::ButtonColor::Red,
                .cancelButtonColor = DialogParam::ButtonColor::Green});
}

void DIDAZIziz::SwitchAccount()
{
  // The panel isn't waiting for this login, so `LoginHandler` won't report a failure of it to the
  // panel.
  isLogin = false;
  QbSDK::switchAccount();
}

void DIDAZIziz::Account_Logout()
{
  if (!CheckSDK()) return;
  SetAccountType(SDKAccountType::None);
  QbSDK::logout();
  if (SocialNetwork::isLoggedIn()) SocialNetwork::LogOut();
}

void DIDAZIziz::Account_FacebookLogin()
{
  // A player who is logged in without Facebook links it to the present account. Without a login,
  // or with Facebook linked already, the kit's Facebook login is used.
  if (sdkLoginRet && sdkLoginRet->fb_id.empty()) return Account_Binding();
  LoginFacebook();
}

void DIDAZIziz::LoginFacebook()
{
  QbSDK::loginFacebook();
}
