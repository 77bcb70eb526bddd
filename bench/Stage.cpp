/*
 * Starts the platform headless and sets up a UI camera and an empty tagged root for windows; the
 * destructor stops the platform again.
 */
#include "bench/Stage.h"

#include <SDL.h>

#include "platform/Platform.h"
#include "platform/assets/Assets.h"
#include "platform/device/Application.h"
#include "platform/scene/Camera.h"

Stage::Stage(const std::string& package)
{
  Platform::Start({.isHeadless = true});
  char* program = SDL_GetBasePath();
  const std::string own = std::string(program) + "package";
  SDL_free(program);
  Application::packageFolder = package.empty() ? own : package;
  Assets::UseFolders({Application::packageFolder + "/BundleResources", own + "/BundleResources"});
  // The static makes this run once per process, however many stages follow.
  [[maybe_unused]] static const bool hasFonts = (Assets::UseFonts(), true);
  const auto camera = Object::New("camera")->Add<Camera>();
  camera->layers = {"UI"};
  // Half of the 720 units shown from bottom to top.
  camera->halfHeight = 360;
  root = Object::New("UI Root");
  root->tag = "GuiRoot";
  root->SetLayer("UI");
}

Stage::~Stage()
{
  Platform::Stop();
}
