/*
 * Logs a player in by name in two steps. handleLogin sends the login request, and onLoginSucceed
 * stores the answer in AppData before it sends a second request for the player's data. The window
 * closes after the first step and a loading screen covers the second. A failure of the first step
 * leads to a dialog, while a failure of the second goes through DataManager, which is handed a way
 * to open the window again.
 */
#include "common/LoginPanelNoSDK.h"

#include "boot/AppConst.h"
#include "boot/UIManager.h"
#include "common/WindowName.h"
#include "config/ConfigManagerExt.h"
#include "engine/GlobalBubble.h"
#include "engine/UIModule.h"
#include "net/AppData.h"
#include "net/DataManager.h"
#include "net/GameEnterEvent.h"
#include "net/GameInitReq.h"
#include "net/GameLoginReq.h"
#include "net/Messenger.h"
#include "net/NetworkConst.h"
#include "net/RequestPacker.h"
#include "net/SessionParts.h"
#include "platform/base/Reflection.h"
#include "platform/device/Device.h"
#include "platform/device/Preferences.h"
#include "platform/input/Collider.h"

REFLECT(LoginPanelNoSDK, UIBasePanel, UserNameInput, PasswordInput, LoginBtn)

namespace {

constexpr const char* lastName = "MyLoginName";
constexpr int timedOut = -3;

void OpenAgain()
{
  KelEngine::UI::UIModule::Instance()->GetWindow(WindowName::SLoginPanel())->Open();
}

void OpenHelp()
{
  KelEngine::UI::UIModule::Instance()
      ->GetWindow(WindowName::ReportBugPanel)
      ->SetPanelMode(PanelMode::Cover, true, true)
      ->Open();
}

}  // namespace

void LoginPanelNoSDK::Awake()
{
  LoginBtn->onClick += {this, &LoginPanelNoSDK::handleLogin};
  // Offers the name of the last successful login, or the device's id if none is stored.
  UserNameInput->SetText(Preferences::GetText(lastName, Device::id));
  // handleLogin stops on an empty password, so the field needs some text. Login doesn't pass it
  // on.
  PasswordInput->SetText("1");
}

void LoginPanelNoSDK::OnOpen(const Args& args)
{
  RequestPacker::StaticPkgIndex = 0;
  UIBasePanel::OnOpen(args);
  Kel::UIManager::Instance()->CloseMum();
  SessionParts::Run(SessionStep::ClearCustomers);
  Messenger::Broadcast("MailEvent::CancelBubble");
  Messenger::Broadcast(GameEnterEvent::Reset);
  // An earlier login may have left the button disabled, so each opening enables it.
  EnableButton(true);
}

void LoginPanelNoSDK::handleLogin(Object*)
{
  const std::string name = UserNameInput->text();
  if (name.empty() || PasswordInput->text().empty()) {
    if (GlobalBubble::I) GlobalBubble::I->ShowMessage("Please input the username & password!");
    return;
  }
  // Keeps a second tap from starting another login while the request runs. The failure handlers
  // and the end of the second request enable the button again.
  EnableButton(false);
  const auto success = [this](const Value& value) {
    onLoginSucceed(value);
    KelEngine::UI::UIModule::Instance()->CloseWindow(WindowName::SLoginPanel());
    Kel::UIManager::Instance()->LoadingMum(true, true);
  };
  Login(name, {this, success}, {this, &LoginPanelNoSDK::onLoginFailed});
}

void LoginPanelNoSDK::Login(const std::string& userName, const ServiceSuccess& success,
                            const ServiceFail2& fail)
{
  const Args account = {userName, "dev", Kel::AppConst::gameId(), Kel::AppConst::cp_game_id()};
  std::make_shared<GameLoginReq>(account)->SetImmediate(true).DoWithFailHandle(success, fail);
}

void LoginPanelNoSDK::onLoginSucceed(const Value& value)
{
  // An answer of another type gives null here, and then nothing is stored and no second request is
  // sent.
  const auto ack = value.As<std::shared_ptr<GameLoginAck>>();
  if (!ack) return;
  // What another player had still to ask is none of this one's business.
  if (ack->USER_ID != AppData::USER_ID) RequestPacker::Instance()->Clear();
  // These values may only be overwritten after the comparison above, which needs the previous
  // player's id, and before GameInitReq, which is built from the new one.
  AppData::WEB_HOST = ack->WEB_HOST;
  AppData::CDN_HOST = ack->CDN_HOST;
  AppData::USER_ID = ack->USER_ID;
  AppData::TOKEN = ack->TOKEN;
  AppData::LANG = ack->LANG;
  AppData::TIME_OFFSET = ack->TIME_OFFSET;
  AppData::IS_COMPRESS = ack->IS_COMPRESS;
  AppData::IS_INSTALL = ack->IS_INSTALL;
  // Stored only now, so a name that the server refuses doesn't replace the last good one.
  Preferences::SetText(lastName, UserNameInput->text());

  const ServiceSuccess entered(this, [this](const Value&) {
    Kel::UIManager::Instance()->CloseMum();
    EnableButton(true);
  });
  const ServiceFail refused(this, [this](int code, const std::string& message) {
    EnableButton(true);
    Kel::UIManager::Instance()->CloseMum();
    // The login window has been closed by the success handler, so a refusal here needs OpenAgain
    // to bring it back.
    DataManager::Instance()->CheckIfUnderMaintainanceOrDo(code, message, &OpenAgain);
  });
  std::make_shared<GameInitReq>(AppData::USER_ID)->SetImmediate(true).Do(entered, refused);
}

void LoginPanelNoSDK::onLoginFailed(FailResponse& response)
{
  EnableButton(true);
  Kel::UIManager::Instance()->CloseMum();
  // Set before the early return, so that it holds even when there is no GlobalBubble to show the
  // dialog.
  response.handle = true;
  if (!GlobalBubble::I) return;
  const Delegate<void()> back = [] { DataManager::Instance()->ReturnBackToLogin("", "", false); };
  DialogParam dialog;
  // A timeout, code -3, gets a text from the configuration; other codes show the message that came
  // with the response.
  dialog.msg = response.code == timedOut ? ConfigManagerExt::GetTextByConfigId("Network_Timeout_Relogin_Tip")
                                         : response.msg;
  // Confirming and closing both lead back to the login, while the cancel button opens the help
  // window instead.
  dialog.onConfirm = dialog.onClose = back;
  dialog.onCancel = &OpenHelp;
  dialog.replaceCancelTxtKey = "train_help";
  GlobalBubble::I->ShowDialog(dialog);
}

void LoginPanelNoSDK::EnableButton(bool isEnabled)
{
  if (const auto collider = LoginBtn->object()->Get<Collider>()) collider->SetEnabled(isEnabled);
}
