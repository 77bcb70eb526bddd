#include "config/TextOf.h"
#include "core/news/Session.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/windows/UIModule.h"
#include "gallery/Finger.h"
#include "map/ground/Focus.h"
#include "map/ground/MapCtrller.h"
#include "net/RequestPacker.h"
#include "orders/letters/OrderProxy.h"
#include "orders/letters/TrackCtrller.h"
#include "orders/letters/TrackProxy.h"
#include "platform/audio/AudioSource.h"
#include "platform/input/Input.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Ui.h"
#include "session/DataManager.h"
#include "tests/play/game/Play.h"
#include "tests/server/Caller.h"

namespace {

using namespace Ids;
const std::string panel = "UI Root/OrderPanel/CenterAnchor/";
const std::string deliver = panel + "CompleteBtn", tear = panel + "DeleteBtn";
const std::string question = "UI Root/GlobalBubble/Dialog/Box/", throwAway = question + "Confirm";

std::string Letter(int place)
{
  return panel + "LeftScrollView/children_" + std::to_string(place);
}

NormalOrderInfoPtr On(int place)
{
  return OrderProxy::Instance()->GetNormalOrderDataByPosition(0, place);
}

Target Truck()
{
  return TrackProxy::Instance()->GetTruck();
}

// A player who delivers orders of the order board.
class LettersStory : public Play {
 protected:
  void Begin(int level, std::map<int, int> items)
  {
    items[coins] = 1000;
    ASSERT_TRUE(game.LogIn("Robin", {.level = level, .items = items, .records = known_}));
    ASSERT_TRUE(game.Tap(board));
    ASSERT_TRUE(game.Sees("OrderPanel"));
    game.Rest(1);
  }
  // Delivers the first order and returns the coins for it.
  int Send()
  {
    EXPECT_TRUE(game.Tap(Letter(1)));
    const int pay = On(1)->clientCompleteRewardEntitys().front().count;
    EXPECT_TRUE(game.Tap(deliver));
    return pay;
  }
  static bool Stands(GameMode town)
  {
    return Player::Until([town] {
      return Session::Mode() == town && RequestPacker::CanSendPacket && MapCtrller::I->bInitedData;
    });
  }
  void Visit()
  {
    constexpr int neighbour = 1001;
    DataManager::Instance()->EnterVisit(neighbour, 0);
    ASSERT_TRUE(Stands(GameMode::Other));
  }
  const std::map<int, int> flowers_ = [] {
    std::map<int, int> flowers;
    for (int flower = tulip; flower < tulip + 10; flower++) flowers[flower] = 100;
    return flowers;
  }();
  int Flowers() const  // how many the player has
  {
    int count = 0;
    for (const auto& [flower, _] : flowers_) count += Owned(flower);
    return count;
  }
  // The player has delivered an order before, so it isn't celebrated.
  const Json known_ = Json::Object(
      {{"profileInfoList", Json::Object({{"111", Json::Object({{"infoType", 111}, {"info", "1"}})}})}});
};

TEST_F(LettersStory, SendsFlowersAndGetsPaid)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 2, .items = {{coins, 1000}, {tulip, 10}}}));
  ASSERT_TRUE(game.Tap(board));
  ASSERT_TRUE(game.Sees("OrderPanel"));
  game.Rest(1);
  game.TakePicture("letters-board");
  const int paid = On(1)->clientCompleteRewardEntitys().front().count;
  ASSERT_TRUE(game.Tap(Letter(1)));
  ASSERT_TRUE(game.Tap(deliver));
  EXPECT_EQ(Owned(tulip), 7);
  game.TakePicture("letters-flowers-fly");
  EXPECT_TRUE(game.Misses("OrderPanel"));
  game.Rest(0.6);
  game.TakePicture("letters-truck-loads");
  game.Rest(4);
  game.TakePicture("letters-truck-leaves");
  EXPECT_EQ(Coins(), 1000);
  game.Rest(23);
  game.TakePicture("letters-truck-is-back");
  ASSERT_TRUE(game.Tap(Truck()));
  Input::Put(1, Ui::FromReference(Vec2(100, 360)));  // a second tap, while the celebration is being loaded
  ASSERT_TRUE(game.Sees("FirstOrderCompletePanel"));
  Input::Put(1, {});
  EXPECT_EQ(Coins(), 1000 + paid);
  game.Rest(1.5);
  game.TakePicture("letters-first");
  ASSERT_TRUE(game.Tap("UI Root/FirstOrderCompletePanel/Close"));
  game.Rest(1);
  ASSERT_TRUE(game.Tap(Truck()));  // the truck is still there, and a tap opens the orders
  EXPECT_TRUE(game.Sees("OrderPanel"));
}

