// Measures a new message on the guild's board, in turns with 5 and with 50 messages there: in the game until
// it is on the open board, and on the server until it is stored. "times_few" may be 1.2.
#include <benchmark/benchmark.h>

#include "bench/Timing.h"
#include "bench/play/LookAt.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "guild/board/MsgBoardProxy.h"
#include "platform/scene/Scene.h"
#include "tests/TestFolder.h"
#include "tests/play/game/Game.h"
#include "tests/server/Caller.h"

namespace {

constexpr int few = 5, many = 50;

// The ratio of the medians, so that a few slow rounds hardly change it.
void Report(benchmark::State& state, const std::vector<double>& onFew, const std::vector<double>& onMany)
{
  state.counters["times_few"] = Median(onMany) / Median(onFew);
}

void ReceiveMessage(benchmark::State& state)
{
  const TestFolder folder;
  const Server server{folder / "towns"};
  Game game{server, folder / "robin"};
  EXPECT_TRUE(game.LogIn("Robin", {.level = 12}));
  auto* const windows = KelEngine::UI::UIModule::Instance();
  windows->GetWindow(WindowName::MsgBoardPanel)->Open();
  EXPECT_TRUE(game.Sees(WindowName::MsgBoardPanel));
  LookAt(game);
  // Goes on counting through all rounds and is never reset, so each message has a new id.
  int number = 0;
  // Both steps are timed: storing the message in the proxy and having the open window refresh its
  // view.
  const auto receive = [&] {
    const std::string id = std::to_string(++number);
    const Vo::ChatCoc chat{number, 1, 1001 + number % 9, 1, "Fernwick", "\"Message " + id + "\"", number};
    MsgBoardProxy::Instance()->AddChatDict({{id, std::make_shared<Vo::ChatCoc>(chat)}});
    windows->CallInterface(WindowName::MsgBoardPanel, "RefreshMessageViewInt", {0});
  };
  // Empties the board, puts `held` messages on it and steps once, all without timing. Only the
  // next message is measured, which is the 6th or the 51st.
  const auto measure = [&](int held) {
    MsgBoardProxy::Instance()->ClearChatCocDic();
    for (int i = 0; i < held; i++) receive();
    Scene::Step();
    return Time(receive);
  };
  std::vector<double> onFew, onMany;
  for (auto _ : state) {
    // Both sizes take turns in each round, so that a change in the machine's speed affects both.
    // Only the time with many messages becomes the benchmark's own time.
    onFew.push_back(measure(few));
    onMany.push_back(measure(many));
    state.SetIterationTime(onMany.back());
  }
  Report(state, onFew, onMany);
}
BENCHMARK(ReceiveMessage)->UseManualTime()->Iterations(50)->Unit(benchmark::kMicrosecond);

// Each time another player founds a guild, so that its board is nearly empty.
void StoreMessage(benchmark::State& state)
{
  const TestFolder folder;
  const Server server{folder / "towns"};
  const Start rich{.level = 9, .items = {{Caller::coins, 5000}}};
  // The loop begins at 1, so it sends one message fewer than `messages`: 4 for `few` and 49 for
  // `many`. The timed message comes after these.
  const auto found = [&](const std::string& name, int messages) {
    Caller head(server, name, rich);
    head.CreateGuild(name);
    for (int i = 1; i < messages; i++) head.Do("chat.sendCocChat", {"Hello"});
    return head;
  };
  const auto write = [](Caller& writer) { return Time([&] { writer.Do("chat.sendCocChat", {"Hello"}); }); };
  // Founded once, because filling it takes many calls. Each round sends one more message to the
  // same guild.
  Caller full = found("Full", many);
  std::vector<double> onFew, onMany;
  for (auto _ : state) {
    // The size of onFew grows by one each round, so the names are "Head 0", "Head 1" and so on,
    // and none is used twice.
    Caller head = found("Head " + std::to_string(onFew.size()), few);
    onFew.push_back(write(head));
    onMany.push_back(write(full));
    state.SetIterationTime(onMany.back());
  }
  Report(state, onFew, onMany);
}
BENCHMARK(StoreMessage)->UseManualTime()->Iterations(50)->Unit(benchmark::kMillisecond);

}  // namespace
