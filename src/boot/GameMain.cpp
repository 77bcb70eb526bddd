/*
 * Drives the start-up from the main scene. Awake prepares the resolution and the settings, Start
 * hands Finish to GameManager, and Finish runs when the steps there are through and adds the
 * frameworks that open the login. After an update these methods run again in a new scene, where
 * HasBegun keeps the one-time parts from being repeated.
 */
#include "boot/GameMain.h"

#include "boot/GameFramework.h"
#include "boot/GameManager.h"
#include "boot/GameSettings.h"
#include "config/AppConst.h"
#include "config/AppSettings.h"
#include "config/VadiriZuz.h"
#include "core/basics/NotiConst.h"
#include "engine/scripts/XLuaFramework.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/device/Preferences.h"
#include "sdk/CrashReports.h"
#include "sdk/PracticeServer.h"
#include "sdk/SocialNetwork.h"
#include "sdk/WayLaidTransmitter.h"
#include "sdk/ZEVediziZizare.h"

REFLECT(GameMain, Component)

void GameMain::Awake()
{
  // After an update the start goes on in a new scene. Then this was done already, and must not be done twice.
  if (!Kel::GameManager::Instance()->HasBegun()) GameSettings::RefreshResolution();
  // Keeps the time of the first start, as later starts find the key and leave it alone.
  if (!Preferences::Has(NotiConst::InstalledKey))
    Preferences::SetText(NotiConst::InstalledKey, Clock::UtcNow().ToText(NotiConst::Formatter));
  Log::enabled = true;
  Application::isHurried = true;
  ReloadSettings();
}

void GameMain::Start()
{
  if (!Kel::GameManager::Instance()->HasBegun()) WayLaidTransmitter::PostStep(1, "activate");
  Kel::GameManager::Instance()->InitResource({this, &GameMain::Finish});
}

void GameMain::Finish()
{
  Application::SetFrameRate(Kel::AppConst::GameFrameRate);
  // The steps before this may have brought new content, so the tables that were read in Awake can
  // be out of date.
  ReloadSettings();
  object()->Add<XLuaFramework>();
  object()->Add<Kel::GameFramework>();
  WayLaidTransmitter::PostStep(4, "activate");
  CrashReports::Init();
  if (CrashReports::isInitialized) WayLaidTransmitter::PostStep(5, "activate");
  SocialNetwork::Activate([] { WayLaidTransmitter::PostStep(6, "activate"); });
  ZEVediziZizare::Init();
}

void GameMain::OnPause(bool paused)
{
  // When the game comes back from a pause, no step is posted again.
  if (!paused) SocialNetwork::Activate();
}

void GameMain::ReloadSettings()
{
  AppSettings::GameConfigConnections::GetInstance()->ReloadAll();
  AppSettings::GameConfigParameters::GetInstance()->ReloadAll();
  AppSettings::GameConfigTypeDefines::GetInstance()->ReloadAll();
  PracticeServer::address = VadiriZuz::ParameterizeString("PRACTICE_HOST");
}
