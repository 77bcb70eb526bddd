// The market: two players trade, also when something goes wrong, and neighbours buy.

#include <gtest/gtest.h>

#include <algorithm>

#include "config/TextOf.h"
#include "engine/messages/GlobalBubble.h"
#include "gallery/Finger.h"
#include "items/goods/ID.h"
#include "items/town/UserDataManager.h"
#include "market/TradingSystemBuildingCtrller.h"
#include "market/TradingSystemRequests.h"
#include "net/AppData.h"
#include "platform/widgets/Ui.h"
#include "session/DataManager.h"
#include "tests/play/game/Books.h"
#include "tests/play/game/Play.h"
#include "tests/play/game/Shelves.h"
#include "tests/server/Caller.h"

namespace {

using namespace Ids;
// The market is the building the tests tap, in the player's own town as well as in a visited one.
// The tick is the user whose town holds the robot's shop.
constexpr int market = 28150001, tick = 1001;
// The wait after a sale, in seconds: sold goods stay in Clearing for it, and the request that
// shortens the wait sends the same number.
constexpr int minute = 60, counting = 1800;
const std::string window = "UI Root/TradingSystemUI/", sale = "UI Root/TradingSystemSellGoodsUI/",
                  confirm = sale + "m_SelectGoodsUI/m_BtnConfirm";

// Goes by the user id of the moment, so it needs a player who is logged in to the game. A Caller's
// shop is looked up with Shelves::Of and the Caller's own id.
TradingSystemShopInfoPtr MyShop()
{
  return Shelves::Of(AppData::USER_ID);
}

// Robin plays through the windows of the game, while the Callers send their requests straight to
// the server and so change things behind the game's back. The helpers hand back the first step
// that failed, so a test has to wrap them in ASSERT_TRUE to stop there.
class MarketStory : public Play {
 protected:
  using State = TradingSystemSlotState;

  // The tests count on these numbers. Of 30 tulips the first offer takes ten, because half would
  // be 15, and the second takes ten of the 20 that are left.
  static Start Rich() { return {.level = 12, .items = {{coins, 1000}, {gems, 100}, {tulip, 30}}}; }
  // The window can be open before its shelves have come, so this also waits for the first shelf. A
  // test that wants to see the window without shelves taps the market itself.
  Player::Result OpenMarket()
  {
    if (const auto result = game.Tap(market); !result) return result;
    if (const auto result = game.Sees("TradingSystemUI"); !result) return result;
    if (!game.Until([] { return Shelves::Place(1).object() != nullptr; }))
      return testing::AssertionFailure() << "no shelves come";
    game.Rest(0.5);
    return testing::AssertionSuccess();
  }
  // Offers half of the tulips, but at most ten, at the proposed price.
  Player::Result Offer(int place)
  {
    if (const auto result = ChooseTulips(place); !result) return result;
    if (const auto result = game.Tap(confirm); !result) return result;
    // Success means that the window has closed, not that the server has agreed. A refused offer
    // gets this far too, and its tulips come back later.
    return game.Misses("TradingSystemSellGoodsUI");
  }
  // Stops before the confirmation and leaves the window open, so that a test can still look up
  // where the confirm button is.
  Player::Result ChooseTulips(int place)
  {
    if (const auto result = game.Tap(Shelves::Place(place)); !result) return result;
    if (const auto result = game.Sees("TradingSystemSellGoodsUI"); !result) return result;
    game.Rest(0.5);
    // Takes the first goods in the list and relies on these being the tulips. A start that gives
    // the player other goods may put something else here.
    if (const auto result = game.Tap(sale + "Frame/List/View/Grid/0"); !result) return result;
    game.Rest(0.5);
    game.TakePicture("market-sell");
    return testing::AssertionSuccess();
  }
  // The flag must be set before the town is entered, because nothing here taps the market: the
  // window has to open by itself. Success means that the first shelf has come too.
  Player::Result Visit(const Caller& owner)
  {
    TradingSystemShopInfoHelper::Instance()->AutoOpenShop = true;  // as a tap in the list of shops does
    DataManager::Instance()->EnterVisit(owner.userId, 3);
    if (!game.Until([] { return DataManager::Instance()->Mode() == GameMode::Other; }))
      return testing::AssertionFailure() << "still at home";
    if (const auto result = game.Sees("TradingSystemUI"); !result) return result;
    if (!game.Until([] { return Shelves::Place(1).object() != nullptr; }))
      return testing::AssertionFailure() << "no shelves come";
    game.Rest(1);
    return testing::AssertionSuccess();
  }
  // The parameters with which another player buys from Robin's shelf.
  Caller::Parameters OfRobin(int place = 1)
  {
    // Reads the game's own copy of the shop, so something must lie on that shelf. The values go by
    // their order: owner, time, place, item, count and the price for the whole lot.
    const auto slot = MyShop()->GetSlotData(place);
    return {AppData::USER_ID, now(), place, slot->itemDefId, slot->count, slot->price};
  }
  // The server's clock counts here, not the machine's, since the tests move it forward.
  int now() const { return static_cast<int>(server.time()); }

