// Measures the town after a week. A frame may take 1.3 times as long as in a bare program that gives the same
// quads to the same display. A frame in which nothing happens must not ask for memory.
#include <benchmark/benchmark.h>

#include "bench/Allocations.h"
#include "bench/Timing.h"
#include "bench/drawing/DrawnFrame.h"
#include "bench/play/WeekTown.h"
#include "customers/NPCManager2.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Scene.h"

namespace {

void DrawWeek(benchmark::State& state)
{
  const WeekTown town;
  std::vector<double> own, bare, allocated;
  std::optional<DrawnFrame> frame;
  for (auto _ : state) {
    if (own.size() % 10 == 0) {
      WeekTown::Fill();
      frame.emplace(Scene::Step);
    }
    const int before = Allocations::count;
    own.push_back(Time(Scene::Step));
    allocated.push_back(Allocations::count - before);
    bare.push_back(Time([&] { frame->DrawAgain(); }));
    state.SetIterationTime(own.back());
  }
  state.counters["times_bare"] = Median(own) / Median(bare);
  state.counters["allocations"] = Median(allocated);
  state.counters["quads"] = static_cast<double>(frame->quads());
  state.counters["batches"] = static_cast<double>(frame->batches());
  state.counters["walkers"] = static_cast<double>(NPCManager2::Instance()->InTown().size());
  state.counters["working"] = WeekTown::Working();
}
BENCHMARK(DrawWeek)->UseManualTime()->Iterations(100)->Unit(benchmark::kMillisecond);

// Measures ten seconds in which nobody comes to the town.
void RestInWeek(benchmark::State& state)
{
  const WeekTown town;
  WeekTown::Empty();
  Screen::SetResolution(320, 180);  // is drawn quickly
  Game::Rest(2);
  const int before = Allocations::count;
  for (auto _ : state) Scene::Step();
  state.counters["allocations"] = Allocations::count - before;
}
BENCHMARK(RestInWeek)->Iterations(600)->Unit(benchmark::kMillisecond);

}  // namespace
