// Measures how long the list of fans takes to open, in turns with 10 and with 200 fans. The long list may
// take 1.2 times as long.
#include <benchmark/benchmark.h>

#include "bench/Timing.h"
#include "bench/play/LookAt.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/town/FriendProxy.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Toggle.h"
#include "tests/TestFolder.h"
#include "tests/play/game/Game.h"

namespace {

// The ids follow each other from 2000, so the map gets exactly `count` entries. The other values
// vary with the id: for 2013 they are 3, "Town 2013" and 10.
std::shared_ptr<Vo::Friends> Fans(int count)
{
  const auto people = std::make_shared<Vo::Friends>();
  for (int id = 2000; id < 2000 + count; id++) {
    people->fansInfoList[id] = std::make_shared<Vo::FriendInfo>(
        Vo::FriendInfo{id, id % 30, "Town " + std::to_string(id), 1 + id % 12, 1});
  }
  return people;
}

void OpenFans(benchmark::State& state)
{
  const TestFolder folder;
  const Server server{folder / "towns"};
  Game game{server, folder / "robin"};
  EXPECT_TRUE(game.LogIn("Robin", {.level = 12}));
  KelEngine::UI::UIModule::Instance()->GetWindow(WindowName::FriendSysUI)->Open();
  EXPECT_TRUE(game.Sees(WindowName::FriendSysUI));
  LookAt(game);
  const std::string frame = "UI Root/FriendSysUI/Frame/";
  // Found once before the rounds, because the window stays open throughout.
  const auto friends = Scene::Find(frame + "Friend")->Get<Toggle>(),
             fans = Scene::Find(frame + "Fans")->Get<Toggle>();
  // Puts in the new list and turns on "Friend" first, so that turning on "Fans" is a real change.
  // Three frames let this settle without being timed. The measured part is the switch to "Fans"
  // and the one frame after it.
  const auto open = [&](int count) {
    FriendProxy::Instance()->InitFriendData(Fans(count));
    friends->SetValue(true);
    for (int i = 0; i < 3; i++) Scene::Step();
    return Time([&] {
      fans->SetValue(true);
      Scene::Step();
    });
  };
  std::vector<double> few, many;
  for (auto _ : state) {
    // Short and long lists take turns, so each `open` replaces a list of the other length. The
    // reported time is that of the 200 fans, and the 10 fans serve only for the ratio.
    few.push_back(open(10));
    many.push_back(open(200));
    state.SetIterationTime(many.back());
  }
  state.counters["times_few"] = Median(many) / Median(few);
}
BENCHMARK(OpenFans)->UseManualTime()->Iterations(100)->Unit(benchmark::kMillisecond);

}  // namespace