  // After each test the game's shelves must be the same as the server's.
  void TearDown() override
  {
    // There is nothing to compare when nobody is logged in, and after a failure the shelves may
    // rightly differ, which would only add noise to the first message.
    if (game.IsLoginOpen() || !DataManager::Instance()->Available() || HasFailure()) return;
    Json told;
    // Asks for the player's own shop with the request that is meant for visitors. The answer comes
    // while the game runs on, so it is kept in a variable that is no object until then.
    std::make_shared<TransactionVisitShopReq>(AppData::USER_ID)->Do([&](const Value& reply) {
      told = reply.As<Json>();
    });
    ASSERT_TRUE(game.Until([&] { return told.isObject(); }));
    const auto shop = MyShop()->shopData();
    // The loop below walks through the game's shelves only. A shelf that just the server knows
    // shows up in this comparison of the sizes.
    EXPECT_EQ(told["columnList"].size(), shop->columnList.size());
    for (const auto& [place, slot] : shop->columnList) {
      EXPECT_EQ(told["columnList"][place]["itemDefId"], Json(slot->itemDefId)) << place;
      EXPECT_EQ(told["columnList"][place]["state"], Json(slot->state)) << place;
    }
    for (const auto& [name, value] : {std::pair("unlockNum", shop->unlockNum),
                                      {"shopExp", shop->shopExp},
                                      {"shopLevel", shop->shopLevel},
                                      {"advertise", shop->advertise}})
      EXPECT_EQ(told[name], Json(value)) << name;
    // This value may differ by up to 3, while those above must be equal.
    EXPECT_NEAR(told["nextCD"].whole(), shop->nextCD, 3);
  }
};

}  // namespace

TEST_F(MarketStory, SellsToAnotherPlayer)
{
  ASSERT_TRUE(game.LogIn("Robin", Rich()));
  Caller ben(server, "Ben", Rich());
  ASSERT_TRUE(OpenMarket());
  game.TakePicture("market-empty");
  const int tulips = Owned(tulip);
  ASSERT_TRUE(Offer(1));
  EXPECT_EQ(Owned(tulip), tulips - 10);
  ASSERT_TRUE(MyShop()->GetSlotData(1));
  const int price = MyShop()->GetSlotData(1)->price;
  game.Rest(2);
  game.TakePicture("market-offered");

  // Robin sees the sale while her window is open. If she was just going to take the goods back, her tap must
  // not pay for the wait.
  ben.Do("Transaction.buyItemDefId", OfRobin());
  // Nobody has tapped anything since the purchase, so the open window has to learn of the sale by
  // itself.
  ASSERT_TRUE(game.Until([] { return MyShop()->GetSlotState(1) == State::Clearing; }));
  game.Rest(0.1);
  Finger::Tap(*Finger::Find(*Shelves::Place(1).object()).point);
  game.Rest(2);
  ASSERT_TRUE(game.Tap(Shelves::Place(1)));  // beside the button that pays
  game.Rest(1);
  EXPECT_EQ(Gems(), 100);
  game.TakePicture("market-sold");
  EXPECT_EQ(Coins(), 1000);
  game.Pass(counting);
  // A sale goes from Clearing to SoldNoGet when the wait is over, and to Empty when the player
  // takes the money. Until that tap the coins aren't hers.
  ASSERT_TRUE(game.Until([] { return MyShop()->GetSlotState(1) == State::SoldNoGet; }));
  ASSERT_TRUE(game.Tap(window + "Frame/Close"));
  game.Rest(2);
  game.TakePicture("market-hall");
  ASSERT_TRUE(OpenMarket());
  // The point is looked up once, before the first tap empties the shelf. The second tap then lands
  // on the same spot, where an empty shelf would open the window for a new sale.
  const auto money = Finger::Find(*Shelves::Place(1).object()).point;
  ASSERT_TRUE(money);
  for (int i = 0; i < 2; i++) Finger::Tap(*money);
  game.Rest(2);
  EXPECT_TRUE(game.Misses("TradingSystemSellGoodsUI")) << "the second tap begins another sale";
  EXPECT_EQ(Coins(), 1000 + price);
  EXPECT_EQ(MyShop()->GetSlotState(1), State::Empty);
  // Robin's count serves for Ben as well, because both began with the same goods: 30 and the ten
  // he bought make 40.
  EXPECT_EQ(ben.Owned(tulip), tulips + 10);
}

