/*
 * Holds the part of the login that doesn't depend on where the account comes from. The order
 * matters: Prepare clears what the last session left, Accept stores the answer in the shared
 * AppData, and EnterTown then builds its request from that data. The language is reported on the
 * way, and a failure ends in a dialog or in the maintenance check, both of which get the caller's
 * way back.
 */
#include "session/LoginSteps.h"

#include "config/ConfigManager.h"
#include "config/SettingProxy.h"
#include "config/data/texts.h"
#include "core/news/Messenger.h"
#include "core/news/SessionParts.h"
#include "engine/messages/DialogParam.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIManager.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/RequestPacker.h"
#include "platform/device/Application.h"
#include "platform/input/TouchCamera.h"
#include "render/EnvironmentAnimation.h"
#include "session/DataManager.h"
#include "session/GameEnterEvent.h"
#include "session/GameInitReq.h"
#include "session/GameLoginReq.h"
#include "session/MailEvent.h"
#include "session/UserUpdateLanguageReq.h"

namespace {

constexpr int timedOut = -3;

void OpenHelp()
{
  KelEngine::UI::UIModule::Instance()->GetWindow(WindowName::ReportBugPanel)->Open();
}

}  // namespace

void LoginSteps::Prepare()
{
  Application::isHurried = false;
  RequestPacker::StaticPkgIndex = 0;
  SessionParts::Run(SessionStep::ClearCustomers);
  EnvironmentAnimation::Instance()->Clear();
  Messenger::Broadcast(MailEvent::CancelBubble);
  // Makes the handler of the enter events reset its trigger, so that the newspaper can be offered
  // after the coming login.
  Messenger::Broadcast(GameEnterEvent::Reset);
}

void LoginSteps::Accept(const GameLoginAck& ack)
{
  // Compared before the new id is stored below, since afterwards both would be equal and the
  // leftovers of the other player would stay. The same player logging in again keeps waiting
  // requests and closed windows.
  if (ack.USER_ID != AppData::USER_ID) {
    // Requests of another player that still wait must not be sent for this one. And closed windows still have
    // what that other player has chosen, typed and scrolled.
    RequestPacker::Instance()->Clear();
    KelEngine::UI::UIModule::Instance()->DestroyClosedWindows();
    if (const auto camera = TouchCamera::main()) camera->SetZoom(TouchCamera::defaultZoom);
  }
  AppData::WEB_HOST = ack.WEB_HOST;
  AppData::CDN_HOST = ack.CDN_HOST;
  AppData::USER_ID = ack.USER_ID;
  AppData::TOKEN = ack.TOKEN;
  AppData::LANG = ack.LANG;
  AppData::TIME_OFFSET = ack.TIME_OFFSET;
  AppData::IS_COMPRESS = ack.IS_COMPRESS;
  AppData::IS_INSTALL = ack.IS_INSTALL;
}

void LoginSteps::EnterTown(const Delegate<void()>& ended, const Delegate<void()>& entered,
                           const Delegate<void()>& back)
{
  // The callbacks are captured by copy, because the answer comes after this method has returned
  // and its reference parameters may be gone.
  const ServiceSuccess succeeded = [=] {
    ended();
    entered();
  };
  const ServiceFail refused = [=](int code, const std::string& message) {
    ended();
    // The way back is handed on rather than called, so the maintenance check comes first.
    DataManager::Instance()->CheckIfUnderMaintainanceOrDo(code, message, back);
  };
  TellLanguage();  // before the town is fetched, because there are names in it
  std::make_shared<GameInitReq>(Args{AppData::USER_ID})->SetImmediate(true).Do(succeeded, refused);
  // The check of the version before this has ended the waiting sign of the login.
  Kel::UIManager::Instance()->LoadingMum(true, true);
}

void LoginSteps::TellLanguage(const Delegate<void()>& told)
{
  const int language = SettingProxy::Instance()->LanguageIndex();
  const auto* row = ConfigManager::Find(&Vd_game_languageConfig::indexId, language);
  // Nothing is sent when the chosen language has no row or when its form is the one the server
  // gave at login.
  if (!row || row->form == AppData::LANG) return;
  // The stored language changes only once the server has agreed, so after a failure the next call
  // sees the difference and sends it again. The form is copied for that later moment.
  std::make_shared<UserUpdateLanguageReq>(language)->Do([told, form = row->form] {
    AppData::LANG = form;
    told();
  });
}

void LoginSteps::ShowFailure(int code, const std::string& message, const Delegate<void()>& back)
{
  // A timeout shows a text of its own in place of the message that came with it. Closing and
  // confirming both lead back, while the cancel button opens the help.
  Tell::Dialog({.msg = code == timedOut ? "Network_Timeout_Relogin_Tip" : message,
                .onClose = back,
                .onConfirm = back,
                .onCancel = &OpenHelp,
                .replaceCancelTxtKey = "train_help"});
}

void LoginSteps::OpenPanel()
{
  KelEngine::UI::UIModule::Instance()->GetWindow(WindowName::SLoginPanel())->Open();
}
