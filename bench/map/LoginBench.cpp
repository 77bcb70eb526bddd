// Measures how long a player waits between the login and the town.
#include <benchmark/benchmark.h>

#include "engine/windows/UIModule.h"
#include "gallery/Finger.h"
#include "map/ground/MapCtrller.h"
#include "platform/device/Application.h"
#include "tests/TestFolder.h"
#include "tests/play/game/Game.h"

namespace {

// Measures from the tap on "Start" to the first frame of the town's entrance, with the answers of the
// practice server.
void EnterTown(benchmark::State& state)
{
  const TestFolder folder;
  const Server server(folder / "towns");
  Game(server, folder / "robin").LogIn("Robin");  // a player who comes back has seen the intro
  for (auto _ : state) {
    Game game(server, folder / "robin");
    Clock::UseSystem();
    Application::isSeen = true;
    game.Until([] { return KelEngine::UI::UIModule::Instance()->IsOpen("LoginPanelNoSDK"); });
    const double start = Clock::realTime;
    game.Until([] { return Finger::Tap("UI Root/LoginPanelNoSDK/Frame/Start"); });
    game.Until([] { return MapCtrller::I && MapCtrller::I->EntranceAnim->isPlaying(); });
    state.SetIterationTime(Clock::realTime - start);
  }
}
BENCHMARK(EnterTown)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);

}  // namespace
