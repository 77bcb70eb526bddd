// Measures the town of a player at level 20 with many people in it. A frame may take 1.3 times as long as in
// a bare program that gives the same quads to the same display.
#include <benchmark/benchmark.h>

#include "bench/Timing.h"
#include "bench/drawing/DrawnFrame.h"
#include "bench/play/LookAt.h"
#include "bench/play/WeekTown.h"
#include "platform/scene/Scene.h"
#include "tests/play/game/GalleryTown.h"

namespace {

void DrawRichTown(benchmark::State& state)
{
  const TestFolder folder;
  const Server server{folder / "towns"};
  Game game{server, folder / "robin"};
  EXPECT_TRUE(game.LogIn("Robin", GalleryTown()));
  LookAt(game);
  std::vector<double> own, bare;
  std::optional<DrawnFrame> frame;
  for (auto _ : state) {
    if (own.size() % 10 == 0) {
      WeekTown::Fill();
      frame.emplace(Scene::Step);
    }
    own.push_back(Time(Scene::Step));
    bare.push_back(Time([&] { frame->DrawAgain(); }));
    state.SetIterationTime(own.back());
  }
  state.counters["times_bare"] = Median(own) / Median(bare);
  state.counters["quads"] = static_cast<double>(frame->quads());
}
BENCHMARK(DrawRichTown)->UseManualTime()->Iterations(100)->Unit(benchmark::kMillisecond);

}  // namespace
