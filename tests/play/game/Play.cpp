#include "tests/play/game/Play.h"

#include "collection/HandbookProxy.h"
#include "net/AppData.h"
#include "net/RequestPacker.h"
#include "platform/base/Random.h"
#include "platform/device/Application.h"
#include "platform/device/Files.h"
#include "platform/device/Preferences.h"
#include "sdk/PracticeKit.h"
#include "tests/TestFolder.h"

struct Play::Running {
  const TestFolder folder;
  Server server{folder / "towns"};
  Game game{server, folder / "device"};
};

std::unique_ptr<Play::Running> Play::running_;

namespace {

class Watcher : public testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo& test) override
  {
    Random::Seed(1);  // the same in each run and in any order of the tests
    // Tests in other folders need an empty scene, so end the game before them.
    if (std::string(test.file()).find("/play/") == std::string::npos) Play::End();
  }
  void OnTestProgramEnd(const testing::UnitTest&) override { Play::End(); }
};

[[maybe_unused]] const bool isWatched =
    (testing::UnitTest::GetInstance()->listeners().Append(new Watcher()), true);

}  // namespace

Play::Running& Play::Begin()
{
  if (!running_) {
    running_ = std::make_unique<Running>();
    Game::ComesToLogin();  // the first play must begin there too, before it changes the time
  }
  return *running_;
}

void Play::End()
{
  running_ = nullptr;
}

Play::Play() : Play(Begin())
{
}

Play::Play(Running& running) : server(running.server), game(running.game)
{
}

Play::~Play()
{
  PracticeKit::faults.clear();
  const bool isAtLogin = game.Leave();
  // The next player may have the same id, so the game would take that player for this one.
  *HandbookProxy::Instance() = {};
  AppData::USER_ID = 0;
  RequestPacker::Instance()->Clear();  // this player's last requests, as the server forgets the login
  const bool goesOn = isAtLogin && !HasFailure() && server.Forget();
  const std::string preferences = Application::userFolder + "/preferences.json";
  Files::Delete(preferences);
  Preferences::Open(preferences);
  if (!goesOn) End();
}
