// Measures sixty people who search for their ways in a town of 3,000 things.
#include <benchmark/benchmark.h>

#include <chrono>
#include <random>

#include "bench/Timing.h"
#include "bench/customers/PlainSearch.h"
#include "core/grid/CommonItemID.h"
#include "customers/NPCCtrller2.h"
#include "customers/NPCTownWays.h"
#include "render/ThingDepthManager.h"
#include "tests/TestTime.h"
#include "tests/map/TestMap.h"

namespace {

constexpr int side = 100;

template <class Work>
double Milliseconds(Work work)
{
  const auto start = std::chrono::steady_clock::now();
  work();
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

// Measures everything that the people do in a frame except the drawing: deciding, searching and walking.
void Think(benchmark::State& state)
{
  constexpr int things = 3000, walkers = 60;
  TestTime time;
  TestMap town;
  const auto shop = town.PutShop();
  town.Put(TestMap::stand, {52, 70});
  // There are lamps all over the town. Some stand in the middle of the way, so that nobody gets far in a
  // straight line.
  std::mt19937 random(1);
  for (int count = 0; count < things; count++) {
    const Grid cell(static_cast<int>(random() % 80), static_cast<int>(random() % side));
    const bool isKeptFree = (cell.X() >= 49 && cell.X() <= 57 && cell.Y() >= 64 && cell.Y() <= 74);
    town.Put(TestMap::lamp, isKeptFree ? Grid(0, 0) : cell);
  }
  ThingDepthManager::Instance()->SetEnabled(false);  // this belongs to the drawing
  std::vector<Ref<NPCCtrller2>> people;
  const auto come = [&](const Ref<NPCCtrller2>& npc) {
    const auto data = std::make_shared<NPCConfigData>();
    data->flowerShopCtrller = shop;
    data->verdaniaEntrance = {Grid(static_cast<int>(random() % 80), 20)};
    data->shopDoors = CommonItemID::DoorsPosition;
    data->lifeTime = {10, 20};
    npc->StartState(data);
  };
  for (int i = 0; i < walkers; i++) {
    const auto npc = Object::New("walker")->Add<NPCCtrller2>();
    npc->m_GOPosRoot = Object::New("feet", npc->object());
    npc->m_GOPosRoot->localPosition = {0, 0.64f};
    npc->m_WalkSpeed = 1.7f;
    npc->leaveTownCallback = [&](int, const Ref<NPCCtrller2>& gone) { come(gone); };
    people.push_back(npc);
    come(npc);
  }
  std::vector<double> frames;
  for (auto _ : state) {
    const double spent = Milliseconds([&] {
      NPCTownWays::Instance()->Search();
      time.Pass(1.0 / 60, 1.0 / 60);
    });
    state.SetIterationTime(spent / 1000);
    frames.push_back(spent);
  }
  std::sort(frames.begin(), frames.end());
  state.counters["99 of 100 within ms"] = frames[frames.size() * 99 / 100];
  state.counters["longest ms"] = frames.back();
  NPCTownWays::Instance()->Clear();
}
BENCHMARK(Think)->UseManualTime()->Iterations(3600)->Unit(benchmark::kMillisecond);

// Compares the game's search with a plain one on the same empty ground.
void FindWays(benchmark::State& state)
{
  NPCWalkMap map;
  map.Reset({0, 0}, {side - 1, side - 1});
  map.Fill({0, 0}, {side - 1, side - 1}, 1);
  NPCPathFinder finder;
  finder.InitMapData(map);
  PlainSearch plain(side);
  std::mt19937 random(1);
  std::vector<double> ours, theirs;
  for (auto _ : state) {
    const auto cell = [&] {
      return Grid(static_cast<int>(random() % side), static_cast<int>(random() % side));
    };
    const Grid from = cell(), to = cell();
    size_t length = 0;
    ours.push_back(Milliseconds([&] { length = finder.GetListRoutines(from, to).size(); }));
    theirs.push_back(Milliseconds([&] { length -= plain.Find(from, to).size(); }));
    if (length != 0) state.SkipWithError("one of the two isn't the shortest");
  }
  state.counters["times a plain search"] = Median(ours) / Median(theirs);
}
BENCHMARK(FindWays)->Iterations(500)->Unit(benchmark::kMicrosecond);

}  // namespace
