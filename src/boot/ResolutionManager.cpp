/*
 * Awake refreshes the resolution and clears the screen to opaque black. The scene change waits for
 * Start, so all of this is done before "Main" loads.
 */
#include "boot/ResolutionManager.h"

#include "boot/GameSettings.h"
#include "platform/base/Reflection.h"
#include "platform/device/Application.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Scene.h"

REFLECT(ResolutionManager, Component)

void ResolutionManager::Awake()
{
  GameSettings::RefreshResolution();
  Screen::Clear({0, 0, 0, 1});
  Application::SetFrameRate(-1);
}

void ResolutionManager::OnEnable()
{
  Screen::Clear({0, 0, 0, 1});
}

void ResolutionManager::Start()
{
  Scene::Load("Main");
}
