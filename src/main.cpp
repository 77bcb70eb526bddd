#include "gallery/Photographer.h"
#include "platform/Platform.h"
#include "platform/assets/Assets.h"
#include "platform/device/Application.h"
#include "platform/scene/Scene.h"

int main(int count, char** arguments)
{
  Application::Start({arguments + 1, arguments + count});
  const auto pictures = Application::Option("pictures");
  if (!Platform::Start({.isHeadless = pictures.has_value(), .title = "Verdania"})) return 1;
  if (pictures) Photographer::Start(*pictures);

  const std::string archives = "/BundleResources";
  Assets::UseFolders({Application::dataFolder + archives, Application::packageFolder + archives});
  Assets::AddFonts();
  Scene::Load(Application::Option("gallery") ? "Gallery" : "Boot");
  Application::Run();
  Platform::Stop();
}
