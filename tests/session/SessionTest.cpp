/*
 * Checks how the game enters its own town, visits others, comes home, and deals with answers that
 * are broken or refused. The test plays the server: a request lands in sent, Answer replies to it,
 * and time.Pass lets the routines and the loading screen go on. The state of a session lies in
 * static fields and singletons, so the fixture sets it up and clears it again around each test.
 * Most tests call EnterOwnTown first, because visits and features need a player who is logged in.
 */
#include <gtest/gtest.h>

#include "config/AppSettings.h"
#include "config/ConfigManagerExt.h"
#include "core/time/Defer.h"
#include "core/time/TownStay.h"
#include "engine/loaders/KAbstractResourceLoader.h"
#include "engine/messages/LoadingPanel.h"
#include "engine/windows/OpenPanelManager.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIModule.h"
#include "items/town/UserDataManager.h"
#include "net/AppData.h"
#include "net/RequestPacker.h"
#include "net/RequestQueueManager.h"
#include "platform/base/Log.h"
#include "platform/device/Preferences.h"
#include "session/GameInitReq.h"
#include "session/GameLoginReq.h"
#include "session/Sync.h"
#include "tests/net/RequestsTest.h"

namespace {

constexpr int own = 7, neighbour = 1003;

// An empty town.
std::string TownOf(int userId)
{
  // The level of 3 and the 5 gems are what ComparesItsBooksWithTheServer expects to find later.
  return R"([{"profile":{"userId":)" + std::to_string(userId) +
         R"(,"level":3},"profilePayment":{"money":5}}])";
}

class SessionTest : public RequestsTest {
 protected:
  SessionTest()
  {
    AppData::USER_ID = own;
    // The test has no layouts. Asking for a window must still be no error.
    Object::New("starter")->Add<Label>()->StartRoutine(KelEngine::UI::UIModule::Instance()->Init());
    // A loading screen with nothing but the label that its Thumb needs, since entering a town
    // shows it.
    const auto loading = Object::New("loading");
    loading->tag = "LoadingPanel";
    loading->Add<LoadingPanel>()->Thumb = Object::New("thumb", loading)->Add<Label>();
  }
  // All of this outlives the fixture. Left as it is, the next test would begin with a player who
  // is logged in or with windows of this one.
  ~SessionTest() override
  {
    AppData::USER_ID = 0;
    DataManager::IsGameLoggedIn = false;
    DataManager::Instance()->_ = nullptr;
    KelEngine::UI::UIModule::Instance()->Clear();
    OpenPanelManager::Instance()->Clear();
    PopupProxy::Instance()->NewOrClear();
    KelEngine::KAbstractResourceLoader::ForceDisposeAll();  // the loaders remember which files were missing
  }

