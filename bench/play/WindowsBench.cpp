// Measures how long each window of the game takes from the call that opens it to its first drawn frame. The
// slowest one may take 4 times as long as the middle one. The label names the five slowest.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <map>
#include <optional>

#include "bench/Timing.h"
#include "bench/play/LookAt.h"
#include "engine/windows/UIModule.h"
#include "gallery/Samples.h"
#include "platform/base/Format.h"
#include "platform/scene/Scene.h"
#include "tests/TestFolder.h"
#include "tests/play/game/GalleryTown.h"
#include "tests/play/game/Game.h"

namespace {

using KelEngine::UI::UIModule;

// Opens a window over the town in which no other one is open. Returns seconds; none for a sample that isn't a
// window of its own.
std::optional<double> Open(const Sample& sample)
{
  UIModule* const windows = UIModule::Instance();
  windows->CloseAllWindows(false);
  Game::Rest(0.5);
  constexpr int patience = 60;
  const double seconds = Time([&] {
    sample.Show();
    int frames = 0;
    do Scene::Step();
    while (!windows->IsOpen(sample.window) && ++frames < patience);
  });
  if (!windows->IsOpen(sample.window)) return {};
  return seconds;
}

void OpenEveryWindow(benchmark::State& state)
{
  const TestFolder folder;
  const Server server{folder / "towns"};
  Game game{server, folder / "robin"};
  game.exceptions = {""};  // the samples show invented data
  EXPECT_TRUE(game.LogIn("Robin", GalleryTown()));
  LookAt(game);
  std::map<std::string, std::vector<double>> times;
  for (auto _ : state) {
    for (const Sample& sample : Samples::Find("")) {
      if (const auto seconds = Open(sample)) times[sample.name()].push_back(*seconds);
    }
  }
  std::vector<std::pair<double, std::string>> slowest;
  std::vector<double> all;
  for (const auto& [name, seconds] : times) {
    all.push_back(Median(seconds));
    slowest.emplace_back(all.back(), name);
  }
  std::ranges::sort(slowest, std::greater());
  std::string label;
  for (size_t i = 0; i < std::min<size_t>(5, slowest.size()); i++) {
    label += Format("{0} {1:0.0} ms; ", {slowest[i].second, slowest[i].first * 1000});
  }
  state.SetLabel(label);
  state.counters["middle_ms"] = Median(all) * 1000;
  state.counters["times_middle"] = slowest[0].first / Median(all);
}
BENCHMARK(OpenEveryWindow)->Iterations(3)->Unit(benchmark::kSecond);

}  // namespace