// The first pay also brings a new level, which is celebrated first.
TEST_F(LettersStory, CelebratesTheFirstPayAfterTheNewLevel)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 2, .almostLevel = 3, .items = {{tulip, 10}}}));
  ASSERT_TRUE(game.Tap(board));
  ASSERT_TRUE(game.Sees("OrderPanel"));
  Send();
  game.Rest(30);
  ASSERT_TRUE(game.Tap(Truck()));
  ASSERT_TRUE(game.Celebrate());
  Finger::Tap(Vec2(100, 360));
  game.Rest(1);
  ASSERT_TRUE(game.Sees("FirstOrderCompletePanel"));
  EXPECT_TRUE(game.Tap("UI Root/FirstOrderCompletePanel/Close"));
}

TEST_F(LettersStory, HearsTheTruckOnlyInThePicture)
{
  Begin(5, flowers_);
  Send();
  game.Rest(4);
  const auto truck = TrackProxy::Instance()->GetTruck();
  const auto engine = truck->Get<AudioSource>();
  ASSERT_TRUE(engine->isPlaying());
  Focus::I->SetPosition(truck->position());
  game.Rest(0.2);
  EXPECT_EQ(engine->nearness, 1);
  Focus::I->SetPosition(Vec3(Grid(30, 30).Position()));
  game.Rest(0.2);
  EXPECT_EQ(engine->nearness, 0);
}

TEST_F(LettersStory, HearsTheTruckInTheChosenLanguage)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 5}));
  const auto truck = TrackProxy::Instance()->GetTruck()->Get<TrackCtrller>();
  for (const std::string arrow : {"Next", "Previous"}) {
    ASSERT_TRUE(game.ChooseLanguage(arrow));
    game.Rest(4);  // longer than it talks
    ASSERT_TRUE(game.Until([&] { return truck->Box->activeInScene(); }));
    EXPECT_EQ(truck->Msg->text, TextOf("order_tipchat"));
  }
}

// The device is switched off while the truck is away.
TEST_F(LettersStory, ArePaidInTheNextGame)
{
  Begin(5, flowers_);
  const int paid = Send();
  game.Rest(2);
  game.Restart();
  ASSERT_TRUE(game.LogIn("Robin"));
  game.Rest(2);
  ASSERT_TRUE(game.Tap(Truck()));
  game.Rest(3);
  EXPECT_EQ(Coins(), 1000 + paid);
}

// After an order was refused, a new one comes after some time, or at once for gems.
TEST_F(LettersStory, TearsALetterAndHurriesTheNext)
{
  Begin(5, {{gems, 50}});
  ASSERT_TRUE(game.Tap(Letter(2)));
  ASSERT_TRUE(game.Tap(tear));
  game.TakePicture("letters-question");
  ASSERT_TRUE(game.Tap(question + "Cancel"));
  EXPECT_FALSE(On(2)->isCoolDown());
  ASSERT_TRUE(game.Tap(tear));
  ASSERT_TRUE(game.Tap(throwAway));
  game.Rest(2);
  game.TakePicture("letters-torn");
  EXPECT_TRUE(On(2)->isCoolDown());
  game.Pass(585);
  EXPECT_TRUE(On(2)->isCoolDown());
  EXPECT_EQ(game.Read(panel + "OrderCool/BuyBtn"), "Free");
  game.Pass(16);
  EXPECT_FALSE(On(2)->isCoolDown());
  ASSERT_TRUE(game.Tap(tear));
  ASSERT_TRUE(game.Tap(throwAway));
  game.Rest(2);
  const int price = On(2)->coolCost();
  EXPECT_GT(price, 0);
  ASSERT_TRUE(game.Pay(panel + "OrderCool/BuyBtn"));
  EXPECT_EQ(Gems(), 50 - price);
  EXPECT_FALSE(On(2)->isCoolDown());
}

