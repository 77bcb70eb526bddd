/*
 * Plants a feature in the game that throws wherever it is called, and checks that the game still
 * runs, visits and logs in. The proxy, the session steps, the event handler, the panel and the
 * timers all go through `Act`, which notes the place in `failures` and throws. `isBroken` switches
 * them together, and the fixture holds it on for the length of a test.
 */
#include <gtest/gtest.h>
#include <set>

#include "core/news/BaseCSEventHandler.h"
#include "core/news/Messenger.h"
#include "core/news/SessionParts.h"
#include "core/time/Defer.h"
#include "core/time/HeartBeat.h"
#include "core/time/Timer.h"
#include "core/time/TimerWrap.h"
#include "engine/windows/UIBasePanel.h"
#include "engine/windows/UIModule.h"
#include "net/Request.h"
#include "net/RequestPacker.h"
#include "platform/base/Log.h"
#include "session/DataManager.h"
#include "session/GameEnterEvent.h"
#include "tests/TestFolder.h"
#include "tests/play/game/Books.h"
#include "tests/play/game/Game.h"

namespace {

using KelEngine::UI::UIModule;

// A feature that exists only here. After `isBroken` is set, it throws whenever the game calls it.
bool isBroken = false;
// Shows that a place was really reached; without it the test would also pass if the game never
// called the feature.
std::set<std::string> failures;

// Notes the part before it throws, as nothing after the throw is run.
void Act(const std::string& part)
{
  if (!isBroken) return;
  failures.insert(part);
  throw std::runtime_error("it fails at " + part);
}

class BrokenProxy : public IProxy {
 public:
  void NewOrClear() override
  {
    // Fails only if there was data to clear. The flag is reset before the throw, so the next
    // clearing passes.
    if (std::exchange(hasRead_, false)) Act("clearing its data");
  }
  void Init(const GameInitAck&) override
  {
    // Set before `Act`, which throws: the data counts as read although reading it failed, and the
    // next clearing fails too.
    hasRead_ = isBroken;
    Act("reading its data");
  }

 private:
  bool hasRead_ = false;
};
// The proxy keeps nothing worth comparing, so its page is a constant.
REGISTER Books::Page<BrokenProxy>("failures", [] { return 0; });
REGISTER SessionParts::Holder(HolderPlace::Party, [] {
  static BrokenProxy holder;
  return &holder;
});

// Relies on `LogOutAccount` being the last step and on the steps being numbered from 0 without
// gaps.
constexpr int allSteps = static_cast<int>(SessionStep::LogOutAccount) + 1;
// Joins every step of a session. The vector lives as long as the program, and so do the steps in
// it.
const auto joinsSteps = [] {
  std::vector<SessionParts::Step> steps;
  for (int i = 0; i < allSteps; i++) {
    steps.push_back(SessionParts::Step(static_cast<SessionStep>(i),
                                       [i](const GameInitAck*) { Act("step " + std::to_string(i)); }));
  }
  return steps;
}();

class BrokenHandler : public BaseCSEventHandler {
 public:
  BrokenHandler() { RegistEvent(GameEnterEvent::All); }
  void handler(const std::string& eventType, const Args&) override { Act(eventType); }
};

class BrokenPanel : public UIBasePanel {
 public:
  void onClose() override { Act("closing its window"); }
};

class FailuresStory : public testing::Test {
 protected:
  // The members are built before this body runs and destroyed after that of the destructor, so
  // server and game start and end with the feature at rest.
  FailuresStory() { isBroken = true; }
  ~FailuresStory() override { isBroken = false; }
  // Mode and data alone aren't enough: the main window must be open and the line free before the
  // next journey.
  bool Stands(GameMode town)
  {
    return game.Until([&] {
      return DataManager::Instance()->Mode() == town && DataManager::Instance()->_ &&
             UIModule::Instance()->IsOpen("GameMainUI") && RequestPacker::CanSendPacket;
    });
  }
  // Opens a window whose panel is replaced by the broken one.
  void OpenBrokenWindow()
  {
    UIModule::Instance()->GetWindow("ContactUsPanel")->SetPanelMode(PanelMode::PopUp)->Open();
    ASSERT_TRUE(game.Until([] { return UIModule::Instance()->IsOpen("ContactUsPanel"); }));
    const auto window = UIModule::Instance()->GetUIBase("ContactUsPanel")->object();
    // The window stays open and only its panel is exchanged, so that closing the window later
    // calls the broken `onClose`.
    window->Get<UIBasePanel>()->Destroy();
    window->Add<BrokenPanel>();
    game.Rest(0.2);
  }

