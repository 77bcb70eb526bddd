/*
 * Starts the game proper: after one frame it registers the event handlers, plays the film on a
 * first start and then opens the login and the loading screen.
 */
#include "boot/GameFramework.h"

#include "core/basics/NotiConst.h"
#include "core/news/CSEventHandlersRegister.h"
#include "engine/windows/UIManager.h"
#include "platform/device/Application.h"
#include "platform/device/Preferences.h"
#include "session/LoginSteps.h"

REFLECT(Kel::GameFramework, KelFramework::KelGame)

namespace Kel {

Routine GameFramework::OnBeforeInit()
{
  co_return;
}

Routine GameFramework::OnGameStart()
{
  co_await Frame();
  CSEventHandlersRegister::Instance()->RegistHandlers();
  if (!Preferences::Has(NotiConst::PlayedKey)) {
    Application::isHurried = false;
    co_await Application::PlayMovie(NotiConst::VideoPath);
    // Saved only after the film, so a game that is closed while it plays shows it again.
    Preferences::SetText(NotiConst::PlayedKey, NotiConst::PlayedKey);
  }
  LoginSteps::OpenPanel();
  UIManager::Instance()->Loading(true, {}, "", -1, false, false);
}

}  // namespace Kel
