/*
 * Starts the platform with the options of the command line, names the folders of the assets, loads
 * the first scene and runs until the application ends. The exit code is what the photographer
 * reports as failed.
 */
#include <cstdio>

#include "gallery/Photographer.h"
#include "platform/Platform.h"
#include "platform/assets/Assets.h"
#include "platform/device/Application.h"
#include "platform/device/Window.h"
#include "platform/scene/Scene.h"

int main(int count, char** arguments)
{
  Application::Start({arguments + 1, arguments + count});
  const auto pictures = Application::Option("pictures");
  const auto size = Application::Option("size");
  // Asking for a size or for pictures gives up fitting the screen.
  Screen::Options screen{
      .fitsScreen = !size && !pictures, .isHeadless = pictures.has_value(), .title = "Verdania"};
  // With "800x600" the width is 800 and the height 600.
  if (size) std::sscanf(size->c_str(), "%dx%d", &screen.width, &screen.height);
  if (!Platform::Start(screen)) return 1;
  if (screen.fitsScreen) Window::Remember();
  if (pictures) Photographer::Start(*pictures);

  const std::string archives = "/BundleResources";
  Assets::UseFolders({Application::dataFolder + archives, Application::packageFolder + archives});
  Assets::UseFonts();
  if (const auto icon = Assets::Load<Texture>("Title/icon.png")) Window::SetIcon(*icon);
  Scene::Load(Application::Option("gallery") ? "Gallery" : "Boot");
  Application::Run();
  Platform::Stop();
  return Photographer::hasFailed();
}
