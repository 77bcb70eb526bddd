/*
 * Logs in with a typed name, or with a name derived from the device when the field is empty. On
 * waking, the panel fills in the last name from the preferences or else asks the practice server
 * for it. The login button is disabled from the click until the login fails or the request for the
 * town ends, which keeps a second login from starting in between.
 */
#include "session/LoginPanelNoSDK.h"

#include "config/AppConst.h"
#include "config/TextOf.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIManager.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "platform/base/Hash.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/device/Device.h"
#include "platform/device/Preferences.h"
#include "sdk/PracticeServer.h"
#include "session/DataManager.h"
#include "session/GameLoginReq.h"
#include "session/LoginSteps.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(LoginPanelNoSDK, UIBasePanel, UserNameInput, PasswordInput, LoginBtn, handleLogin)

namespace {

constexpr const char* lastName = "MyLoginName";

// A name for a player who hasn't chosen one. It is always the same on one device, and rarely the same on two.
std::string FriendlyName()
{
  const auto names = Text::Split(TextOf("login_names"), ";");
  // Eight hexadecimal digits make at most 32 bits, which fit an unsigned long on every platform.
  const unsigned long device = std::stoul(Hash::Md5(Device::id).substr(0, 8), nullptr, 16);
  constexpr unsigned long numbers = 10'000;
  // The quotient chooses the name and the remainder becomes the number. With 20 names, a device
  // value of 123456789 gives 12345 % 20 = 5, so the sixth name followed by 6789. The list needs at
  // least one name, because its size is the divisor.
  return names[device / numbers % names.size()] + " " + std::to_string(device % numbers);
}

}  // namespace

void LoginPanelNoSDK::Awake()
{
  UserNameInput->defaultText = FriendlyName();
  UserNameInput->SetText(Preferences::GetText(lastName));
  PasswordInput->SetText("1");
  // The server is asked only when no name is saved and an address is set.
  if (!UserNameInput->text().empty() || PracticeServer::address.empty()) return;
  // The settings may be lost, but not the town.
  const Delegate<void(const Json&)> answered(this, [this](const Json& answer) {
    const Json& name = answer["name"];
    // The field is checked again because the player may have typed a name while the answer was on
    // its way.
    if (name.isText() && UserNameInput->text().empty()) UserNameInput->SetText(name.text());
  });
  PracticeServer::Ask("last", Json::Object(), answered);
}

void LoginPanelNoSDK::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  Kel::UIManager::Instance()->CloseMum();
  LoginSteps::Prepare();
  EnableButton(true);
}

void LoginPanelNoSDK::handleLogin(Object*)
{
  const std::string name = UserNameInput->text().empty() ? UserNameInput->defaultText : UserNameInput->text();
  if (name.empty() || PasswordInput->text().empty()) {
    Tell::Message("Please input the username & password!");
    return;
  }
  // Kept apart from the input field, whose text may change before the answer comes. This is the
  // name that gets saved.
  userName_ = name;
  EnableButton(false);
  // The answer can take some time.
  Kel::UIManager::Instance()->LoadingMum(true, true);
  const auto success = [this](const std::shared_ptr<GameLoginAck>& ack) {
    onLoginSucceed(ack);
    KelEngine::UI::UIModule::Instance()->CloseWindow(WindowName::SLoginPanel());
  };
  Login(name, {this, success}, {this, &LoginPanelNoSDK::onLoginFailed});
}

// Static and free of the panel's state, so it can run without an open panel. The caller's handlers
// do everything that follows, including saving the name.
void LoginPanelNoSDK::Login(const std::string& userName, const ServiceSuccess& success,
                            const ServiceFail2& fail)
{
  const Args account = {userName, "dev", Kel::AppConst::gameId(), Kel::AppConst::cp_game_id()};
  std::make_shared<GameLoginReq>(account)->SetImmediate(true).DoWithFailHandle(success, fail);
}

void LoginPanelNoSDK::onLoginSucceed(const std::shared_ptr<GameLoginAck>& ack)
{
  if (!ack) return;
  LoginSteps::Accept(*ack);
  // Saved only now, so a name that the server refused is not offered next time.
  Preferences::SetText(lastName, userName_);
  LoginSteps::EnterTown({this, [this] {
                           Kel::UIManager::Instance()->CloseMum();
                           EnableButton(true);
                         }});
}

void LoginPanelNoSDK::onLoginFailed(FailResponse& response)
{
  EnableButton(true);
  Kel::UIManager::Instance()->CloseMum();
  // Marks the failure as handled here, as this panel shows its own dialog for it.
  response.handle = true;
  LoginSteps::ShowFailure(response.code, response.msg,
                          [] { DataManager::Instance()->ReturnBackToLogin("", "", false); });
}

void LoginPanelNoSDK::EnableButton(bool isEnabled)
{
  GameObjectExtends::SetButtonClickable(LoginBtn->object(), isEnabled);
}
