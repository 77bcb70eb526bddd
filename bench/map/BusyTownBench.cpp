// Measures frames in a large town while the player does something.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <ctime>

#include "bench/Timing.h"
#include "bench/play/LookAt.h"
#include "core/grid/MapMath.h"
#include "farm/LandCtrller.h"
#include "farm/PlantProxy.h"
#include "items/town/BuildingProxy.h"
#include "map/ground/Focus.h"
#include "map/ground/MapCtrller.h"
#include "platform/device/Application.h"
#include "platform/drawing/Painter.h"
#include "platform/drawing/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/Scene.h"
#include "tests/TestFolder.h"
#include "tests/play/game/Game.h"

namespace {

constexpr int bakery = 25010001;
const std::vector<int> allLand = {13, 14, 15, 16, 17, 18, 20, 21, 22};

struct Field {
  Grid from, to;
};
const std::vector<Field> woods = {{{28, 32}, {41, 73}}, {{42, 32}, {55, 45}}, {{60, 32}, {73, 45}},
                                  {{74, 46}, {87, 57}}, {{42, 74}, {55, 85}}, {{28, 74}, {41, 85}}};

// Fences with paths below them, everywhere that the forest was.
std::vector<Start::Thing> Things()
{
  std::vector<Start::Thing> things{{bakery, {68, 64}}};
  for (const auto& [from, to] : woods) {
    for (int x = from.X(); x <= to.X(); x++) {
      for (int y = from.Y(); y <= to.Y(); y++) {
        things.push_back({22010001, {x, y}});
        things.push_back({22010003, {x, y}});
      }
    }
  }
  return things;
}

// A large field of ripe tulips.
std::string Tulips()
{
  std::string rows;
  for (int x = 28; x < 42; x += 2) {
    for (int y = 32; y < 60; y += 2) {
      const std::string cell = std::to_string(x) + "\t" + std::to_string(y);
      rows += "thing\t21010001\t" + cell + "\ncrop\t40010001\t" + cell + "\t\tripe\n";
    }
  }
  return rows;
}

double Frame()
{
  return Time([] { Scene::Step(); });
}

// Seconds of processor time that this thread has used.
double WorkTime()
{
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

Vec2 OnScreen(const Grid& cell)
{
  return MapMath::MapCamera()->WorldToScreen(Vec3(cell.Position())).xy();
}

// Drags a house over the roofs of 3,000 things. "ratio" compares such a frame with one in which nothing
// happens.
void DragAHouse(benchmark::State& state)
{
  const TestFolder folder;
  const Server server(folder / "towns");
  Game game(server, folder / "robin");
  game.LogIn("Robin", {.level = 20, .things = Things(), .blocks = allLand});
  LookAt(game);
  Focus::I->SetPosition(Vec3(Grid(66, 66).Position()));
  std::vector<double> rest, held;
  for (int i = 0; i < 300; i++) rest.push_back(Frame());
  const Vec2 from = OnScreen({69, 66});
  Input::Put(1, from);
  Game::Rest(1);
  for (auto _ : state) {
    for (int i = 0; i < 100; i++) {
      Input::Put(1, from + Vec2(static_cast<float>(i % 50) * 2, 0));
      held.push_back(Frame());
    }
  }
  Input::Put(1, {});
  Scene::Step();
  state.counters["things"] =
      static_cast<double>(MapCtrller::I->GetThingsOnMap([](const ThingOnMap&) { return true; }).size());
  state.counters["frame_ms"] = Undisturbed(held) * 1000;
  state.counters["ratio"] = Undisturbed(held) / Undisturbed(rest);
}
BENCHMARK(DragAHouse)->Iterations(3);

// Cuts a hundred beds in one swipe. "ratio" compares a whole frame with only its drawing, and "worst" is the
// ratio of the slowest frame. The game's work and the drawing are measured one after the other. The work is
// measured in processor time, because the practice server answers at the same time and takes processor cores
// from the drawing when there is no graphics card.
void CutAField(benchmark::State& state)
{
  const TestFolder folder;
  const Server server(folder / "towns");
  for (auto _ : state) {
    Game game(server, folder / "robin");
    game.LogIn("Robin", {.level = 20, .blocks = allLand, .rows = Tulips()});
    LookAt(game);
    // The whole harvest fits into the cellar, and the whole field is in view.
    const auto cellar = BuildingProxy::Instance()->GetBuildingByBuildingDefId(24020001);
    cellar->building->buildingDefId = 24020006;
    BuildingProxy::Instance()->RefreshDefinition(*cellar);
    Focus::I->SetPosition(Vec3(Grid(35, 46).Position()));
    Focus::I->SetCurrentCameraZoom(0);
    const size_t before = PlantProxy::Instance()->All().size();
    Game::Tap(Grid(29, 33));
    Game::Sees("PlantUI");
    Game::Rest(1);
    std::vector<double> work, drawing;
    const auto scissors = Scene::Find("UI Root/PlantUI/Scissors/Scissor");
    Input::Put(1, Camera::For(*scissors)->WorldToScreen(scissors->position()).xy());
    Scene::Step();
    for (int x = 29; x < 42; x += 2) {
      for (int y = 33; y < 60; y += 2) {
        Input::Put(1, OnScreen({x, y}));
        Application::isSeen = false;
        const double begun = WorkTime();
        Scene::Step();
        work.push_back(WorkTime() - begun);
        Application::isSeen = true;
        drawing.push_back(Time([] {
          Painter::DrawFrame();
          Screen::Show();
        }));
      }
    }
    Input::Put(1, {});
    Scene::Step();
    state.counters["cut"] = static_cast<double>(before - PlantProxy::Instance()->All().size());
    const double bare = Median(drawing);
    state.counters["drawing_ms"] = bare * 1000;
    state.counters["ratio"] = 1 + Median(work) / bare;
    state.counters["worst"] = 1 + *std::max_element(work.begin(), work.end()) / bare;
  }
}
BENCHMARK(CutAField)->Iterations(1);

}  // namespace
