/*
 * Sends the player to a neighbour's town and back, and checks where the journey ends when the
 * server is slow or gone or when another journey begins on the way. The fixture counts how often a
 * town's main screen has loaded, and Enters() waits for that count to grow before it looks at the
 * mode. It must therefore be called soon after a journey starts. Count(), Objects() and
 * Listeners() take stock of the scene and the callbacks, to find what a visit leaves behind.
 */
#include <gtest/gtest.h>

#include <map>

#include "core/news/Messenger.h"
#include "customers/NPCBase.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/windows/UIModule.h"
#include "gallery/Finger.h"
#include "hud/GameMainUI.h"
#include "items/goods/ID.h"
#include "items/town/UserDataManager.h"
#include "net/GameInitAck.h"
#include "net/RequestPacker.h"
#include "platform/input/Input.h"
#include "session/DataManager.h"
#include "session/GameEnterEvent.h"
#include "tests/play/game/Play.h"
#include "tests/server/Caller.h"

namespace {

constexpr int neighbour = 1001;

// Counts the objects by their names. Customers and butterflies are left out, as their number changes.
void Count(const Object& object, std::map<std::string, int>& names)
{
  // Returning here leaves out the children as well, so nothing that belongs to a customer is
  // counted.
  if (object.Get<NPCBase>() || object.name == "Butterflies") return;
  names[object.name]++;
  for (const Object* child : object.children()) Count(*child, names);
}

std::map<std::string, int> Objects()
{
  std::map<std::string, int> names;
  for (const Object* root : Scene::roots()) Count(*root, names);
  return names;
}

size_t Listeners()
{
  size_t count = Messenger::ListenerCount();
  // The neighbour's data has callbacks of its own, so both are added up. A listener left on either
  // one would raise the sum.
  for (const auto* user : {UserDataManager::Instance(), UserDataManager::Neighbor()}) {
    count += user->OnUserExpChangedCallback.size() + user->OnUserLevelChangedCallback.size() +
             user->OnCurrencyChangedCallback.size() + user->OnItemChangedCallback.size();
  }
  return count;
}

class VisitStory : public Play {
 protected:
  void SetUp() override
  {
    ASSERT_TRUE(game.LogIn("Robin"));
    // The listener is added after the login, so the first entrance into the own town isn't counted
    // and entrances starts at 0.
    Messenger::AddListener(GameEnterEvent::GameMainUILoadSuccess, onEntrance);
  }
  // The delegate holds a pointer to this test and must be removed before the test is destroyed.
  void TearDown() override { Messenger::RemoveListener(GameEnterEvent::GameMainUILoadSuccess, onEntrance); }
  // Waits for an entrance later than this call and until requests can be sent again. The mode is
  // looked at once, after the wait, so arriving in the wrong town gives false and not a longer
  // wait.
  bool Enters(GameMode town)
  {
    const int before = entrances;
    return game.Until([&] { return entrances > before && RequestPacker::CanSendPacket; }) &&
           DataManager::Instance()->Mode() == town;
  }
  bool ComesBack() { return game.LogIn("Robin") && DataManager::Instance()->Mode() == GameMode::Self; }

