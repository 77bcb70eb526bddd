#include <benchmark/benchmark.h>

#include "engine/AppEngine.h"
#include "engine/KAbstractResourceLoader.h"
#include "engine/KResourceModule.h"
#include "engine/UIModule.h"
#include "platform/assets/Archive.h"
#include "platform/device/Application.h"
#include "platform/device/Files.h"
#include "platform/scene/Scene.h"
#include "tests/TestFolder.h"
#include "tools/pack/Content.h"

// A window of 200 widgets. Its first opening may take 30 ms, each later one 2 ms.
namespace {

using KelEngine::UI::UIModule;

class Shop {
 public:
  Shop()
  {
    std::string layout = "<object name=\"Shop\"><Panel/><UIBasePanel/>";
    for (int i = 0; i < 100; i++) {
      layout +=
          "<object name=\"Buy\"><Sprite width=\"156\" height=\"64\"/><Collider size=\"156 "
          "64\"/><ButtonScale/>"
          "<object name=\"Text\"><Label text=\"Buy\" fontSize=\"26\"/></object></object>";
    }
    Application::packageFolder = folder_ / "package";
    Application::dataFolder = folder_ / "data";
    Files::Write(folder_ / "content/layouts/views/Shop.xml", layout + "</object>");
    Files::Write(folder_ / "package/Resources/AppConfigs.txt",
                 "[KelEngine.UI]\nUIModuleBridge = KelFramework.UGUISLuaBridge\n");
    Package package;
    Problems problems;
    PackLayouts({folder_ / "content", folder_ / "made", ""}, package, problems);
    if (!problems.empty() || !package.Write(Application::packageFolder)) std::abort();
    KelEngine::AppEngine::ReloadConfigs();
    Object::New("UI Root")->tag = "GuiRoot";
    KelEngine::KResourceModule::Instance()->StartRoutine(UIModule::Instance()->Init());
  }
  ~Shop()
  {
    Forget();
    Scene::Clear();
  }

  static void Open()
  {
    UIModule::Instance()->GetWindow("Shop")->SetPanelMode(PanelMode::PopUp, false)->Open();
    while (!UIModule::Instance()->IsOpen("Shop")) {
      Archive::OpenWaiting();
      Scene::Step();
    }
  }
  static void Close()
  {
    UIModule::Instance()->CloseWindow("Shop");
    Scene::Step();
  }
  static void Forget()
  {
    UIModule::Instance()->Clear();
    Scene::Step();
    KelEngine::KAbstractResourceLoader::ForceDisposeAll();
  }

 private:
  const TestFolder folder_;
};

void OpenWindowFirst(benchmark::State& state)
{
  const Shop shop;
  for (auto _ : state) {
    Shop::Open();
    state.PauseTiming();
    Shop::Forget();
    state.ResumeTiming();
  }
}
BENCHMARK(OpenWindowFirst)->Unit(benchmark::kMillisecond);

void OpenWindowAgain(benchmark::State& state)
{
  const Shop shop;
  Shop::Open();
  for (auto _ : state) {
    state.PauseTiming();
    Shop::Close();
    state.ResumeTiming();
    Shop::Open();
  }
}
BENCHMARK(OpenWindowAgain)->Unit(benchmark::kMillisecond);

}  // namespace
