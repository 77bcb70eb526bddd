// Measures how long it takes to open a window of 200 widgets and to draw it for the first time. From its
// archive this may take 30 ms, and later 2 ms. "open_ms" is the part before the drawing. "times_frame"
// compares the whole time with an ordinary frame of that window, so that a busy machine doesn't matter.
#include <benchmark/benchmark.h>

#include "bench/Stage.h"
#include "bench/Timing.h"
#include "engine/loaders/AppEngine.h"
#include "engine/loaders/KAbstractResourceLoader.h"
#include "engine/loaders/KResourceModule.h"
#include "engine/windows/UIModule.h"
#include "platform/base/Clock.h"
#include "platform/device/Application.h"
#include "platform/device/Files.h"
#include "platform/scene/Scene.h"
#include "tests/TestFolder.h"
#include "tools/pack/Content.h"

namespace {

using KelEngine::UI::UIModule;

const char* const atlas = R"({"pixelsPerUnit": 100, "pages": [{"scale": 1, "texture": "ui.png"}],
  "images": [{"name": "button", "size": [64, 64], "pivot": [0.5, 0.5], "border": [20, 20, 20, 20],
              "places": [[0, 0, 64, 64, 0, 0]]}]})";

// Sets up all that the window needs: a packed archive in a test folder, a stage and the UI module.
// Open, Close and Forget are static, so that Measure can take them as plain function pointers, but
// they work only while a Shop exists.
class Shop {
 public:
  // The order matters. The two folders are set first, then the sources are written and packed, and
  // only a finished archive is given to the configs, the stage and the UI module.
  Shop()
  {
    Application::packageFolder = folder_ / "package";
    Application::dataFolder = folder_ / "data";
    Files::Write(folder_ / "package/Resources/AppConfigs.txt",
                 "[KelEngine.UI]\nUIModuleBridge = KelFramework.UGUISLuaBridge\n");
    Files::Write(folder_ / "made/Atlas/ui.atlas", atlas);
    Files::Write(folder_ / "content/layouts/views/Shop.xml", Layout());
    Texture::FromPixels(64, 64, std::vector<std::uint8_t>(64 * 64 * 4, 200))->SavePng(folder_ / "ui.png");
    Package package;
    Problems problems;
    PackLayouts({folder_ / "content", folder_ / "made", ""}, package, problems);
    package.AddAsset("Atlas/ui.atlas", atlas, {{"ui.png", Files::Read(folder_ / "ui.png").value_or("")}});
    if (!problems.empty() || !package.Write(Application::packageFolder)) std::abort();
    KelEngine::AppEngine::PreloadConfigs(true);

    stage_ = std::make_unique<Stage>(Application::packageFolder);
    KelEngine::KResourceModule::Instance()->StartRoutine(UIModule::Instance()->Init());
  }
  ~Shop() { Forget(); }

  static void Open()
  {
    UIModule::Instance()->GetWindow("Shop")->SetPanelMode(PanelMode::PopUp, false)->Open();
    while (!UIModule::Instance()->IsOpen("Shop")) Scene::Step();
  }
  static void Close()
  {
    UIModule::Instance()->CloseWindow("Shop");
    Scene::Step();
  }
  // Unlike Close, this also disposes of the loaded resources, so the next Open has to load them
  // again. The destructor calls it while stage_ and folder_ still exist.
  static void Forget()
  {
    UIModule::Instance()->Clear();
    Scene::Step();
    KelEngine::KAbstractResourceLoader::ForceDisposeAll();
  }

 private:
  // A hundred buttons, each with a sprite and a label, make the 200 widgets.
  static std::string Layout()
  {
    std::string layout = "<object name=\"Shop\"><Panel/><UIBasePanel/>";
    for (int i = 0; i < 100; i++) {
      // Ten columns and ten rows around the middle. For i = 37 this is 7 * 120 - 540 = 300 and 3 *
      // 66 - 297 = -99. Buttons of 110 x 60 then have gaps of 10 and 6.
      const std::string at = std::to_string(i % 10 * 120 - 540) + " " + std::to_string(i / 10 * 66 - 297);
      layout += "<object name=\"Buy\" at=\"" + at +
                "\"><Sprite atlas=\"Atlas/ui.atlas\" spriteName=\"button\" type=\"Sliced\" width=\"110\" "
                "height=\"60\"/><Collider size=\"110 60\"/><ButtonScale/>"
                "<object name=\"Text\"><Label text=\"Buy " +
                std::to_string(i) + "\" fontSize=\"26\"/></object></object>";
    }
    return layout + "</object>";
  }

  const TestFolder folder_;
  // Declared after folder_, so that it is destroyed before the folder.
  std::unique_ptr<Stage> stage_;
};

// `leave` runs before each opening and isn't timed. The inner Time ends when the window is open,
// and the outer one also includes the next step.
void Measure(benchmark::State& state, void (*leave)())
{
  const Shop shop;
  // This opening isn't measured. It gives the first `leave` a window to close, and OpenWindowAgain
  // needs it so that even its first round is a repeated opening.
  Shop::Open();
  std::vector<double> opened, openings, frames;
  int frameCount = 0;
  for (auto _ : state) {
    leave();
    const int before = Clock::frame;
    openings.push_back(Time([&] {
      opened.push_back(Time(Shop::Open));
      Scene::Step();
    }));
    state.SetIterationTime(openings.back());
    // Only the last round's count of frames is reported.
    frameCount = Clock::frame - before;
    frames.push_back(Time(Scene::Step));
  }
  state.counters["open_ms"] = Median(opened) * 1000;
  state.counters["median_ms"] = Median(openings) * 1000;
  state.counters["frames"] = frameCount;
  state.counters["times_frame"] = Median(openings) / Median(frames);
}

void OpenWindowFirst(benchmark::State& state)
{
  Measure(state, Shop::Forget);
}
BENCHMARK(OpenWindowFirst)->UseManualTime()->Unit(benchmark::kMillisecond);

void OpenWindowAgain(benchmark::State& state)
{
  Measure(state, Shop::Close);
}
BENCHMARK(OpenWindowAgain)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
