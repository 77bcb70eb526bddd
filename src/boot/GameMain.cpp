#include "boot/GameMain.h"

#include "boot/GameFramework.h"
#include "boot/GameManager.h"
#include "boot/GameSettings.h"
#include "config/AppConst.h"
#include "config/AppSettings.h"
#include "config/UpdateStateManager.h"
#include "config/VadiriZuz.h"
#include "core/NotiConst.h"
#include "engine/XLuaFramework.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/device/Preferences.h"
#include "platform/outside/Outside.h"
#include "sdk/WayLaidTransmitter.h"

REFLECT(GameMain, Component)

void GameMain::Awake()
{
  // A start that goes on in a new scene has done this, and has been counted.
  if (!Kel::GameManager::Instance()->HasBegun()) GameSettings::RefreshResolution();
  if (!Preferences::Has(NotiConst::InstalledKey))
    Preferences::SetText(NotiConst::InstalledKey, Clock::UtcNow().ToText(NotiConst::Formatter));
  Log::enabled = true;
  Application::isHurried = true;
  ReloadSettings();
}

void GameMain::Start()
{
  if (!Kel::GameManager::Instance()->HasBegun()) WayLaidTransmitter::Post(1, "activate");
  Kel::GameManager::Instance()->InitResource({this, &GameMain::Finish});
}

void GameMain::Finish()
{
  Application::SetFrameRate(Kel::AppConst::GameFrameRate);
  ReloadSettings();
  object()->Add<XLuaFramework>();
  object()->Add<Kel::GameFramework>();
  WayLaidTransmitter::Post(4, "activate");
  const std::string crashAppId = VadiriZuz::ParameterizeString("CrashAppId");
  if (!crashAppId.empty()) {
    Outside::Call(
        "crashes", "Init",
        {crashAppId, Kel::AppConst::SDKConfigDebugMode(), VadiriZuz::ParameterizeString("Channel"),
         Kel::UpdateStateManager::ShowResourceVersion(), VadiriZuz::ParameterizeInt("CrashLogLevel")});
    WayLaidTransmitter::Post(5, "activate");
  }
  TellSocialNetwork([] { WayLaidTransmitter::Post(6, "activate"); });
  Outside::Call("attribution", "Init");
}

void GameMain::OnPause(bool paused)
{
  if (!paused) TellSocialNetwork({});
}

void GameMain::TellSocialNetwork(const Delegate<void()>& done)
{
  const auto tell = [done] {
    Outside::Call("social", "ActivateApp");
    done();
  };
  if (Outside::Call("social", "isInitialized").As<bool>()) return tell();
  Outside::Call("social", "Init", {}, [tell](const Value&) { tell(); });
}

void GameMain::ReloadSettings()
{
  AppSettings::GameConfigConnections::GetInstance()->ReloadAll();
  AppSettings::GameConfigParameters::GetInstance()->ReloadAll();
  AppSettings::GameConfigTypeDefines::GetInstance()->ReloadAll();
}