TEST_F(MarketStory, SaysThatDearGoodsSellSlowly)
{
  ASSERT_TRUE(game.LogIn("Robin", Rich()));
  ASSERT_TRUE(OpenMarket());
  ASSERT_TRUE(game.Tap(Shelves::Place(1)));
  ASSERT_TRUE(game.Sees("TradingSystemSellGoodsUI"));
  game.Rest(0.5);
  ASSERT_TRUE(game.Tap(sale + "Frame/List/View/Grid/0"));
  // Looks the label up at each call, since the text changes with the price.
  const auto hint = [] { return Scene::Find(sale + "m_SelectGoodsUI/Dear")->Get<Label>()->text(); };
  EXPECT_EQ(hint(), "");
  ASSERT_TRUE(game.Tap(sale + "m_SelectGoodsUI/Money/Plus"));
  EXPECT_EQ(hint(), TextOf("market_hint_dear"));
  game.Rest(0.5);
  game.TakePicture("market-dear");
  ASSERT_TRUE(game.Tap(sale + "m_SelectGoodsUI/Money/Minus"));
  EXPECT_EQ(hint(), "");
  // One step up is dear, and one step down takes the hint away again. Holding the button raises
  // the price far enough for the second hint.
  ASSERT_TRUE(game.Hold(sale + "m_SelectGoodsUI/Money/Plus", 5));
  EXPECT_EQ(hint(), TextOf("market_hint_tooDear"));
  game.TakePicture("market-too-dear");
}

// The things were sold to another player, replaced by others, or taken back.
TEST_F(MarketStory, TellsWhoeverComesTooLate)
{
  ASSERT_TRUE(game.LogIn("Robin", Rich()));
  Caller ben(server, "Ben", Rich()), ann(server, "Ann", Rich());
  // Each of the four shelves gets two tulips for 8 coins together, so one purchase brings 1000
  // coins down to 992.
  for (int place = 1; place <= 4; place++) ben.Do("Transaction.upperColumn", {now(), place, tulip, 2, 8});
  ASSERT_TRUE(OpenMarket());
  ASSERT_TRUE(game.Tap(window + "Frame/Market"));
  ASSERT_TRUE(game.Tap(window + "m_MarketUI/List/View/Grid/" + std::to_string(ben.userId) + "/btn_visit"));
  ASSERT_TRUE(game.Until([] { return DataManager::Instance()->Mode() == GameMode::Other; }));
  ASSERT_TRUE(game.Sees("TradingSystemUI")) << "by itself";
  ASSERT_TRUE(game.Until([] { return Shelves::Place(1).object() != nullptr; }));
  game.Rest(1.5);
  game.TakePicture("market-visited");
  const int tulips = Owned(tulip);

  // One purchase gets lost and the later ones reach the server twice. However often it is sent, it
  // must count once: two tulips more and 8 coins less.
  server.Lose({.call = "Transaction.buyItemDefId", .times = 1});
  server.Double({.call = "Transaction.buyItemDefId"});
  ASSERT_TRUE(game.Tap(Shelves::Place(1)));
  // The result is left aside, because the first tap may already have changed the shelf.
  game.Tap(Shelves::Place(1));
  ASSERT_TRUE(game.Until([&] { return Owned(tulip) == tulips + 2; }));
  EXPECT_EQ(Coins(), 992);
  // A rule without a number of times holds until this call. Otherwise Ann's purchase would still
  // be doubled.
  server.Behave();

  ann.Do("Transaction.buyItemDefId", {ben.userId, now(), 2, tulip, 2, 8});
  ASSERT_TRUE(game.Tap(Shelves::Place(2)));
  game.Rest(2);
  game.TakePicture("market-too-late");
  ASSERT_TRUE(game.Tap("UI Root/GlobalBubble/Dialog/Box/Confirm"));
  // Shelf 3 is now empty, and shelf 4 has the same tulips for 12 instead of 8. Robin's window
  // still shows the old goods, and her tap must not buy at a price she hasn't seen.
  ben.Do("Transaction.downColumn", {now(), 3});
  ben.Do("Transaction.downColumn", {now(), 4});
  ben.Do("Transaction.upperColumn", {now(), 4, tulip, 2, 12});
  for (const int place : {3, 4}) {
    ASSERT_TRUE(game.Tap(Shelves::Place(place)));
    game.Rest(2);
    EXPECT_EQ(Shelves::Of(ben.userId)->GetSlotState(place), State::Empty);
  }
  EXPECT_EQ(Coins(), 992);
  EXPECT_EQ(Owned(tulip), tulips + 2);
}