// If the server keeps a letter that was thrown away, the player can answer it.
TEST_F(LettersStory, ShowsALetterThatCouldntBeTorn)
{
  Begin(5, flowers_);
  server.Refuse(Caller::notPossible, {.call = "order.flush", .times = 1});
  ASSERT_TRUE(game.Tap(Letter(2)));
  ASSERT_TRUE(game.Tap(tear));
  ASSERT_TRUE(game.Tap(throwAway));
  game.Rest(3);
  game.TakePicture("letters-not-torn");
  GlobalBubble::I->CloseDialog();
  EXPECT_FALSE(On(2)->isCoolDown());
  ASSERT_TRUE(game.Tap(Letter(2)));
  ASSERT_TRUE(game.Tap(deliver));
  EXPECT_TRUE(game.Misses("OrderPanel"));
}

// Two taps in one frame must deliver only once.
TEST_F(LettersStory, SendsOnceForTwoTaps)
{
  Begin(2, {{tulip, 10}, {daisy, 10}});
  ASSERT_TRUE(game.Tap(Letter(1)));
  const auto button = Scene::Find(deliver)->Get<EventListener>();
  button->onClick(nullptr);
  button->onClick(nullptr);
  game.Rest(2);
  EXPECT_EQ(Owned(tulip), 7);
  // While the truck is away, nothing else can be delivered.
  ASSERT_TRUE(game.Tap(board));
  ASSERT_TRUE(game.Tap(Letter(2)));
  game.Rest(1);
  EXPECT_EQ(game.AskWhy(deliver), "The truck is still on its way.");
  game.TakePicture("letters-truck-is-away");
  Scene::Find(deliver)->Get<EventListener>()->onClick(nullptr);
  EXPECT_EQ(Owned(daisy), 10);
}

// The game must ask before a letter takes the last flowers of a kind, and before the player buys the rest.
TEST_F(LettersStory, AsksBeforeTheLastFlowersGo)
{
  Begin(2, {{daisy, 2}, {gems, 50}});
  const std::string question = "UI Root/ConsumeMaterialPanel/Frame/";
  ASSERT_TRUE(game.Tap(Letter(2)));
  const int pay = On(2)->clientCompleteRewardEntitys().front().count;
  ASSERT_TRUE(game.Tap(deliver));
  for (const std::string answer : {"No", "Yes"}) {
    ASSERT_TRUE(game.Pay("UI Root/BuyMaterialPanel/Frame/Buy"));
    game.Rest(1);
    game.TakePicture("letters-last-flowers");
    EXPECT_EQ(Gems(), 50);
    ASSERT_TRUE(game.Tap(question + answer));
  }
  game.Rest(30);
  EXPECT_EQ(Owned(daisy), 0);
  EXPECT_LT(Gems(), 50);
  ASSERT_TRUE(game.Tap(Truck()));
  game.Rest(2);
  EXPECT_EQ(Coins(), 1000 + pay);
}

// Under the question is the button that ends the wait for the next letter. The second tap of a quick hand
// lands on it.
TEST_F(LettersStory, PaysNothingForASecondTap)
{
  Begin(8, {{gems, 10}});
  ASSERT_TRUE(game.Tap(Letter(1)));
  ASSERT_TRUE(game.Tap(tear));
  ASSERT_TRUE(game.Tap(throwAway));
  const auto hurry = Scene::Find(panel + "OrderCool/BuyBtn");
  ASSERT_TRUE(hurry->activeInScene());
  Finger::Tap(Ui::camera()->WorldToScreen(hurry->position()).xy());
  game.Rest(1);
  EXPECT_TRUE(On(1)->isCoolDown());
  EXPECT_EQ(Gems(), 10);
}

TEST_F(LettersStory, ClosesOneWindowForADoubleTapBesideIt)
{
  std::map<int, int> items;
  for (const auto& [flower, _] : flowers_) items[flower] = 0;
  Begin(8, items);
  ASSERT_TRUE(game.Tap(deliver));
  ASSERT_TRUE(game.Sees("BuyMaterialPanel"));
  game.Rest(1);
  for (int i = 0; i < 2; i++) {
    ASSERT_TRUE(game.Tap(Vec2(1270, 10)));
    game.Rest(0.125);
  }
  EXPECT_TRUE(game.Misses("BuyMaterialPanel"));
  EXPECT_TRUE(game.Sees("OrderPanel"));
}