  void EnterOwnTown()
  {
    std::make_shared<GameInitReq>(Args{own})->SetImmediate(true).Do();
    Answer(TownOf(own));
    time.Pass(0.1);
    // Features have questions of their own when a town is entered. Drop them: the answers here are for the
    // session.
    RequestPacker::Instance()->Clear();
    RequestQueueManager::Instance()->Dispose();
  }
  // The five seconds are more than the loading screen needs, so the visit has either begun or
  // failed when this returns.
  void Visit(int userId, const std::string& answer, int code = 0)
  {
    DataManager::Instance()->EnterVisit(userId, 0);
    Answer(answer, code);
    time.Pass(5);
  }
};

TEST_F(SessionTest, EntersTheOwnTown)
{
  EnterOwnTown();
  EXPECT_TRUE(DataManager::IsGameLoggedIn);
  EXPECT_TRUE(DataManager::Instance()->Available());
  EXPECT_TRUE(RequestPacker::CanSendPacket);
  EXPECT_EQ(UserDataManager::Automatic()->user->userId, own);
  sent.clear();
  std::make_shared<GameLoginReq>(Args{"Robin"})->SetImmediate(true).Do();
  EXPECT_TRUE(sent.empty());  // a player is logged in already
}

TEST_F(SessionTest, AsksAFewTimesForATownThatIsStillLocked)
{
  // The first callback, for success, stays empty. Only the second one writes to events, which
  // shows when the request gives up.
  std::make_shared<GameInitReq>(Args{own})->SetImmediate(true).Do(
      {}, [this](int code, const std::string&) { Note("!" + std::to_string(code)); });
  // The first request and five repeats make six. Up to the last answer the caller hears nothing,
  // and after it no seventh request goes out.
  for (int i = 1; i <= 6; i++) {
    EXPECT_EQ(sent.size(), static_cast<size_t>(i));
    EXPECT_EQ(events, "");
    Answer(R"([{"code":20013}])", 20013);
  }
  EXPECT_EQ(sent.size(), 6u);
  EXPECT_EQ(events, "!20013");
}

TEST_F(SessionTest, LeadsBackToTheLoginWhenATownCannotBeEntered)
{
  // An object without a profile, a field that is null, and a text where an object belongs.
  for (const char* broken :
       {R"([{"townName":"no profile"}])", R"([{"timezoneOffset":null}])", R"(["text"])"}) {
    SCOPED_TRACE(broken);
    logins = 0;
    events.clear();
    // Even then the callback for success must run, so that whoever waits for the town isn't left
    // waiting.
    std::make_shared<GameInitReq>(Args{own})->SetImmediate(true).Do([this](const Value&) { Note("told"); });
    Answer(broken);
    EXPECT_EQ(logins, 1);
    EXPECT_EQ(events, "told");
    EXPECT_FALSE(DataManager::IsGameLoggedIn);
    // Packets must be allowed again, or the login that follows could send nothing.
    EXPECT_TRUE(RequestPacker::CanSendPacket);
  }
}

TEST_F(SessionTest, VisitsATownAndComesHome)
{
  EnterOwnTown();
  sent.clear();
  // The player is in this town already, so no request goes out.
  Visit(own, "[]");
  EXPECT_TRUE(sent.empty());

  // Done without Visit, as the checks look at the moments before the loading screen has ended.
  DataManager::Instance()->EnterVisit(neighbour, 0);
  int ended = 0;
  const auto end = [&] { ended++; };
  // Both actions belong to the stay in the own town. The first is due at 0.2 seconds, while the
  // player is still there. The second is due at 6, after the town has changed, and must be
  // dropped. So ended stays at 1 although 10.5 seconds pass.
  Defer::Seconds(0.2f, {TownStay::Now(), end});
  Defer::Seconds(6, {TownStay::Now(), end});
  Answer(TownOf(neighbour));
  time.Pass(0.5);  // the loading screen needs some time
  EXPECT_EQ(UserDataManager::Automatic()->user->userId, own) << "the own town goes on";
  EXPECT_EQ(ended, 1);
  time.Pass(10);
  EXPECT_EQ(ended, 1) << "and nothing comes of it later";
  EXPECT_EQ(DataManager::Instance()->Mode(), GameMode::Other);
  EXPECT_FALSE(DataManager::Instance()->Available());
  // Automatic follows the town on the screen, while Instance keeps the player's own data during a
  // visit.
  EXPECT_EQ(UserDataManager::Automatic()->user->userId, neighbour);
  EXPECT_EQ(UserDataManager::Instance()->user->userId, own);

  // Leaving isn't enough to be home: the own town is asked for again and becomes available only
  // with the answer.
  DataManager::Instance()->ExitVisit();
  EXPECT_FALSE(DataManager::Instance()->Available());
  Answer(TownOf(own));
  time.Pass(5);
  EXPECT_TRUE(DataManager::Instance()->Available());
  EXPECT_EQ(UserDataManager::Automatic()->user->userId, own);
}

TEST_F(SessionTest, StaysAtHomeWhenAVisitFails)
{
  EnterOwnTown();
  // Two refusals with a code, and one answer that counts as a success but holds a town that can't
  // be read.
  const std::pair<const char*, int> failures[] = {
      {R"([{"code":20014}])", 20014}, {R"([{"code":20005}])", 20005}, {R"([{"timezoneOffset":null}])", 0}};
  for (const auto& [answer, code] : failures) {
    SCOPED_TRACE(answer);
    logins = 0;
    Visit(neighbour, answer, code);
    EXPECT_EQ(DataManager::Instance()->Mode(), GameMode::Self);
    EXPECT_EQ(UserDataManager::Automatic()->user->userId, own);
  }
}

TEST_F(SessionTest, ShowsWhyTheServerIsClosedToAllWhoAsked)
{
  EnterOwnTown();
  Ask("a", false);
  Ask("b");
  // Two calls were made, but the answer carries just one text, the reason to show.
  Answer(R"(["Back at noon"])", 20046);
  time.Pass(2);
  EXPECT_NE(Shown().find("Back at noon"), std::string::npos) << Shown();
  Ask("a");
  Answer(R"([{"code":20046}])", 20046);  // it gives no reason
  time.Pass(2);
  // Without a reason from the server the game falls back on its own text.
  const std::string reason = ConfigManagerExt::GetTextByConfigId("network_closed");
  EXPECT_NE(Shown().find(reason), std::string::npos) << Shown();
}

TEST_F(SessionTest, ForgetsAPersonsSettingsWhenAnotherOnePlays)
{
  constexpr const char *notices = "rechargeRewardFirstNotifyIds", *tips = "DisableOrderUseTips";
  // Enters a town as this person and tells whether the setting from the last time was still there.
  // It must look before it writes the setting again.
  const auto play = [&](int userId) {
    std::make_shared<GameInitReq>(Args{userId})->SetImmediate(true).Do();
    Answer(TownOf(userId));
    const bool isKept = Preferences::Has(notices);
    Preferences::SetText(notices, "1");
    Preferences::SetInt(tips, 1);
    return isKept;
  };
  EXPECT_FALSE(play(own));
  // The same person keeps the settings, and both are there before the neighbour plays.
  EXPECT_TRUE(play(own));
  EXPECT_EQ(Preferences::GetInt(tips), 1);
  EXPECT_FALSE(play(neighbour));
}

TEST_F(SessionTest, ComparesItsBooksWithTheServer)
{
  EnterOwnTown();
  Set("GameSyncEnable", 1);
  sent.clear();
  std::string heard;
  const CallbackDelegate listener = [&](const std::string& name, const Args&) { heard += name + " "; };
  const std::string names[] = {SyncProxy::LEVEL_UNANIMOUS, SyncProxy::EXP_UNANIMOUS,
                               SyncProxy::COIN_UNANIMOUS, SyncProxy::GEM_DIFFERENT};
  for (const auto& name : names) Messenger::AddListener(name, listener);
  Ask("a", false);
  // The comparison makes no packet of its own. It travels with the next call, so sent has one
  // entry with both names.
  EXPECT_EQ(sent, std::vector<std::string>{"agame.sync"});
  // The 1 answers the call a, and the object holds the server's books. Level, exp and token agree
  // with the town, but 6 gems stand against 5.
  Answer(R"([1,{"level":3,"exp":0,"token":0,"money":6}])");
  EXPECT_EQ(heard, "LEVEL_UNANIMOUS EXP_UNANIMOUS COIN_UNANIMOUS GEM_DIFFERENT ");
  // The difference is only reported. The game doesn't take over the server's number.
  EXPECT_EQ(UserDataManager::Instance()->userPayment->money, 5);
  // The listener refers to the local variable heard, so it must be gone before the test ends.
  for (const auto& name : names) Messenger::RemoveListener(name, listener);
  Set("GameSyncEnable", 0);
}

// People who look for a fault will read the log.
TEST_F(SessionTest, KeepsSecretsOutOfTheLog)
{
  // The log needs both the setting and the flag, and both are switched off again below.
  AppSettings::GameConfigParameters::GetInstance()->ReloadAllWithString("Id\tValue\n\nLogEnable\t1");
  Log::enabled = true;
  // The secret occurs twice, as a parameter of the request and as the TOKEN in the answer, so both
  // directions are checked.
  std::make_shared<GameLoginReq>(Args{"Robin", "QbSdk", "hidden"})->SetImmediate(true).Do();
  Answer(R"([{"TOKEN":"hidden"}])");
  // An ordinary answer must appear in the log. Otherwise a log that is simply empty would pass the
  // check for the secret.
  Ask("a");
  Answer(R"(["shown"])");
  Log::enabled = false;
  AppSettings::GameConfigParameters::GetInstance()->ReloadAllWithString("Id\tValue\n\nLogEnable\t0");
  std::string log;
  for (const auto& line : Log::lines()) log += line.text + "\n";
  EXPECT_EQ(log.find("hidden"), std::string::npos);
  EXPECT_NE(log.find("shown"), std::string::npos);
}

}  // namespace