  int entrances = 0;
  // It is kept as a member so that TearDown can hand over the same delegate that SetUp added.
  const CallbackDelegate onEntrance = [this](const std::string&, const Args&) { entrances++; };
};

TEST_F(VisitStory, LeavesNothingBehindHoweverOftenOneGoes)
{
  std::map<std::string, int> objects;
  size_t listeners = 0;
  for (int i = 1; i <= 20; i++) {
    SCOPED_TRACE(i);
    DataManager::Instance()->EnterVisit(neighbour, 0);
    ASSERT_TRUE(Enters(GameMode::Other));
    ASSERT_TRUE(Finger::Tap(GameMainUI::self->backBtn->object()->path()));
    ASSERT_TRUE(Enters(GameMode::Self));
    // The stock is taken after the second round, so that things made once and kept don't count as
    // leftovers. The 18 rounds after it must add nothing.
    if (i != 2) continue;
    game.Rest(10);
    objects = Objects();
    listeners = Listeners();
  }
  game.Rest(10);
  // Each of the 20 rounds enters two towns, the neighbour's and the own.
  EXPECT_EQ(entrances, 40);
  EXPECT_EQ(Objects(), objects);
  EXPECT_EQ(Listeners(), listeners);
}

// The server answers late. Meanwhile the list of players from which the visit began is still open.
TEST_F(VisitStory, TouchesNothingBehindThePictureOnTheWay)
{
  // Tells whether a tap would reach the object now, without tapping. The object itself must exist,
  // as the result of Scene::Find is used unchecked.
  const auto canTap = [](const std::string& path = "UI Root/GameMainUI/TopLeftAnchor/Gems/More") {
    return Finger::Find(*Scene::Find(path)).point.has_value();
  };
  const std::string close = "UI Root/CreditsPanel/Frame/Close";
  game.Rest(2);
  ASSERT_TRUE(canTap());
  // Only the next call of this kind is held back, for six seconds. The checks below come about 4
  // and 4.5 seconds after the start, so the player is still on the way.
  server.Delay(6, {.call = "visit.init", .times = 1});
  KelEngine::UI::UIModule::Instance()->GetWindow("CreditsPanel")->Open();
  game.Rest(1);
  ASSERT_TRUE(canTap(close));
  DataManager::Instance()->EnterVisit(neighbour, 0);
  game.Rest(4);
  game.TakePicture("visit way");
  EXPECT_FALSE(canTap());
  EXPECT_FALSE(canTap(close));
  // The covered window must ignore keys too, not only taps.
  Input::PressKey("Escape");
  game.Rest(0.5);
  EXPECT_TRUE(KelEngine::UI::UIModule::Instance()->IsOpen("CreditsPanel"));
  ASSERT_TRUE(Enters(GameMode::Other));
  game.Rest(2);
  EXPECT_TRUE(canTap());
  DataManager::Instance()->ExitVisit();
  game.Rest(0.5);
  EXPECT_FALSE(canTap());
  ASSERT_TRUE(Enters(GameMode::Self));
}

// The window of the new level waits until the player is home. Other windows must open before that.
TEST_F(VisitStory, OpensTheStoreAfterANewLevelOnTheWay)
{
  game.Rest(2);
  game.exceptions = {""};  // the server doesn't know the new level
  DataManager::Instance()->EnterVisit(neighbour, 0);
  // The points are added after the visit has begun, so the new level is reached on the way.
  UserDataManager::Instance()->AddUserExp(30, false);
  ASSERT_TRUE(Enters(GameMode::Other));
  game.Rest(2);
  ASSERT_TRUE(Finger::Tap("UI Root/GameMainUI/TopLeftAnchor/Gems/More"));
  EXPECT_TRUE(game.Until([] { return KelEngine::UI::UIModule::Instance()->IsOpen("RechargePanel"); }));
}

TEST_F(VisitStory, TellsWhatStandsThere)
{
  DataManager::Instance()->EnterVisit(neighbour, 0);
  ASSERT_TRUE(game.Until([&] { return entrances == 1; }));
  game.Rest(1);  // now the town stands still
  // An older message must not be taken for the answer to the tap.
  GlobalBubble::I->MsgLabel->SetText("");
  ASSERT_TRUE(game.Tap(Ids::barn));
  game.Rest(0.2);
  game.TakePicture("visit tap");
  EXPECT_EQ(GlobalBubble::I->MsgLabel->text(), ID::ItemName(Ids::barn));
}

TEST_F(VisitStory, EndsInTheTownAskedForLast)
{
  auto* const data = DataManager::Instance();
  data->EnterVisit(neighbour, 0);
  // The second visit begins before the first has arrived. The profile must then be that of 1002,
  // not 1001.
  data->EnterVisit(neighbour + 1, 0);
  ASSERT_TRUE(Enters(GameMode::Other));
  EXPECT_EQ(data->_->profile->userId, neighbour + 1);
  data->ExitVisit();
  // Asking twice for the way home must do no harm.
  data->ExitVisit();
  EXPECT_TRUE(Enters(GameMode::Self));
}

// The player chooses the next stall in the list at a neighbour's. The neighbour's own stall must not open
// again on the way.
TEST_F(VisitStory, GoesFromStallToStall)
{
  // SetUp has already logged in. The game is left so that the player can begin anew with the level
  // and goods of start.
  ASSERT_TRUE(game.Leave());
  const Start start{.level = 12, .items = {{Ids::tulip, 30}}};
  Caller ben(server, "Ben", start), ann(server, "Ann", start);
  for (Caller* const owner : {&ben, &ann})
    owner->Do("Transaction.upperColumn", {static_cast<int>(server.time()), 1, Ids::tulip, 2, 8});
  ASSERT_TRUE(game.LogIn("Robin", start));
  ASSERT_TRUE(game.Tap(28150001));  // the market
  const std::string stall = "UI Root/TradingSystemUI/";
  for (const Caller* const owner : {&ben, &ann}) {
    ASSERT_TRUE(game.Sees("TradingSystemUI"));
    game.Rest(1);
    ASSERT_TRUE(game.Tap(stall + "Frame/Market"));
    ASSERT_TRUE(
        game.Tap(stall + "m_MarketUI/List/View/Grid/" + std::to_string(owner->userId) + "/btn_visit"));
    const auto isThere = [&] { return DataManager::Instance()->_->profile->userId == owner->userId; };
    // The wait ends with the arrival or with an open stall window, whichever comes first. If the
    // window comes before the arrival, it is the old stall, and the next line reports it.
    ASSERT_TRUE(game.Until(
        [&] { return isThere() || KelEngine::UI::UIModule::Instance()->IsOpen("TradingSystemUI"); }));
    EXPECT_TRUE(isThere()) << "the last stall has opened again";
    ASSERT_TRUE(game.Until(isThere));
  }
  EXPECT_TRUE(game.Sees("TradingSystemUI"));
}

TEST_F(VisitStory, BearsALostConnection)
{
  server.Kill();
  DataManager::Instance()->EnterVisit(neighbour, 0);
  // Thirty seconds without a server give the visit time to fail before the server returns.
  game.Rest(30);
  server.Restart();
  ASSERT_TRUE(ComesBack());

  DataManager::Instance()->EnterVisit(neighbour, 0);
  ASSERT_TRUE(Enters(GameMode::Other));
  server.Kill();
  // This time the connection is lost before the way home and not before the way there.
  ASSERT_TRUE(Finger::Tap(GameMainUI::self->backBtn->object()->path()));
  game.Rest(30);
  server.Restart();
  ASSERT_TRUE(ComesBack());

  server.LogIn("Robin");  // on another device
  // The account now plays elsewhere, so this visit isn't expected to arrive. The player must still
  // be able to log in again and be at home.
  DataManager::Instance()->EnterVisit(neighbour, 0);
  EXPECT_TRUE(ComesBack());
}

}  // namespace
