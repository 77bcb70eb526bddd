#include "session/LoginPanel.h"

#include <string_view>

#include "config/AppConst.h"
#include "config/ConfigManagerExt.h"
#include "core/Debug.h"
#include "engine/SystemInfoX.h"
#include "engine/UIManager.h"
#include "net/AppData.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/device/Device.h"
#include "sdk/DIDAZIziz.h"
#include "sdk/WayLaidTransmitter.h"
#include "sdk/ZEVediziZizare.h"
#include "session/GameLoginReq.h"
#include "session/LoginSteps.h"
#include "ui/Utility.h"

REFLECT(LoginPanel, UIBasePanel)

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
  if (txtInfo) txtInfo->SetText(Format(ConfigManagerExt::GetTextByConfigId(textId), parts));
}

void LoginPanel::handleLogin()
{
  Say("sdk_hint_login");
  const bool isGooglePlay = std::string_view(Kel::AppConst::PlatformFile) != "IOS";
  DIDAZIziz::Instance()->Init_SDK(isGooglePlay, {this, &LoginPanel::SDKInitCallBack});
}

void LoginPanel::SDKInitCallBack(bool, int errorCode, const std::string& errorMsg)
{
  WayLaidTransmitter::Post(9, "activate");
  if (errorCode != 0) {
    Debug::LogWarning(Format("no account ({0}): {1}", {errorCode, errorMsg}));
    return Say("sdk_hint_loginError", {errorCode});
  }
  Say("sdk_hint_serverlogin");
  const auto account = std::make_shared<SDKLoginAck>(DIDAZIziz::Instance()->sdkLoginRet);
  const Args parameters = {account->sdk_id, "QbSdk", Kel::AppConst::gameId(), Kel::AppConst::cp_game_id(),
                           Device::id,      account, account->token};
  std::make_shared<GameLoginReq>(parameters)
      ->SetImmediate(true)
      .Do({this, &LoginPanel::onLoginSucceed}, {this, &LoginPanel::onLoginFailed});
  Kel::UIManager::Instance()->LoadingMum(true, true);
}

void LoginPanel::onLoginSucceed(const Value& value)
{
  const auto ack = value.As<std::shared_ptr<GameLoginAck>>();
  if (!ack) return;
  LoginSteps::Accept(*ack);
  if (ack->IS_INSTALL) ZEVediziZizare::LogRegister();
  ZEVediziZizare::LogGameLoggedIn();
  Say("sdk_hint_initialize");
  LoginSteps::EnterTown([] { Kel::UIManager::Instance()->CloseMum(); },
                        [] {
                          const Args device = {"device_info", SystemInfoX::Formatted(), "2"};
                          const Args note = {AppData::USER_ID, "explorer", Value(device)};
                          std::make_shared<Request>("statistics.saveLog", note)->Do();
                        });
}

void LoginPanel::onLoginFailed(int code, const std::string& msg)
{
  Say("sdk_hint_serverloginError", {code});
  Kel::UIManager::Instance()->CloseMum();
  LoginSteps::ShowFailure(code, msg, &LoginSteps::OpenPanel);
}