// The window for missing goods covers the next letter, which the player is just going to tap. The player does
// it twice within some seconds, and closes the window in between.
TEST_F(LettersStory, BuysNothingForATapOnTheNextLetter)
{
  const std::string missing = "UI Root/BuyMaterialPanel/Frame/";
  std::map<int, int> items{{gems, 100}};
  for (const auto& [flower, _] : flowers_) items[flower] = 0;
  Begin(8, items);
  ASSERT_TRUE(game.Tap(Letter(1)));
  for (int i = 0; i < 2; i++) {
    ASSERT_TRUE(game.Tap(deliver));
    ASSERT_TRUE(game.Sees("BuyMaterialPanel"));
    game.Rest(0.6);
    Finger::Tap(Ui::camera()->WorldToScreen(Scene::Find(missing + "Buy")->position()).xy());
    game.Rest(0.5);
    EXPECT_EQ(GlobalBubble::I->MsgLabel->text(), "Tap again to pay.");
    EXPECT_EQ(Gems(), 100);
    ASSERT_TRUE(game.Tap(missing + "Close"));
  }
}

// When the wait for a letter ends, the button that sends its goods comes to the place where the one for gems
// was. A finger on its way there must not give them away.
TEST_F(LettersStory, SendsNoLetterThatHasJustCome)
{
  Begin(8, {});
  ASSERT_TRUE(game.Tap(Letter(1)));
  ASSERT_TRUE(game.Tap(tear));
  ASSERT_TRUE(game.Tap(throwAway));
  game.Rest(1);
  const auto hurry = Scene::Find(panel + "OrderCool/BuyBtn");
  const Vec2 finger = Ui::camera()->WorldToScreen(hurry->position()).xy();
  game.Pass(On(1)->SecondsToRest() - 2);
  ASSERT_TRUE(hurry->activeInScene());
  ASSERT_TRUE(game.Until([&] { return !hurry->activeInScene(); }));
  EXPECT_FALSE(Ui::TakesTap(finger));
  game.Rest(0.5);
  EXPECT_TRUE(Ui::TakesTap(finger));
}

// The truck takes the next letter only after the player has taken the pay for the last one. The board shows
// that, and tells it after a tap.
TEST_F(LettersStory, TakesThePayBeforeTheNextLetter)
{
  const std::string pay = deliver + "/Pay", orders = "UI Root/GameMainUI/BottomRightAnchor/OrderButton",
                    taken = "The truck has brought your pay. Tap again to go on.";
  Begin(5, flowers_);
  const int paid = Send(), left = Flowers();
  ASSERT_TRUE(game.Tap(board));
  game.Rest(1);
  EXPECT_FALSE(Scene::Find(pay)->activeSelf());
  game.Rest(30);
  game.TakePicture("letters-pay-waits");
  EXPECT_TRUE(Scene::Find(pay)->activeSelf());
  ASSERT_TRUE(game.Tap(Letter(1)));
  EXPECT_EQ(game.AskWhy(deliver), taken);
  game.TakePicture("letters-pay-taken");
  Finger::Tap(Ui::camera()->WorldToScreen(Scene::Find(deliver)->position()).xy());  // half of a double tap
  game.Rest(2);
  EXPECT_EQ(Coins(), 1000 + paid);
  EXPECT_EQ(Flowers(), left);
  EXPECT_FALSE(Scene::Find(pay)->activeSelf());
  Send();
  EXPECT_LT(Flowers(), left);

  game.Rest(30);
  server.Delay(5, {.call = "order.getReward", .times = 1});  // the board opens all the same
  const int before = Coins();
  ASSERT_TRUE(game.Tap(orders));
  EXPECT_TRUE(game.Sees("OrderPanel"));
  game.Rest(6);
  game.TakePicture("letters-pay-at-the-board");
  EXPECT_GT(Coins(), before);
  EXPECT_FALSE(Scene::Find(pay)->activeSelf());
}