// If the server refuses, the player keeps everything and can try again.
TEST_F(MarketStory, GivesBackWhatCannotBeSold)
{
  ASSERT_TRUE(game.LogIn("Robin", Rich()));
  ASSERT_TRUE(OpenMarket());
  const int tulips = Owned(tulip);
  server.Refuse(20013, {.call = "Transaction.upperColumn"});
  ASSERT_TRUE(Offer(1));
  // The tulips leave the cellar with the offer and come back only with the refusal, so this has to
  // wait.
  ASSERT_TRUE(game.Until([&] { return Owned(tulip) == tulips; }));
  EXPECT_EQ(GlobalBubble::I->MsgLabel->text(), TextOf("market_hint_notOffered"));
  EXPECT_EQ(MyShop()->GetSlotState(1), State::Empty);
  server.Behave();
  ASSERT_TRUE(Offer(1));

  // The things are sold just when the player takes them back.
  Caller ben(server, "Ben", Rich());
  ASSERT_TRUE(game.Tap(Shelves::Place(1)));
  ASSERT_TRUE(game.Sees("TradingSystemOffShelveUI"));
  game.Rest(1);
  const std::string takeBack = "UI Root/TradingSystemOffShelveUI/Frame/TakeBack";
  // The first try is refused while the goods are still there. The small window must stay open, as
  // the same button is tapped again after Ben has bought them.
  server.Refuse(20013, {.call = "Transaction.downColumn"});
  ASSERT_TRUE(game.Tap(takeBack));
  game.Rest(1);
  server.Behave();
  ben.Do("Transaction.buyItemDefId", OfRobin());
  ASSERT_TRUE(game.Tap(takeBack));
  game.Rest(1);
  ASSERT_TRUE(game.Tap("UI Root/GlobalBubble/Dialog/Box/Confirm"));
  EXPECT_EQ(MyShop()->GetSlotState(1), State::Clearing);
  EXPECT_EQ(Gems(), 100);
  EXPECT_EQ(Owned(tulip), tulips - 10);

  ASSERT_TRUE(Offer(2));
  ASSERT_TRUE(game.Tap(Shelves::Place(2)));
  ASSERT_TRUE(game.Sees("TradingSystemOffShelveUI"));
  game.Rest(1);
  ASSERT_TRUE(game.Tap(takeBack));
  ASSERT_TRUE(game.Misses("TradingSystemOffShelveUI"));
  EXPECT_EQ(MyShop()->GetSlotState(2), State::Empty);
  // Taking goods back costs one gem, and only if it works: the two tries for the first shelf left
  // all 100.
  EXPECT_EQ(Gems(), 99);
  // 30 tulips less ten sold from the first shelf make 20. The ten offered on the second shelf have
  // come back.
  EXPECT_EQ(Owned(tulip), tulips - 10);
}

