// Measures the time from the first frame to the login window, when there is nothing to update. It may take at
// most twice as long as only reading the same archives and decoding their content, also with three times the
// content. The frames of the loading screen count too.
#include <benchmark/benchmark.h>

#include <chrono>
#include <map>

#include "bench/Timing.h"
#include "bench/boot/LargePackage.h"
#include "config/ConfigManager.h"
#include "platform/assets/Assets.h"
#include "platform/device/Application.h"
#include "platform/device/Files.h"
#include "platform/device/Preferences.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Scene.h"
#include "tests/OpenedFiles.h"
#include "tests/TestFolder.h"
#include "tests/play/game/Game.h"

namespace {

class Starter {
 public:
  explicit Starter(int contents)
  {
    Application::Start({"--data", folder_ / "robin"});
    CopyPackage(Application::packageFolder, package_, contents);
    [[maybe_unused]] static const bool isWatched = (Scene::AddStep(Scene::Phase::Finish, Watch), true);
    Start();  // the first start also shows the intro and checks all files
    OpenedFiles opened(package_);
    Start();
    files_ = opened.Take();
  }
  // Returns seconds. The time that the game takes to end isn't counted.
  double Start() const
  {
    const auto start = Now();
    Game game(server_, folder_ / "robin", {"--content", package_});
    Clock::UseSystem();
    Application::isSeen = true;
    Screen::SetResolution(1280, 720);
    Preferences::SetText("VerdaniaCG", "VerdaniaCG");
    Application::Run();
    return std::chrono::duration<double>(end_ - start).count();
  }
  // Reads the same files without a game.
  double Read() const
  {
    const auto start = Now();
    Screen::Open({.width = 1280, .height = 720, .isHeadless = true});
    const std::string folder = package_ + "/BundleResources/", ending = ".unity3d";
    Assets::Forget();
    for (const auto& [file, count] : files_) {
      const bool isPicture = file.starts_with(folder + "atlas/") || file.ends_with(".png" + ending);
      if (isPicture) {
        Assets::Load(file.substr(folder.size(), file.size() - folder.size() - ending.size()));
      } else {
        Files::Read(file);
      }
    }
    const double time = std::chrono::duration<double>(Now() - start).count();
    Screen::Close();
    return time;
  }

 private:
  static constexpr auto Now = &std::chrono::steady_clock::now;
  static inline std::chrono::steady_clock::time_point end_;
  static void Watch()
  {
    if (!Game::IsLoginOpen()) return;
    end_ = Now();
    Application::Quit();
  }

  const TestFolder folder_;
  // The server has the same release. Otherwise the game would download the files that differ.
  const std::string package_ = folder_ / "releases/Android/" + Application::version;
  const Server server_{folder_ / "towns", folder_ / "releases"};
  std::map<std::string, int> files_;
};

void StartToLogin(benchmark::State& state)
{
  const Starter starter(static_cast<int>(state.range()));
  std::vector<double> starts, readings;
  for (auto _ : state) {
    starts.push_back(starter.Start());
    readings.push_back(starter.Read());
    state.SetIterationTime(starts.back());
  }
  state.counters["times_reading"] = Median(starts) / Median(readings);
}
BENCHMARK(StartToLogin)
    ->ArgName("contents")
    ->Arg(1)
    ->Arg(3)
    ->UseManualTime()
    ->Iterations(10)
    ->Unit(benchmark::kMillisecond);

}  // namespace
