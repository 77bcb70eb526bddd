// Checks that windows and visits leave nothing in memory, however many there are.
#include <benchmark/benchmark.h>

#include "bench/Memory.h"
#include "bench/Timing.h"
#include "core/news/Messenger.h"
#include "gallery/Samples.h"
#include "net/RequestPacker.h"
#include "session/DataManager.h"
#include "session/GameEnterEvent.h"
#include "tests/TestFolder.h"
#include "tests/play/game/GalleryTown.h"
#include "tests/play/game/Game.h"

namespace {

// Compares the memory after the first rounds with the memory at the end. These are medians, because loaders
// free things only from time to time.
void Compare(benchmark::State& state, const std::vector<double>& held)
{
  const auto part = static_cast<std::ptrdiff_t>(held.size() / 4);
  state.counters["before_KB"] = Median({held.begin() + part, held.begin() + 2 * part}) / 1024;
  state.counters["after_KB"] = Median({held.end() - part, held.end()}) / 1024;
}

// Opens all windows in turns.
void OpenThousandWindows(benchmark::State& state)
{
  const TestFolder folder;
  const Server server(folder / "towns");
  Game game(server, folder / "robin");
  game.exceptions = {""};  // the samples show invented data
  game.LogIn("Robin", GalleryTown());
  const auto samples = Samples::Find("");
  std::vector<double> held;
  size_t opened = 0;
  for (auto _ : state) {
    while (opened < 1000) {
      for (const Sample& sample : samples) {
        sample.Show();
        Game::Rest(sample.seconds);
      }
      opened += samples.size();
      held.push_back(static_cast<double>(HeldMemory()));
    }
  }
  state.counters["windows"] = static_cast<double>(samples.size());
  Compare(state, held);
}
BENCHMARK(OpenThousandWindows)->Iterations(1)->Unit(benchmark::kSecond);

// Visits all neighbours in turns.
void VisitHundredTimes(benchmark::State& state)
{
  constexpr int neighbour = 1001, neighbours = 4;
  const TestFolder folder;
  const Server server(folder / "towns");
  Game game(server, folder / "robin");
  game.LogIn("Robin", {.level = 12});
  auto* data = DataManager::Instance();
  int entrances = 0;
  const CallbackDelegate onEntrance = [&](const std::string&, const Args&) { entrances++; };
  Messenger::AddListener(GameEnterEvent::GameMainUILoadSuccess, onEntrance);
  int awaited = 0;
  const auto arrive = [&] {
    awaited++;
    return Game::Until([&] { return entrances >= awaited && RequestPacker::CanSendPacket; });
  };
  std::vector<double> held;
  for (auto _ : state) {
    for (int visit = 0; visit < 100; visit++) {
      data->EnterVisit(neighbour + visit % neighbours, 0);
      bool isThere = arrive();
      data->ExitVisit();
      isThere &= arrive();
      if (!isThere) return state.SkipWithError("a town can't be entered");
      if (visit % neighbours == neighbours - 1) held.push_back(static_cast<double>(HeldMemory()));
    }
  }
  Messenger::RemoveListener(GameEnterEvent::GameMainUILoadSuccess, onEntrance);
  Compare(state, held);
}
BENCHMARK(VisitHundredTimes)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