// The first pay comes with a window of its own. If it comes late, the button must not seem dead.
TEST_F(LettersStory, TellsThatTheFirstPayIsLate)
{
  const std::string orders = "UI Root/GameMainUI/BottomRightAnchor/OrderButton";
  ASSERT_TRUE(game.LogIn("Robin", {.level = 5, .items = flowers_}));
  ASSERT_TRUE(game.Tap(orders));
  ASSERT_TRUE(game.Sees("OrderPanel"));
  game.Rest(1);
  Send();
  game.Rest(30);
  server.Delay(5, {.call = "order.getReward", .times = 1});
  ASSERT_TRUE(game.Tap(orders));
  game.Rest(1);
  EXPECT_NE(game.AskWhy(orders), "");
  EXPECT_TRUE(game.Sees("FirstOrderCompletePanel"));
}

// A change of the language makes the window anew.
TEST_F(LettersStory, TellsInANewWindowWhenTheTruckIsBack)
{
  Begin(5, flowers_);
  Send();
  KelEngine::UI::UIModule::Instance()->DestroyWindow("OrderPanel");
  ASSERT_TRUE(game.Tap(board));
  game.Rest(1);
  EXPECT_TRUE(game.Read(deliver + "/TrackTimer").ends_with("s"));
  game.Rest(30);
  EXPECT_EQ(game.Read(deliver + "/TrackTimer"), "Take pay");
}

// The answer that brings the pay is late. The next tap after it sends the letter.
TEST_F(LettersStory, GoesOnAfterALatePay)
{
  Begin(5, flowers_);
  Send();
  ASSERT_TRUE(game.Tap(board));
  game.Rest(30);
  ASSERT_TRUE(game.Tap(Letter(1)));
  const int left = Flowers();
  server.Delay(2, {.call = "order.getReward", .times = 1});
  EXPECT_EQ(game.AskWhy(deliver), "The truck has brought your pay. Tap again to go on.");
  EXPECT_EQ(game.AskWhy(deliver), "One moment…");
  ASSERT_TRUE(game.Until([] { return !Scene::Find(deliver + "/Pay")->activeSelf(); }));
  EXPECT_EQ(Flowers(), left);
  Finger::Tap(Ui::camera()->WorldToScreen(Scene::Find(deliver)->position()).xy());
  game.Rest(1);
  EXPECT_LT(Flowers(), left);
}

// Missing goods are shown at once and can be bought.
TEST_F(LettersStory, BuysWhatALetterLacks)
{
  Begin(2, {{tulip, 1}, {gems, 50}});
  ASSERT_TRUE(game.Tap(Letter(1)));
  game.Rest(1);
  game.TakePicture("letters-missing");
  EXPECT_TRUE(Scene::Find("UI Root/OrderPanel/CenterAnchor/OrderDetail/OrderName")->activeInScene());
  EXPECT_EQ(Scene::Find(deliver)->Get<Sprite>()->spriteName, "button_blue");
  ASSERT_TRUE(game.Tap(deliver));
  ASSERT_TRUE(game.Sees("BuyMaterialPanel"));
  game.Rest(1);
  game.TakePicture("letters-buys");
  ASSERT_TRUE(game.Tap("UI Root/BuyMaterialPanel/Frame/Close"));
  game.Rest(1);
  EXPECT_EQ(Gems(), 50);
  ASSERT_TRUE(game.Tap(deliver));
  ASSERT_TRUE(game.Pay("UI Root/BuyMaterialPanel/Frame/Buy"));
  game.Rest(2);
  EXPECT_LT(Gems(), 50);
  EXPECT_EQ(Owned(tulip), 0);
  EXPECT_EQ(On(1)->boardInfo()->FinishedOrderNum, 1);
}

// Also a player of a higher level sees the hint, until they tap what is missing.
TEST_F(LettersStory, PointsAtAMissingThingUntilItIsTapped)
{
  const auto isShownAgain = [this] {
    EXPECT_TRUE(game.Tap(panel + "Close"));
    game.Rest(1);
    EXPECT_TRUE(game.Tap(board));
    game.Rest(1);
    return Scene::Find(panel + "UseTips")->activeInScene();
  };
  Begin(8, {{tulip, 0}});
  EXPECT_TRUE(isShownAgain());
  EXPECT_TRUE(game.TakePicture("letters-hint"));
  ASSERT_TRUE(game.Tap(panel + "OrderDetail/WrapScrollViewCost/children_1"));
  EXPECT_FALSE(isShownAgain());
}