// The game shows at once what the player does in their own shop. When the server refuses, it is as before.
TEST_F(MarketStory, TakesBackWhatIsRefused)
{
  ASSERT_TRUE(game.LogIn("Robin", Rich()));
  Caller ben(server, "Ben", Rich());
  ASSERT_TRUE(OpenMarket());
  ASSERT_TRUE(Offer(1));
  game.Rest(1);
  ben.Do("Transaction.buyItemDefId", OfRobin());
  ASSERT_TRUE(game.Until([] { return MyShop()->GetSlotState(1) == State::Clearing; }));
  game.Rest(1);

  const int places = MyShop()->unlockSlotCount();
  const std::string advertise = window + "m_ShopUI/m_BtnAd";
  ASSERT_TRUE(game.Tap(advertise));
  game.Rest(2);
  // The only goods in the shop are already sold, so an advert can't start. The offer on the second
  // shelf makes it possible for the loop below.
  EXPECT_FALSE(MyShop()->isInAdTime()) << "there is nothing to buy";
  ASSERT_TRUE(Offer(2));
  game.Rest(1);
  // Each of these shows its effect before the server has answered. After the refusal the coins,
  // gems, shelves and advert must all be as they were.
  for (const auto& [call, button] : {std::pair("Transaction.speedMoney", Shelves::Hurry(1)),
                                     {"Transaction.buyUnlockColumn", Shelves::Place(places + 2)},
                                     {"Transaction.openAdvertise", Target(advertise)}}) {
    SCOPED_TRACE(call);
    server.Refuse(20013, {.call = call, .times = 1});
    ASSERT_TRUE(game.Pay(button));
    ASSERT_TRUE(game.Tap("UI Root/GlobalBubble/Dialog/Box/Confirm"));
    game.Rest(2);
    EXPECT_EQ(Coins(), 1000);
    EXPECT_EQ(Gems(), 100);
    EXPECT_EQ(MyShop()->GetSlotState(1), State::Clearing);
    EXPECT_EQ(MyShop()->unlockSlotCount(), places);
    EXPECT_FALSE(MyShop()->isInAdTime());
  }
  // The button must still work after its refusal. Paying for the wait brings the money at once,
  // without a tap on the shelf.
  ASSERT_TRUE(game.Pay(Shelves::Hurry(1)));
  game.Rest(2);
  EXPECT_GT(Coins(), 1000);
}

// The sales in the first block give Robin's shop 395 points. One more sale brings it to level 2.
TEST_F(MarketStory, RaisesTheShop)
{
  constexpr int pearl = 42170002, day = 86400;
  {
    // Robin and Ben trade here as Callers, which are gone at the end of the block, before the game
    // logs in as Robin.
    Caller robin(server, "Robin", {.level = 20, .items = {{gems, 1000}, {tulip, 110}, {pearl, 6}}});
    server.Begin("Ben", {.level = 20, .items = {{gems, 1000}, {coins, 1000}}});
    // Ben buys everything that Robin sells and needs the room for it.
    Caller::EnlargeCellar(server, "Ben");
    Caller ben(server, "Ben");
    // A whole sale on shelf 1. Paying for the full wait at the end clears the shelf for the next
    // one.
    const auto sell = [&](int item, int count, int price) {
      robin.Do("Transaction.upperColumn", {now(), 1, item, count, price});
      ben.Do("Transaction.buyItemDefId", {robin.userId, now(), 1, item, count, price});
      robin.Do("Transaction.speedMoney", {now(), 1, counting});
    };
    for (int i = 0; i < 6; i++) sell(pearl, 1, 14);
    server.Pass(day);
    const Json shop = robin.Do("Transaction.visitShop", {robin.userId, now()});
    // Counts on one point for each tulip. If 23 points were left, it would sell ten for 40 coins,
    // ten for 40 and three for 12. The check after the login shows whether the sum is right.
    for (int left = 395 - static_cast<int>(shop["shopExp"].whole()); left > 0; left -= 10)
      sell(tulip, std::min(left, 10), 4 * std::min(left, 10));
  }
  ASSERT_TRUE(game.LogIn("Robin"));
  ASSERT_TRUE(OpenMarket());
  EXPECT_EQ(MyShop()->shopExp(), 395);
  ASSERT_TRUE(Offer(1));
  Caller ann(server, "Ann", Rich());
  ann.Do("Transaction.buyItemDefId", OfRobin());
  ASSERT_TRUE(game.Until([] { return MyShop()->GetSlotState(1) == State::Clearing; }));
  const int before = Gems();
  ASSERT_TRUE(game.Pay(Shelves::Hurry(1)));
  game.Rest(2);
  EXPECT_LT(Gems(), before);
  EXPECT_EQ(MyShop()->shopLevel(), 2);
  EXPECT_EQ(MyShop()->unlockSlotCount(), 6);
  game.TakePicture("market-level-2");

  // The shelf for gems stands two after the last open one: with six open it is 8. Once bought, it
  // is used as place 7.
  ASSERT_TRUE(game.Pay(Shelves::Place(8)));
  game.Rest(1);
  EXPECT_EQ(MyShop()->unlockSlotCount(), 7);
  ASSERT_TRUE(Offer(7));
  ASSERT_TRUE(game.Tap(window + "m_ShopUI/m_BtnAd"));
  game.Rest(1);
  game.TakePicture("market-advert");
  EXPECT_TRUE(MyShop()->isInAdTime());
  ASSERT_TRUE(game.Pay(window + "m_ShopUI/Buttons/Shown/Button"));
  game.Rest(1);
  game.TakePicture("market-rests");
  EXPECT_GT(MyShop()->leftAdCdTime(), 7000);
}