  const TestFolder folder;
  const Server server{folder / "towns"};
  Game game{server, folder / "robin"};
};

TEST_F(FailuresStory, OneFeatureLeavesTheGameToTheOthers)
{
  // Made before the login, or it would miss the event that tells of its success.
  const BrokenHandler handler;
  ASSERT_TRUE(game.LogIn("Robin"));
  Defer::Seconds(0.1f, [] { Act("a moment later"); });
  Timer::Make(
      0.1f, [](Timer*) { Act("its timer"); }, true, true);
  TimerWrap::Instance()->ListenToTimer(
      "broken", [](int, const std::string&, const Args&) { Act("its countdown"); }, {}, 100);
  // Success and failure note the same part, as it only matters that a callback is called.
  std::make_shared<Request>("game.sync")
      ->SetImmediate(true)
      .Do([](const Value&) { Act("its reply"); }, [](int, const std::string&) { Act("its reply"); });
  // Long enough for the delays of 0.1 seconds to run out while the town is open.
  game.Rest(2);

  DataManager::Instance()->EnterVisit(1001, 0);
  ASSERT_TRUE(Stands(GameMode::Other));
  DataManager::Instance()->ExitVisit();
  ASSERT_TRUE(Stands(GameMode::Self));

  OpenBrokenWindow();
  // The broken window is still open here, so leaving the town has to close it.
  DataManager::Instance()->ReturnBackToLogin("", "", false);
  ASSERT_TRUE(game.Until(Game::IsLoginOpen));
  // The second login follows one whose data counts as read, so the proxy gets to fail at clearing
  // as well.
  ASSERT_TRUE(game.LogIn("Robin"));

  for (const char* part : {"clearing its data", "reading its data", "closing its window", "a moment later",
                           "its timer", "its countdown", "its reply", "GameEnterEvent_LoginSuccess"}) {
    EXPECT_TRUE(failures.contains(part)) << part;
  }
  const auto step = [](SessionStep which) { return "step " + std::to_string(static_cast<int>(which)); };
  // Only these steps are asked for, though all are joined.
  for (const SessionStep each :
       {SessionStep::EnterMarket, SessionStep::StartGuidance, SessionStep::ClearParty,
        SessionStep::CloseGuidance, SessionStep::ClearCustomers}) {
    EXPECT_TRUE(failures.contains(step(each))) << step(each);
  }
  // The log must name the feature.
  std::string log;
  for (const auto& line : Log::lines()) log += line.text + "\n";
  EXPECT_NE(log.find("FailuresStory: it fails at step"), std::string::npos) << log;
}

// If the player leaves while the town is starting, the town must not close the loading window any more.
TEST_F(FailuresStory, ComesToTheLoginFromATownThatHasJustBegun)
{
  // The constructor has switched the feature on; this test is about leaving early and wants no
  // other failures.
  isBroken = false;
  ASSERT_TRUE(game.LogIn("Robin"));
  const CallbackDelegate leave = [](const std::string&, const Args&) {
    DataManager::Instance()->ReturnBackToLogin("", "", false);
  };
  // Added after the login, so that it is the visit's start that is interrupted.
  Messenger::AddListener(DataManager::Event_User_Initial, leave);
  DataManager::Instance()->EnterVisit(1001, 0);
  EXPECT_TRUE(game.Until(Game::IsLoginOpen));
  // Must go before the next login, which would otherwise be sent back as well.
  Messenger::RemoveListener(DataManager::Event_User_Initial, leave);
  EXPECT_TRUE(game.LogIn("Robin"));
}

}  // namespace
