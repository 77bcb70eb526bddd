/*
 * Runs the login from the service's account to the player's town. Opening the panel starts an
 * attempt, whose account goes into a login request, whose answer is accepted by the shared login
 * steps before the town is requested. A failing service or a refused town offers a tap, while a
 * failing login request shows a dialog that starts the next attempt. The attempt number and the
 * account flag keep old timers from interfering.
 */
#include "session/LoginPanel.h"

#include <string_view>

#include "accounts/DIDAZIziz.h"
#include "config/AppConst.h"
#include "config/TextOf.h"
#include "core/basics/Util.h"
#include "core/time/Defer.h"
#include "engine/tools/SystemInfoX.h"
#include "engine/windows/UIManager.h"
#include "items/town/StatisticsSaveLogReq.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/device/Device.h"
#include "sdk/CrashReports.h"
#include "sdk/WayLaidTransmitter.h"
#include "sdk/ZEVediziZizare.h"
#include "session/GameLoginReq.h"
#include "session/LoginSteps.h"
#include "ui/parts/Utility.h"

REFLECT(LoginPanel, UIBasePanel, tapHint, TryAgain)

void LoginPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  txtInfo = Utility::FindComponent<Label>(object(), "txtInfo");
  LoginSteps::Prepare();
  Kel::UIManager::Instance()->CloseMum();
  handleLogin();
}

void LoginPanel::Say(const std::string& textId, const Args& parts)
{
  if (txtInfo) txtInfo->SetText(TextOf(textId, parts));
}

void LoginPanel::handleLogin()
{
  constexpr float patience = 8;
  Say("sdk_hint_login");
  OfferTap(false);
  hasAccount_ = false;
  // Each attempt takes the next number, and its timer acts only while that number is current. If
  // attempt 1 fails after 3 seconds and a tap starts attempt 2, the timer of attempt 1 later
  // compares 1 with 2 and does nothing.
  Defer::Seconds(patience, {this, [this, mine = ++attempt_] {
                              if (mine == attempt_ && !hasAccount_) OfferTap(true);
                            }});
  const bool isGooglePlay = std::string_view(Kel::AppConst::PlatformFile) != "IOS";
  DIDAZIziz::Instance()->Init_SDK(isGooglePlay, {this, &LoginPanel::SDKInitCallBack});
}

void LoginPanel::TryAgain()
{
  // A tap counts only while the hint is visible, so it can't start a second attempt beside one
  // that is still within its patience.
  if (!tapHint->activeSelf()) return;
  DIDAZIziz::Instance()->GiveUpStart();
  handleLogin();
}

void LoginPanel::OfferTap(bool isOffered)
{
  tapHint->SetActive(isOffered);
}

void LoginPanel::SDKInitCallBack(bool, int errorCode, const std::string& errorMsg)
{
  WayLaidTransmitter::PostStep(9, "activate");
  if (errorCode != 0) {
    // Without any network the error is expected, so it is shown to the player but not reported.
    if (Device::network() != Device::Network::None) {
      CrashReports::ReportException("SDK",
                                    Format("LoginFail, errorCode: {0}\r\nerrorMsg: {1}, internet: {2}",
                                           {errorCode, errorMsg, Kel::Util::IsWifi() ? "local" : "carrier"}));
    }
    OfferTap(true);
    return Say("sdk_hint_loginError", {errorCode});
  }
  // Stops the timer of this attempt from offering a tap while the server is being asked.
  hasAccount_ = true;
  OfferTap(false);
  Say("sdk_hint_serverlogin");
  const auto account = DIDAZIziz::Instance()->sdkLoginRet;
  const Args parameters = {account->sdk_id, "QbSdk", Kel::AppConst::gameId(), Kel::AppConst::cp_game_id(),
                           Device::id,      account, account->token};
  const auto fail = [this](FailResponse& response) {
    response.handle = true;
    onLoginFailed(response.code, response.msg);
  };
  std::make_shared<GameLoginReq>(parameters)
      ->SetImmediate(true)
      .DoWithFailHandle({this, &LoginPanel::onLoginSucceed}, {this, fail});
  Kel::UIManager::Instance()->LoadingMum(true, true);
}

void LoginPanel::onLoginSucceed(const std::shared_ptr<GameLoginAck>& ack)
{
  // Without an answer there is no player to accept, so nothing further happens here.
  if (!ack) return;
  // Must come before the town is requested, because that request takes the player's id from what
  // is stored here.
  LoginSteps::Accept(*ack);
  if (ack->IS_INSTALL) ZEVediziZizare::LogRegister();
  ZEVediziZizare::LogGameLoggedIn();
  Say("sdk_hint_initialize");
  LoginSteps::EnterTown([] { Kel::UIManager::Instance()->CloseMum(); },
                        [] {
                          std::make_shared<StatisticsSaveLogReq>("explorer", "device_info",
                                                                 SystemInfoX::Formatted(), "2")
                              ->Do();
                        },
                        {this, &LoginPanel::onTownRefused});
  CrashReports::SetUserId(std::to_string(ack->USER_ID));
}

// Waits for a tap. While the server is closed, the game would otherwise log in again and again.
void LoginPanel::onTownRefused()
{
  Say("sdk_hint_silent");
  OfferTap(true);
}

void LoginPanel::onLoginFailed(int code, const std::string& msg)
{
  Say("sdk_hint_serverloginError", {code});
  Kel::UIManager::Instance()->CloseMum();
  // The dialog's way back starts an attempt directly. It can't go through the tap, which is
  // ignored while the hint is hidden.
  LoginSteps::ShowFailure(code, msg, {this, &LoginPanel::handleLogin});
}
