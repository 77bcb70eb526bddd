#include <benchmark/benchmark.h>

#include <chrono>

#include "platform/assets/Assets.h"
#include "platform/device/Application.h"
#include "platform/device/Files.h"
#include "platform/device/Preferences.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Scene.h"
#include "tests/OpenedFiles.h"
#include "tests/TestFolder.h"
#include "tests/play/Game.h"

// From the first frame to the login panel, when there is nothing to update: at most 1.5 s, and at most twice
// as long as just reading the same archives and decoding their pictures. The frames of the loading screen
// count too.
namespace {

class Starter {
 public:
  Starter()
  {
    Scene::AddStep(Scene::Phase::Finish, [] {
      if (!Game::IsLoginOpen()) return;
      end = Now();
      Application::Quit();
    });
    Start();  // the first time there are an intro and a check of all files
  }
  // In seconds. How long the game takes to end isn't counted.
  double Start() const
  {
    const auto start = Now();
    Game game(server_, folder_ / "june");
    Clock::UseSystem();
    Application::isSeen = true;
    Screen::SetResolution(1280, 720);
    Preferences::SetText("VerdaniaCG", "VerdaniaCG");
    Application::Run();
    return std::chrono::duration<double>(end - start).count();
  }

 private:
  static constexpr auto Now = &std::chrono::steady_clock::now;
  static inline std::chrono::steady_clock::time_point end;

  const TestFolder folder_;
  const Server server_{folder_ / "towns"};
};

void StartToLogin(benchmark::State& state)
{
  const Starter starter;
  for (auto _ : state) state.SetIterationTime(starter.Start());
}
BENCHMARK(StartToLogin)->Unit(benchmark::kMillisecond)->UseManualTime();

void ReadWhatAStartReads(benchmark::State& state)
{
  const Starter starter;
  OpenedFiles opened(Application::packageFolder);
  starter.Start();
  const auto files = opened.Take();

  Screen::Open({.width = 1280, .height = 720, .isHeadless = true});
  const std::string folder = Application::packageFolder + "/BundleResources/", ending = ".unity3d";
  for (auto _ : state) {
    Assets::Forget();
    for (const auto& [file, count] : files) {
      const bool isPicture = file.starts_with(folder + "atlas/") || file.ends_with(".png" + ending);
      if (isPicture) {
        Assets::Load(file.substr(folder.size(), file.size() - folder.size() - ending.size()));
      } else {
        Files::Read(file);
      }
    }
  }
  Screen::Close();
}
BENCHMARK(ReadWhatAStartReads)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