// The second tap on the offer must not start the free advert. The one on the advert meets a button that costs
// gems, the one on a purchase what was just bought.
TEST_F(MarketStory, BearsTwoTapsInARow)
{
  Caller ben(server, "Ben", Rich());
  ben.Do("Transaction.upperColumn", {now(), 1, tulip, 2, 8});
  ASSERT_TRUE(game.LogIn("Robin", Rich()));
  ASSERT_TRUE(OpenMarket());
  ASSERT_TRUE(ChooseTulips(1));
  // Must be looked up while the window is open. The second tap goes to the same spot after the
  // window has closed, and so meets whatever lies beneath.
  const Vec2 offer = *Finger::Find(*Scene::Find(confirm)).point;
  ASSERT_TRUE(game.Tap(confirm));
  ASSERT_TRUE(game.Misses("TradingSystemSellGoodsUI"));
  Finger::Tap(offer);
  game.Rest(1);
  EXPECT_FALSE(MyShop()->isInAdTime());
  ASSERT_TRUE(game.Tap(window + "m_ShopUI/m_BtnAd"));
  Finger::Tap(window + "m_ShopUI/Buttons/Shown/Button");
  game.Rest(1);
  EXPECT_TRUE(MyShop()->isInAdTime());
  EXPECT_EQ(Gems(), 100);
  EXPECT_NE(game.AskWhy(Shelves::Place(5)).find("stall level 2"), std::string::npos);
  // The second tap lands beside the small window that the first one has opened.
  const Vec2 firstPlace(190, 390);
  // A fixed point instead of the shelf, since both taps must hit the same spot whatever window has
  // opened there. The small window has to outlast the second tap, but a later one beside it closes
  // it.
  for (int i = 0; i < 2; i++) Finger::Tap(Ui::FromReference(firstPlace));
  game.Rest(1);
  ASSERT_TRUE(game.Sees("TradingSystemOffShelveUI"));
  ASSERT_TRUE(game.Tap(firstPlace));
  ASSERT_TRUE(game.Misses("TradingSystemOffShelveUI"));

  ASSERT_TRUE(Visit(ben));
  game.Rest(1.5);
  ASSERT_TRUE(game.Tap(Shelves::Place(1)));
  ASSERT_TRUE(game.Until([] { return Coins() == 992; }));
  game.Rest(0.5);
  EXPECT_EQ(game.AskWhy(Shelves::Place(1)), "You have bought this.");
  EXPECT_EQ(Coins(), 992);
}

// While the shelves are missing, the window says why, and how to get them.
TEST_F(MarketStory, OpensTheStallAgain)
{
  ASSERT_TRUE(game.LogIn("Robin", Rich()));
  // The window comes before its shelves, which leaves three seconds to read why they are missing.
  server.Delay(3, {.call = "Transaction.visitShop"});
  ASSERT_TRUE(game.Tap(market));
  ASSERT_TRUE(game.Sees("TradingSystemUI"));
  game.Rest(1);
  EXPECT_EQ(game.Read(window + "Frame/Wait"), TextOf("common_hint_serverLoading"));
  game.TakePicture("market-waits");
  ASSERT_TRUE(game.Until([] { return Shelves::Place(1).object() != nullptr; }));
  EXPECT_EQ(game.Read(window + "Frame/Wait"), "");
  server.Behave();
  ASSERT_TRUE(game.Tap(window + "Frame/Close"));

  server.Refuse(20013, {.call = "Transaction.visitShop"});
  ASSERT_TRUE(game.Tap(market));
  ASSERT_TRUE(game.Until([] { return Scene::Find(window + "Frame/Again")->activeInScene(); }));
  game.Rest(1);
  game.TakePicture("market-closed");
  // The server must answer again before the button is tapped, or the next try would be refused as
  // well.
  server.Behave();
  // The message about the refusal may be open and would take the tap meant for the button behind
  // it.
  if (Scene::Find("UI Root/GlobalBubble/Dialog/Box")->activeInScene())
    game.Tap("UI Root/GlobalBubble/Dialog/Box/Confirm");
  ASSERT_TRUE(game.Tap(window + "Frame/Again"));
  ASSERT_TRUE(game.Until([] { return Shelves::Place(1).object() != nullptr; }));
  EXPECT_EQ(game.Read(window + "Frame/Wait"), "");
}

