/*
 * Plays whole sessions against a test server: logging in, restarting, closing, losing the
 * connection and being pushed out by another login. The fixture gives each test its own folder and
 * server, and a second Game on the same player folder goes on with what the first one left there.
 * Tests change the server with Kill, Restart or LogIn and then let the game run with Until or Rest
 * to see what follows.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <set>

#include "config/AppSettings.h"
#include "config/ConfigManagerExt.h"
#include "engine/messages/GlobalBubble.h"
#include "gallery/Finger.h"
#include "items/goods/SpendMoneyHandler.h"
#include "items/town/UserDataManager.h"
#include "map/ground/MapCtrller.h"
#include "net/AppData.h"
#include "net/Request.h"
#include "platform/device/Application.h"
#include "platform/input/Input.h"
#include "tests/TestFolder.h"
#include "tests/play/game/Game.h"
#include "tests/play/game/Ids.h"

namespace {

using namespace Ids;

// The things in the town, and how much the player has of each currency.
std::multiset<std::string> Town()
{
  std::multiset<std::string> town;
  for (const auto& thing : MapCtrller::I->GetThingsOnMap([](const ThingOnMap&) { return true; })) {
    // One entry joins kind, place and orientation, so a thing that was moved or turned counts as a
    // difference. The multiset ignores the order on the map but still counts equal entries.
    town.insert(std::to_string(thing->DefID) + thing->Start.ToString() + EnumName(thing->Orient));
  }
  for (const ItemType currency : {ItemType::Token, ItemType::Gem}) {
    const int type = static_cast<int>(currency);
    town.insert(std::to_string(type) + ": " + std::to_string(UserDataManager::Instance()->GetCurrency(type)));
  }
  return town;
}

// Sends a request at once.
void Ask()
{
  std::make_shared<Request>("visit.init", Args{AppData::USER_ID, 1001, 0})->SetImmediate(true).Do();
}

class SessionStory : public testing::Test {
 protected:
  // This must stay above the server, which is made from a path in it. Members are destroyed in
  // reverse order, so the server goes before its folder.
  const TestFolder folder;
  Server server{folder / "towns"};
};

// Some servers get the calls in the address or in a compressed form.
TEST_F(SessionStory, SpeaksTheServersOtherForms)
{
  const auto set = [](const std::string& values) {
    AppSettings::GameConfigTypeDefines::GetInstance()->ReloadAllWithString("TypeName\tValue\n\n" + values);
  };
  Game game(server, folder / "robin");
  ASSERT_TRUE(game.Until(Game::IsLoginOpen));
  set("IsPost\t0");
  // The name has characters with a meaning in an address (space, &, +, =, #), a letter outside
  // ASCII and a format placeholder, so a missing escape would show here.
  ASSERT_TRUE(game.LogIn("Robin & [Ann] +1=ü{0}#"));
  set("IsPost\t1\nIsZip\t1");
  bool isAnswered = false;
  std::make_shared<Request>("game.sync", Args{AppData::USER_ID})->SetImmediate(true).Do([&](const Value&) {
    isAnswered = true;
  });
  EXPECT_TRUE(game.Until([&] { return isAnswered; }));
}

TEST_F(SessionStory, FindsTheSameTownAfterARestart)
{
  std::multiset<std::string> left;
  {
    Game game(server, folder / "robin");
    ASSERT_TRUE(game.LogIn("Robin"));
    const auto first = Town();
    // Two empty towns would compare as equal, so there must be something in the town to find
    // again.
    ASSERT_GT(first.size(), 20u);
    ASSERT_TRUE(SpendMoneyHandler::Instance()->QuickBuyItem({deed}, {1}, 0));
    game.Rest(5);
    left = Town();
    EXPECT_NE(left, first);
  }
  server.Restart();
  Game game(server, folder / "robin");
  ASSERT_TRUE(game.LogIn("Robin"));
  EXPECT_EQ(Town(), left);
}

TEST_F(SessionStory, SendsWhatWasDoneLastBeforeItCloses)
{
  Game game(server, folder / "robin");
  ASSERT_TRUE(game.LogIn("Robin"));
  const auto last = std::make_shared<Request>("game.notice", Args{AppData::USER_ID});
  last->Do();
  // Setting running to true first means that the wait below can end only when the game itself
  // clears it.
  Application::running = Input::isClosing = true;
  EXPECT_TRUE(game.Until([] { return !Application::running; }));
  EXPECT_TRUE(last->isOver);

  server.Kill();
  Ask();
  // The first closing left this false. Without setting it again, the wait would succeed at once
  // and prove nothing.
  Application::running = true;
  EXPECT_TRUE(game.Until([] { return !Application::running; })) << "it doesn't wait for ever";
  server.Restart();
}

TEST_F(SessionStory, ComesBackAfterALostConnection)
{
  Game game(server, folder / "robin");
  ASSERT_TRUE(game.LogIn("Robin"));
  // Both windows are open when the connection is lost, and both must be gone once the login is
  // back.
  GlobalBubble::I->ShowDialog("Somebody asks something at the same time.");
  GlobalBubble::I->ShowHelpDialog("This window is for trains.");
  server.Kill();
  Ask();
  const Ref<Object> notice = GlobalBubble::I->Reconnect;
  ASSERT_TRUE(game.Until([&] { return notice->activeInScene(); }));
  EXPECT_TRUE(Game::TakePicture("reconnect"));
  server.Restart();
  ASSERT_TRUE(Finger::Tap(notice->path() + "/Frame/Button"));
  ASSERT_TRUE(game.Until(Game::IsLoginOpen));
  EXPECT_FALSE(notice->activeInScene());
  EXPECT_FALSE(GlobalBubble::I->Dialog->object()->activeInScene());
  EXPECT_FALSE(GlobalBubble::I->dialogHelp->object()->activeInScene());
  ASSERT_TRUE(game.LogIn("Robin"));
}

TEST_F(SessionStory, TellsWhenTheAccountPlaysElsewhere)
{
  Game game(server, folder / "robin");
  ASSERT_TRUE(game.LogIn("Robin"));
  // Another device logs in with the same account.
  server.LogIn("Robin");
  Ask();
  const Ref<Object> dialog = GlobalBubble::I->Dialog->object();
  ASSERT_TRUE(game.Until([&] { return dialog->activeInScene(); }));
  const std::string message = ConfigManagerExt::GetTextByConfigId("common_hint_account");
  EXPECT_NE(GlobalBubble::I->Dialog->Message->text().find(message), std::string::npos);
  EXPECT_TRUE(Game::TakePicture("elsewhere"));
  // The tap is tried again on each poll, as the button may not be reachable as soon as the dialog
  // is active.
  ASSERT_TRUE(game.Until([&] { return Finger::Tap(dialog->path() + "/Box/Confirm"); }));
  ASSERT_TRUE(game.Until(Game::IsLoginOpen));
  ASSERT_TRUE(game.LogIn("Robin"));
}

}  // namespace