// Even if requests and answers fail, each order is paid exactly once.
TEST_F(LettersStory, IsPaidOnceThroughAllFaults)
{
  Begin(8, flowers_);
  const std::vector<std::function<void()>> faults{
      [] {},
      [this] { server.Lose({.call = "order.complete", .times = 1}); },
      [this] { server.Lose({.call = "order.getReward", .times = 1}); },
      [this] { server.Garble({.call = "order.getReward", .times = 1}); },
      [this] { server.Double({.times = 3}); },
      [this] { server.Delay(4, {.times = 3}); },
  };
  for (const auto& begin : faults) {
    begin();
    const int before = Coins();
    const int pay = Send();
    game.Rest(40);
    ASSERT_TRUE(game.Tap(Truck()));
    TrackProxy::Instance()->GetTruck()->Get<TrackCtrller>()->OnClicked();
    game.Rest(15);
    EXPECT_EQ(Coins(), before + pay);
    server.Behave();
    // The second tap has opened the board, unless the reward hasn't arrived yet.
    const bool isOpen = KelEngine::UI::UIModule::Instance()->IsOpen("OrderPanel");
    ASSERT_TRUE(isOpen || game.Tap(board));
  }
}

// The answer with the next letter can't be read. So the board still shows the old one, which can't be sent
// again.
TEST_F(LettersStory, FindsTheNextLetter)
{
  Begin(8, flowers_);
  server.Garble({.call = "order.complete", .times = 1});
  const auto old = On(1);
  Send();
  game.Rest(40);
  ASSERT_TRUE(game.Tap(Truck()));
  game.Rest(2);
  ASSERT_TRUE(game.Tap(board));
  ASSERT_EQ(On(1), old);
  const int before = Owned(old->needMaterialEntitys[0].itemDefId);
  Send();
  game.Rest(3);
  EXPECT_EQ(Owned(old->needMaterialEntitys[0].itemDefId), before);
  EXPECT_NE(On(1), old);
  ASSERT_TRUE(game.Tap(board));
  Send();
  game.Rest(2);
  EXPECT_EQ(On(1)->boardInfo()->FinishedOrderNum, 2);
}

// If the player visits another town, the truck waits with the reward.
TEST_F(LettersStory, IsPaidAfterAJourney)
{
  Begin(8, flowers_);
  int before = Coins();
  int pay = Send();
  game.Rest(2);
  ASSERT_TRUE(game.Leave());
  server.Pass(3 * 86400);
  ASSERT_TRUE(game.LogIn("Robin"));
  game.Rest(1);
  game.TakePicture("letters-after-days");
  EXPECT_EQ(Coins(), before);
  ASSERT_TRUE(game.Tap(Truck()));
  game.Rest(2);
  EXPECT_EQ(Coins(), before + pay);

  ASSERT_TRUE(game.Tap(board));
  before = Coins();
  pay = Send();
  Visit();
  DataManager::Instance()->ExitVisit();
  ASSERT_TRUE(Stands(GameMode::Self));
  game.Rest(1);
  ASSERT_TRUE(game.Tap(Truck()));
  game.Rest(2);
  EXPECT_EQ(Coins(), before + pay);
}

// The orders in a neighbour's town belong to the neighbour.
TEST_F(LettersStory, LeavesLettersOfNeighboursAlone)
{
  Begin(8, flowers_);
  Visit();
  game.Rest(3);
  const int before = Owned(tulip);
  ASSERT_TRUE(game.Tap(board));
  game.Rest(1);
  game.TakePicture("letters-of-a-neighbour");
  EXPECT_TRUE(game.Misses("OrderPanel"));
  EXPECT_EQ(Owned(tulip), before);
  DataManager::Instance()->ExitVisit();
  ASSERT_TRUE(Stands(GameMode::Self));
}

// If the server refuses a delivery, the player keeps the flowers.
TEST_F(LettersStory, KeepsTheFlowersOfARefusedLetter)
{
  constexpr int isAnotherOrder = 20351;
  Begin(2, {{tulip, 10}});
  server.Refuse(isAnotherOrder, {.call = "order.complete", .times = 1});
  Send();
  game.Rest(3);
  EXPECT_EQ(Owned(tulip), 10);
  ASSERT_TRUE(game.Tap(board));
  Send();
  EXPECT_EQ(Owned(tulip), 7);
}

}  // namespace