// The server refuses the list or the visit once. The next try works.
TEST_F(MarketStory, AsksForTheListAgain)
{
  ASSERT_TRUE(game.LogIn("Robin", Rich()));
  game.Pass(400);  // the window may still have the list of the play before
  ASSERT_TRUE(OpenMarket());
  server.Refuse(20013, {.call = "Transaction.refreshList"});
  ASSERT_TRUE(game.Tap(window + "Frame/Market"));
  game.Rest(1);
  ASSERT_TRUE(game.Tap("UI Root/GlobalBubble/Dialog/Box/Confirm"));
  EXPECT_EQ(game.Read(window + "m_MarketUI/Empty"), "The stalls didn't open. We'll try again soon.");
  server.Behave();
  // Going to the shop and back makes the window ask for the list anew.
  ASSERT_TRUE(game.Tap(window + "Frame/Shop"));
  game.Rest(1);
  ASSERT_TRUE(game.Tap(window + "Frame/Market"));
  // The rows of the list are named after the user id of the shop's owner, here 1003.
  const std::string birchwater = window + "m_MarketUI/List/View/Grid/1003/btn_visit";
  server.Refuse(20014, {.call = "visit.init"});
  ASSERT_TRUE(game.Tap(birchwater));
  ASSERT_TRUE(game.Tap("UI Root/GlobalBubble/Dialog/Box/Confirm"));
  server.Behave();
  game.Pass(60);
  game.Rest(1);
  // If the refused visit left the flag set, the shop would open by itself in whatever town is
  // entered next.
  EXPECT_FALSE(TradingSystemShopInfoHelper::Instance()->AutoOpenShop) << "no town is entered now";

  ASSERT_TRUE(OpenMarket());
  ASSERT_TRUE(game.Tap(window + "Frame/Market"));
  ASSERT_TRUE(game.Tap(birchwater));
  ASSERT_TRUE(game.Until([] { return DataManager::Instance()->Mode() == GameMode::Other; }));
  ASSERT_TRUE(game.Sees("TradingSystemUI"));
}

// After a lost connection and a new login the same window works.
TEST_F(MarketStory, BearsALostConnection)
{
  ASSERT_TRUE(game.LogIn("Robin", Rich()));
  ASSERT_TRUE(OpenMarket());
  server.Kill();
  ASSERT_TRUE(game.Tap(window + "Frame/Market"));
  game.Rest(60);
  server.Restart();
  // Without a start the player goes on with what she had before, so there are still tulips to
  // offer below.
  ASSERT_TRUE(game.LogIn("Robin"));
  ASSERT_TRUE(OpenMarket());
  ASSERT_TRUE(game.Tap(window + "Frame/Market"));
  game.Rest(1);
  EXPECT_TRUE(Scene::Find(window + "m_MarketUI/List/View/Grid/1003"));
  ASSERT_TRUE(game.Tap(window + "Frame/Shop"));
  ASSERT_TRUE(Offer(1));
}

// The player has chosen a shop in the list. Its window opens with the town, also if the goods come late.
TEST_F(MarketStory, OpensTheShopBeforeItsGoodsCome)
{
  Caller ben(server, "Ben", {.level = 9, .items = {{tulip, 30}}});
  ben.Do("Transaction.upperColumn", {now(), 1, tulip, 2, 8});
  ASSERT_TRUE(game.LogIn("Robin", Rich()));
  server.Delay(5, {.call = "Transaction.visitShop"});
  // Does by hand what Visit does, because Visit waits for the shelves and this test has to look at
  // the window before they come.
  TradingSystemShopInfoHelper::Instance()->AutoOpenShop = true;
  DataManager::Instance()->EnterVisit(ben.userId, 3);
  ASSERT_TRUE(game.Until([] { return DataManager::Instance()->Mode() == GameMode::Other; }));
  ASSERT_TRUE(game.Sees("GameMainUI"));
  game.Rest(0.2);
  EXPECT_EQ(game.Read(window + "Frame/Wait"), "One moment…");
  EXPECT_TRUE(game.Until([] { return Shelves::Place(1).object() != nullptr; }));
}

