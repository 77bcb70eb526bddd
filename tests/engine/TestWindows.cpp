/*
 * Packs the layouts of a test into its own folder, points the application there and starts the
 * window module, so windows load from a package. The destructor clears the windows, their order
 * and the popups before the scene and the loaders go.
 */
#include "tests/engine/TestWindows.h"

#include <gtest/gtest.h>

#include "engine/loaders/AppEngine.h"
#include "engine/loaders/KAbstractResourceLoader.h"
#include "engine/windows/OpenPanelManager.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIModule.h"
#include "platform/device/Application.h"
#include "platform/device/Files.h"
#include "platform/scene/Scene.h"
#include "tools/pack/Content.h"

using KelEngine::KAbstractResourceLoader;
using KelEngine::UI::UIModule;

TestWindows::TestWindows(const Layouts& layouts)
{
  Application::packageFolder = folder / "package";
  Application::dataFolder = folder / "data";
  Files::Write(folder / "package/Resources/AppConfigs.txt",
               "[KelEngine.UI]\nUIModuleBridge = KelFramework.UGUISLuaBridge\n");
  // Without a slash, find() returns npos and the layout goes to views: "Kitchen" becomes
  // views/Kitchen.xml, while "Thing/Rose" keeps its folder.
  for (const auto& [name, layout] : layouts)
    Files::Write(
        folder / ("content/layouts/" + (name.find('/') < name.size() ? name : "views/" + name) + ".xml"),
        layout);
  Package package;
  Problems problems;
  PackLayouts({folder / "content", folder / "made", ""}, package, problems);
  for (const auto& problem : problems.list()) ADD_FAILURE() << problem;
  package.Write(Application::packageFolder);
  // Loaders of an earlier package must go before the configs are read from this one.
  KAbstractResourceLoader::ForceDisposeAll();
  KelEngine::AppEngine::PreloadConfigs(true);
  Object::New("Starter")->Add<Component>()->StartRoutine(UIModule::Instance()->Init());
}

TestWindows::~TestWindows()
{
  UIModule::Instance()->Clear();
  OpenPanelManager::Instance()->Clear();
  PopupProxy::Instance()->NewOrClear();
  Scene::Clear();
  KAbstractResourceLoader::ForceDisposeAll();
}
