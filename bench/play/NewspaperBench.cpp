// Measures frames in which a page of the newspaper turns. They may take 1.3 times as long as in a bare
// program that gives the same quads to the same display.
#include <benchmark/benchmark.h>

#include "bench/Timing.h"
#include "bench/drawing/DrawnFrame.h"
#include "bench/play/LookAt.h"
#include "gallery/Samples.h"
#include "platform/scene/Scene.h"
#include "rank/newspaper/RankJournalEasyFlipPaper.h"
#include "tests/TestFolder.h"
#include "tests/play/game/GalleryTown.h"
#include "tests/play/game/Game.h"

namespace {

void TurnPage(benchmark::State& state)
{
  const TestFolder folder;
  const Server server{folder / "towns"};
  Game game{server, folder / "robin"};
  game.exceptions = {""};  // the sample shows an invented issue
  EXPECT_TRUE(game.LogIn("Robin", GalleryTown()));
  Samples::Find("RankJournalUI").front().Show();
  EXPECT_TRUE(game.Sees("RankJournalUI"));
  Game::Rest(2);
  LookAt(game);
  const auto book =
      Scene::Find("UI Root/RankJournalUI/Place/Newspaper/Book")->Get<RankJournalEasyFlipPaper>();
  book->m_FlipSpeed = 0.1f;
  std::vector<double> own, bare;
  for (auto _ : state) {
    if (!book->isFlipping()) book->SetCurrentPage(3 - book->GetCurrentPage());
    const DrawnFrame frame(Scene::Step);
    own.push_back(Time(Scene::Step));
    bare.push_back(Time([&] { frame.DrawAgain(); }));
    state.SetIterationTime(own.back());
  }
  state.counters["times_bare"] = Median(own) / Median(bare);
}
BENCHMARK(TurnPage)->UseManualTime()->Iterations(200)->Unit(benchmark::kMillisecond);

}  // namespace