TEST_F(MarketStory, BuysNothingWithoutMoneyOrRoom)
{
  Caller ben(server, "Ben", Rich());
  ben.Do("Transaction.upperColumn", {now(), 1, tulip, 2, 8});
  // One lacks the money, with 1 coin for a price of 8. The other has coins enough, but 500 tulips
  // leave no room for two more.
  const Start poor{.level = 12, .items = {{coins, 1}}},
      full{.level = 12, .items = {{coins, 1000}, {tulip, 500}}};
  for (const auto& [name, start] : {std::pair("Robin", poor), {"Ann", full}}) {
    SCOPED_TRACE(name);
    ASSERT_TRUE(game.LogIn(name, start));
    ASSERT_TRUE(Visit(ben));
    const int tulips = Owned(tulip), money = Coins();
    ASSERT_TRUE(game.Tap(Shelves::Place(1)));
    game.Rest(1);
    game.TakePicture("market-refuses-" + std::string(name));
    EXPECT_EQ(Owned(tulip), tulips);
    EXPECT_EQ(Coins(), money);
    EXPECT_EQ(Shelves::Of(ben.userId)->GetSlotState(1), State::OnSaleNoSold);
    ASSERT_TRUE(game.Leave());
  }
}

// The first tap may only ask what lies there.
TEST_F(MarketStory, AsksBeforeMostOfTheCoinsAreSpent)
{
  Caller ben(server, "Ben", Rich());
  for (const int place : {1, 2}) ben.Do("Transaction.upperColumn", {now(), place, tulip, 2, 8});
  // 8 of 32 coins are a quarter and are paid at once. Of the 24 left, 8 are a third, so the second
  // purchase needs another tap and leaves 16.
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12, .items = {{coins, 32}}}));
  ASSERT_TRUE(Visit(ben));
  game.Rest(1.5);
  ASSERT_TRUE(game.Tap(Shelves::Place(1)));
  ASSERT_TRUE(game.Until([] { return Coins() == 24; })) << "a quarter is paid at once";
  game.Rest(1);
  EXPECT_EQ(game.AskWhy(Shelves::Place(2)), ID::ItemName(tulip) + ": tap again to buy.");
  game.Rest(1);
  game.TakePicture("market-asks");
  EXPECT_EQ(Coins(), 24);
  ASSERT_TRUE(game.Tap(Shelves::Place(2)));
  ASSERT_TRUE(game.Until([] { return Coins() == 16; }));
}

TEST_F(MarketStory, BuysFromTheRobot)
{
  ASSERT_TRUE(game.LogIn("Robin", Rich()));
  // The flag isn't set here, so no shop opens by itself and the building has to be tapped. It
  // opens the robot's window instead of the usual one.
  DataManager::Instance()->EnterVisit(tick, 0);
  ASSERT_TRUE(game.Until([] { return DataManager::Instance()->Mode() == GameMode::Other; }));
  game.Rest(5);
  ASSERT_TRUE(game.Tap(market));
  ASSERT_TRUE(game.Sees("RobotShopUI"));
  game.Rest(1.5);
  game.TakePicture("robot-shop");
  const auto goods = Scene::Find("UI Root/RobotShopUI/Frame/Goods")->children();
  ASSERT_EQ(goods.size(), 6u);
  // Refused once, so the same goods must still be for sale at the second try.
  server.Refuse(20013, {.call = "robot.buyRandomShop", .times = 1});
  ASSERT_TRUE(game.Tap(Ref<Object>(goods[0])));
  ASSERT_TRUE(game.Tap("UI Root/GlobalBubble/Dialog/Box/Confirm"));
  EXPECT_EQ(Coins(), 1000);
  game.Rest(1);
  ASSERT_TRUE(game.Tap(Ref<Object>(goods[0])));
  game.Rest(1);
  // The price isn't known beforehand, so the test only checks that the coins go down once, and
  // that another tap on the sold goods takes nothing more.
  const int left = Coins();
  EXPECT_LT(left, 1000);
  game.Tap(Ref<Object>(goods[0]));
  game.Rest(1);
  EXPECT_EQ(Coins(), left);
}
