// Selling flowers: the stand, its coins, and the cash register.

#include <gtest/gtest.h>

#include <set>

#include "catalogue/VerticalToggle.h"
#include "customers/NPCCtrller2.h"
#include "customers/NPCManager2.h"
#include "engine/windows/UIModule.h"
#include "gallery/Finger.h"
#include "map/ground/Focus.h"
#include "map/ground/MapCtrller.h"
#include "platform/base/Format.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Toggle.h"
#include "platform/widgets/Ui.h"
#include "shop/FlowerStandController.h"
#include "shop/FlowerStandProxy.h"
#include "shop/MoneyCheckAccount.h"
#include "tests/play/game/Books.h"
#include "tests/play/game/Play.h"
#include "ui/tips/MapBubbleTipUI.h"
#include "ui/tips/UITipHelper.h"

namespace {

using namespace Ids;
constexpr int marble = 28120003, paper = 50010001, tissue = 50010002;
const std::string window = "UI Root/FlowerStandSellUI/Frame/", buying = "UI Root/FlowerStandBuyItemUI/Frame/";
const std::string firstFlower = window + "Flowers/List/View/Grid/0", place = window + "Choice/Place";
using State = FlowerStandController::FlowerStandState;

REGISTER Books::Page<FlowerStandProxy>("stands", [] { return FlowerStandProxy::Instance()->floweGoodsList; });

class StandStory : public Play {
 protected:
  // Gives an empty Ref if no such thing is on the map or it has no object in the scene. Most
  // callers use the result unchecked, so the thing must be there.
  template <class T>
  static Ref<T> On(int defId)
  {
    const ThingOnMapPtr thing =
        MapCtrller::I->GetThingOnMap([=](const ThingOnMap& one) { return one.DefID == defId; });
    return thing && thing->Trans ? thing->Trans->Get<T>() : Ref<T>();
  }
  // Asks only the thing with the id `stand`, and needs it on the map. The state of another stand,
  // such as the marble one, must be read through On.
  static State Now() { return On<FlowerStandController>(stand)->__GetCurrentState(); }
  // How many of the stand's buckets show goods.
  static int Filled()
  {
    // The first bucket hangs on m_GOItemRoot and the others are in m_MoreGoods, so both are
    // counted. An item that is hidden, or has no image, counts as empty.
    const auto seller = On<FlowerStandController>(stand);
    const auto isFilled = [](const Ref<Object>& place) {
      const Ref<Object> item = place->Find("Item");
      return item->activeInScene() && item->Get<MapSprite>()->image;
    };
    return isFilled(seller->m_GOItemRoot) +
           static_cast<int>(std::ranges::count_if(seller->m_MoreGoods, isFilled));
  }

  // Fills the stand with three taps.
  Player::Result Fill()
  {
    // The stand must be idle, or the first tap opens no sale window. The first tap that fails ends
    // the filling and its result is returned, so the caller sees which step went wrong. The number
    // of flowers is the one that the window suggests.
    for (const Target& target : {Target(stand), Target(firstFlower), Target(place)}) {
      if (const auto result = game.Tap(target); !result) return result;
      game.Rest(0.5);
    }
    return game.Misses("FlowerStandSellUI");
  }
  // Sells what the window has chosen, or the player in it, and takes the coins.
  void Sell(const std::vector<std::string>& choice = {})
  {
    // The stand must be idle before, and it is idle again after, so calls can follow each other. A
    // failed ASSERT leaves only this method, so callers wrap it in ASSERT_NO_FATAL_FAILURE to stop
    // the test too.
    ASSERT_TRUE(game.Tap(stand));
    for (const std::string& cell : choice) ASSERT_TRUE(game.Tap(window + cell));
    ASSERT_TRUE(game.Tap(place));
    game.Pass(3600);
    ASSERT_TRUE(game.Tap(stand));
    ASSERT_EQ(Now(), State::Idle);
  }
};

TEST_F(StandStory, SellsFlowersInThreeTaps)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4, .items = {{tulip, 9}}}));
  const int before = Coins();
  EXPECT_EQ(Filled(), 0);
  ASSERT_TRUE(game.Tap(stand));
  ASSERT_TRUE(game.Sees("FlowerStandSellUI"));
  ASSERT_TRUE(game.Tap(firstFlower));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("stand window"));
  ASSERT_TRUE(game.Tap(place));
  ASSERT_TRUE(game.Misses("FlowerStandSellUI"));
  // The window suggests half of what the player has, rounded down: 9 / 2 = 4, so 5 tulips stay.
  EXPECT_EQ(Owned(tulip), 9 - 4);
  EXPECT_EQ(Now(), State::GoodsOnSell);
  game.Rest(2);
  // Four tulips show in three buckets, so this counts buckets and not flowers.
  EXPECT_EQ(Filled(), 3);
  EXPECT_TRUE(game.TakePicture("stand selling"));

  // While goods are on sale, the same tap opens the card with the countdown instead of the sale
  // window.
  ASSERT_TRUE(game.Tap(stand));
  ASSERT_TRUE(game.Sees("SpeedUpWindowUI"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("stand countdown"));
  // The card is still open when the sale ends. It must close by itself, as there is nothing left
  // to speed up.
  game.Pass(3600);
  EXPECT_EQ(Now(), State::RewardsToGet);
  EXPECT_EQ(Filled(), 0);
  EXPECT_TRUE(game.Misses("SpeedUpWindowUI"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("stand coins"));
  // The end of the sale alone pays nothing. The coins count only after the tap on the stand.
  EXPECT_EQ(Coins(), before);
  ASSERT_TRUE(game.Tap(stand));
  EXPECT_EQ(Now(), State::Idle);
  EXPECT_GT(Coins(), before);
  game.Rest(3);
}

// While the finger rests on the stand, the ring for lifting it appears and closes the card.
TEST_F(StandStory, OpensAndClosesItsCardHoweverItIsTapped)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4, .items = {{tulip, 9}}}));
  ASSERT_TRUE(Fill());
  for (const double press : {0.0, 0.25}) {
    for (const int taps : {1, 2}) {
      for (const bool isOpen : {true, false}) {
        // One tap or two quick ones must both switch the card just once: open in the first round,
        // closed in the second. Each pair of rounds ends with a closed card, which the next pair
        // needs to start from.
        for (int i = 0; i < taps; i++) ASSERT_TRUE(game.Hold(stand, press));
        game.Rest(1);
        EXPECT_EQ(KelEngine::UI::UIModule::Instance()->IsOpen("SpeedUpWindowUI"), isOpen) << press << taps;
      }
    }
  }
}

// Near an edge of the screen the whole card must be seen, and the town must stay under the finger. The card
// must not cover the stand, where a second tap would pay.
TEST_F(StandStory, ShowsItsCardAtEveryEdge)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4, .items = {{tulip, 9}}}));
  ASSERT_TRUE(Fill());
  const Vec2 spot = On<FlowerStandController>(stand)->object()->position().xy();
  for (const Vec2 edge : {Vec2(10, 360), Vec2(1240, 360), Vec2(640, 10), Vec2(640, 600), Vec2(1050, 60),
                          Vec2(10, 10), Vec2(1240, 10)}) {
    SCOPED_TRACE(testing::Message() << edge.x << ", " << edge.y);
    // Moves the camera by the distance between the stand and the world point now seen at the edge.
    // In one dimension: if the stand is at 5 and the edge shows 3, the camera moves by 2, and then
    // the edge shows 5.
    const Vec2 there = MapCtrller::I->ScreenToWorldPoint(Ui::FromReference(edge));
    const Vec2 view = Focus::I->goal() + spot - there;
    Focus::I->SetPosition(Vec3(view));
    game.Rest(0.5);
    ASSERT_TRUE(game.Tap(edge + Vec2(10, 30)));
    ASSERT_TRUE(game.Sees("SpeedUpWindowUI"));
    game.Rest(1);
    EXPECT_TRUE(game.TakePicture(Format("stand card at {0} {1}", {edge.x, edge.y})));
    const Ref<Object> card = Scene::Find("UI Root/SpeedUpWindowUI/Frame");
    EXPECT_TRUE(UITipHelper::BoundsInScreen(card, Ui::WidgetBounds(*card, *card)));
    // The comparison is exact, so opening the card may not shift the camera even a little.
    EXPECT_EQ(Focus::I->goal(), view);
    // The same point is tapped again. The card closes only if this tap reaches the stand and not
    // something on the card.
    ASSERT_TRUE(game.Tap(edge + Vec2(10, 30)));
    EXPECT_TRUE(game.Misses("SpeedUpWindowUI"));
    game.Rest(1);
  }
}

// A coin that can be taken must not look switched off, however far the stand has moved under the counters.
TEST_F(StandStory, ShowsItsCoinsWhollyOrNotAtAll)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4, .items = {{tulip, 9}}}));
  ASSERT_TRUE(Fill());
  game.Pass(3600);
  ASSERT_EQ(Now(), State::RewardsToGet);
  const Vec2 spot = On<FlowerStandController>(stand)->object()->position().xy();
  std::set<float> seen;
  // The stand moves in 13 steps of 10, from where its coin is shown to where it is hidden. Both
  // must occur on the way, or the last check fails.
  for (int y = 600; y <= 720; y += 10) {
    const Vec2 there = MapCtrller::I->ScreenToWorldPoint(Ui::FromReference({560, static_cast<float>(y)}));
    Focus::I->SetPosition(Vec3(Focus::I->goal() + spot - there));
    game.Rest(0.5);
    const auto coin = Scene::Find("UI Root/MapBubbles")->GetInChildren<MapBubbleTipUI>(false);
    ASSERT_EQ(coin.size(), 1u);
    const float alpha = coin[0]->object()->Get<Widget>()->finalAlpha();
    // The finger must find the coin exactly when it is fully opaque. A faded coin that can be
    // taken fails, and so does a full one that can't.
    EXPECT_EQ(Finger::Find(*coin[0]->object()).point.has_value(), alpha == 1) << y << ": " << alpha;
    EXPECT_TRUE(game.TakePicture("stand coins at " + std::to_string(y)));
    seen.insert(alpha);
  }
  // Any value between 0 and 1 at one of the steps would be a half-faded coin and would make this
  // set differ.
  EXPECT_EQ(seen, (std::set<float>{0, 1}));
}

TEST_F(StandStory, ChoosesWhatItSoldLast)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 5, .items = {{tulip, 9}, {daisy, 20}, {wood, 60}, {paper, 6}}}));
  ASSERT_NO_FATAL_FAILURE(Sell());
  EXPECT_EQ(Owned(daisy), 20 - 10) << "it is new, so it sells the flower that the player has most of";
  // Each flower takes one sheet: 4 of the 9 tulips go, and with them 4 of the 6 papers.
  ASSERT_NO_FATAL_FAILURE(Sell({"Flowers/List/View/Grid/0", "Wrapping/View/Grid/1"}));
  EXPECT_EQ(Owned(tulip), 9 - 4);
  EXPECT_EQ(Owned(paper), 6 - 4);

  // The choice belongs to the stand and must survive a move. The next sale takes tulips in paper
  // again without being told: half of 5 is 2, which also uses the last 2 papers.
  ASSERT_TRUE(game.Drag({stand, Grid(51, 69)}));
  ASSERT_NO_FATAL_FAILURE(Sell());
  EXPECT_EQ(Owned(tulip), 5 - 2);
  EXPECT_EQ(Owned(paper), 0);
  // Tulips were sold last, but only 1 of the 3 would go now, against 5 of the 10 daisies. So the
  // stand leaves its last choice.
  ASSERT_NO_FATAL_FAILURE(Sell());
  EXPECT_EQ(Owned(tulip), 3);
  EXPECT_EQ(Owned(daisy), 10 - 5) << "the stand gets much fuller with them";
  // Choosing tulips by hand goes before that rule. Half of 3 is 1 and half of 2 is 1, so two sales
  // leave one tulip.
  ASSERT_NO_FATAL_FAILURE(Sell({"Flowers/List/View/Grid/0"}));
  ASSERT_NO_FATAL_FAILURE(Sell({"Flowers/List/View/Grid/0"}));
  EXPECT_EQ(Owned(tulip), 3 - 2);
  // Tulips were sold last again, but only one is left. The stand passes it over and takes half of
  // the 5 daisies, which is 2.
  ASSERT_NO_FATAL_FAILURE(Sell());
  EXPECT_EQ(Owned(daisy), 5 - 2) << "the last tulip is kept as seed";

  ASSERT_TRUE(game.Tap(stand));
  // The other goods are behind the last tab. It is looked up in the grid and not by a path below
  // the window, so Sell can't be used for this sale.
  ASSERT_TRUE(game.Tap(Scene::Find(window + "Tabs")->Get<GridLayout>()->GetChildList().back()));
  ASSERT_TRUE(game.Tap(window + "Goods/List/View/Grid/0"));
  ASSERT_TRUE(game.Tap(place));
  game.Pass(3600);
  ASSERT_TRUE(game.Tap(stand));
  const int left = Owned(wood);
  EXPECT_LT(left, 60);
  // There are still 3 daisies, so the stand goes back to flowers although wood was sold last. With
  // only single flowers left it takes wood again, as ChoosesOtherGoodsOnlyAgain shows.
  ASSERT_NO_FATAL_FAILURE(Sell());
  EXPECT_EQ(Owned(wood), left) << "the player may need it for the barn";
}

// The list must not move later, under the finger.
TEST_F(StandStory, OpensWithTheChosenFlowerInView)
{
  constexpr int peony = 40010009;
  // Tulips are by far the most, so a new stand chooses them. Two of each other flower make the
  // list long enough that the chosen row could lie out of view.
  std::map<int, int> items{{tulip, 40}};
  for (int flower = tulip + 1; flower <= peony; flower++) items[flower] = 2;
  ASSERT_TRUE(game.LogIn("Robin", {.level = 13, .items = items}));
  ASSERT_TRUE(game.Tap(stand));
  ASSERT_TRUE(game.Sees("FlowerStandSellUI"));
  const Ref<Object> list = Scene::Find(window + "Flowers/List/View");
  // Read as soon as the window is seen and compared exactly two seconds later, so a list that
  // scrolls to its place afterwards fails.
  const float atFirst = list->localPosition.y;
  game.Rest(2);
  EXPECT_TRUE(game.TakePicture("stand chosen in view"));
  EXPECT_EQ(list->localPosition.y, atFirst);
  const Ref<Object> chosen = Sight::Picture(window + "Flowers/List", tulip)->parent();
  ASSERT_TRUE(chosen->Get<Toggle>()->value());
  // A row can be chosen and yet be cut off by the edge of the list. It counts as in view only if a
  // finger can hit it.
  EXPECT_TRUE(Finger::Find(*chosen).point);
}

TEST_F(StandStory, KeepsTheLastFlowers)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 5, .items = {{tulip, 1}, {daisy, 1}}}));
  ASSERT_TRUE(game.Tap(stand));
  ASSERT_TRUE(game.Sees("FlowerStandSellUI"));
  // The tap may fail, as the button may refuse it, so its result isn't checked. What matters is
  // that no flower is gone.
  game.Tap(place);
  EXPECT_EQ(Owned(tulip) + Owned(daisy), 2);
  // Choosing the flower by hand lifts the protection: one of the two is sold, though it is the
  // last of its kind.
  ASSERT_TRUE(game.Tap(firstFlower));
  ASSERT_TRUE(game.Tap(place));
  EXPECT_EQ(Owned(tulip) + Owned(daisy), 1) << "the player may want to sell them";
}

// The player may need them for the barn. So the player must have chosen and sold them before.
TEST_F(StandStory, ChoosesOtherGoodsOnlyAgain)
{
  constexpr int clay = 41020005, sand = 41020006;  // equally dear
  const std::map<int, int> items = {{tulip, 1}, {daisy, 1}, {wood, 9}, {brick, 9}, {clay, 2}, {sand, 2}};
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12, .items = items}));
  ASSERT_TRUE(game.Tap(stand));
  ASSERT_TRUE(game.Sees("FlowerStandSellUI"));
  // Each flower is a last one, and wood and brick were never sold here, so the stand must choose
  // nothing by itself.
  game.Tap(place);
  EXPECT_EQ(Owned(wood) + Owned(brick), 18);
  ASSERT_TRUE(game.Tap(Scene::Find(window + "Tabs")->Get<GridLayout>()->GetChildList().back()));
  // Reads the names of the cells from first to last. It also works after a sale, when the window
  // is closed, because the window keeps its rows.
  const auto order = [] {
    std::vector<std::string> names;
    for (const auto& cell : Scene::Find(window + "Goods/List/View/Grid")->Get<GridLayout>()->GetChildList())
      names.push_back(cell->name);
    return names;
  };
  ASSERT_TRUE(game.Tap(window + "Goods/List/View/Grid/0"));
  ASSERT_TRUE(game.Tap(place));
  game.Pass(3600);
  ASSERT_TRUE(game.Tap(stand));
  EXPECT_EQ(Owned(wood), 9 - 4);
  // Now that wood has been chosen once, the stand takes it by itself: half of 5 is 2, so 3 are
  // left.
  ASSERT_NO_FATAL_FAILURE(Sell());
  EXPECT_EQ(Owned(wood), 5 - 2);
  const auto before = order();
  // Clay and sand cost the same, so a sort that doesn't keep the order of equals could swap them
  // between two openings. The cell under the finger would then be another one.
  ASSERT_NO_FATAL_FAILURE(Sell());
  EXPECT_EQ(order(), before);
}

// The stand is right under the button. The second click must neither sell anything nor open the window that
// asks for gems.
TEST_F(StandStory, TakesADoubleClickForOne)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4, .items = {{tulip, 9}}}));
  const auto thing = On<FlowerStandController>(stand)->object();
  Focus::I->SetPosition(thing->position());  // an earlier play may have left the camera elsewhere
  game.Rest(0.5);
  const auto spot = Finger::Find(*thing).point;
  ASSERT_TRUE(spot);
  // The world point at which the stand can be hit. It stays the same when the camera moves, unlike
  // the point on the screen.
  const Vec2 there = MapCtrller::I->ScreenToWorldPoint(*spot);
  ASSERT_TRUE(game.Tap(stand));
  ASSERT_TRUE(game.Sees("FlowerStandSellUI"));
  game.Rest(1);
  // The button's point on the screen is kept, so that it can be clicked later while the window is
  // closed and the town lies there.
  const auto button = Finger::Find(*Scene::Find(place)).point;
  ASSERT_TRUE(button);
  const auto clickTwice = [&] {
    const Vec2 middle(static_cast<float>(Screen::width) / 2, static_cast<float>(Screen::height) / 2);
    const auto onMap = [](Vec2 point) { return MapCtrller::I->ScreenToWorldPoint(point); };
    // Brings the stand under the button. In one dimension: the middle of the screen shows 10, the
    // button 12 and the stand is at 5. The camera goes to 10 + 5 - 12 = 3, and then the button's
    // point shows 5.
    Focus::I->SetPosition(Vec3(onMap(middle) + there - onMap(*button)));
    game.Rest(1);
    for (int i = 0; i < 2; i++) {
      Finger::Tap(*button);
      // Two frames between the clicks are few enough that the second one comes while the window is
      // only just opening or closing.
      for (int frames = 0; frames < 2; frames++) Scene::Step();
    }
    game.Rest(1);
  };
  ASSERT_TRUE(game.Tap(window + "Close"));
  // The window is closed, so the first click hits the stand and opens it. The second falls where
  // the button appears and must not sell.
  clickTwice();
  EXPECT_TRUE(game.Sees("FlowerStandSellUI"));
  EXPECT_EQ(Now(), State::Idle);
  // Now the first click sells and closes the window. The second falls on the stand, which is
  // already selling, and must not open the card.
  clickTwice();
  EXPECT_EQ(Now(), State::GoodsOnSell);
  EXPECT_TRUE(game.Misses("SpeedUpWindowUI"));
  EXPECT_TRUE(game.TakePicture("stand clicked twice"));
  // A single click after the pause does open the card. This proves that the stand really lies
  // under the button, so the check before it was not empty.
  Finger::Tap(*button);
  EXPECT_TRUE(game.Sees("SpeedUpWindowUI"));
}

TEST_F(StandStory, SaysWhyThereIsNothingToSell)
{
  ASSERT_TRUE(game.LogIn("Robin", {.items = {{tulip, 0}, {daisy, 0}}}));
  ASSERT_TRUE(game.Tap(stand));
  ASSERT_TRUE(game.Sees("FlowerStandSellUI"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("stand nothing to sell"));
  EXPECT_FALSE(Scene::Find(window + "Flowers/Empty")->Get<Label>()->text().empty());
  // Wrapping can be chosen without any flower. Even then the button must not start a sale.
  ASSERT_TRUE(game.Tap(window + "Wrapping/View/Grid/1"));
  game.Tap(place);
  EXPECT_EQ(Now(), State::Idle);
  ASSERT_TRUE(game.Tap(window + "Close"));
  EXPECT_TRUE(game.Misses("FlowerStandSellUI"));
}

// The window keeps its old rows. The first row must be the first visible one.
TEST_F(StandStory, ShowsWhatThisTownHas)
{
  // The first town has three kinds of flowers and fills three rows. The second has only tulips, so
  // two of the old rows must be hidden, and the one that stays must be the first.
  ASSERT_TRUE(game.LogIn("Ada", {.level = 9, .items = {{tulip, 9}, {daisy, 3}, {sunflower, 3}}}));
  ASSERT_TRUE(game.Tap(stand));
  ASSERT_TRUE(game.Sees("FlowerStandSellUI"));
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4, .items = {{tulip, 9}, {daisy, 0}}}));
  ASSERT_TRUE(game.Tap(stand));
  ASSERT_TRUE(game.Sees("FlowerStandSellUI"));
  const auto rows = Scene::Find(window + "Flowers/List/View/Grid")->children();
  EXPECT_EQ(std::ranges::count_if(rows, [](const Object* row) { return row->activeInScene(); }), 1);
  EXPECT_TRUE(Scene::Find(firstFlower)->activeInScene());
}

// The coins must be right, however the game learns of the sale.
TEST_F(StandStory, PaysOnceForASaleThatNobodySaw)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4, .items = {{tulip, 9}}}));
  const int before = Coins();
  ASSERT_TRUE(Fill());
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Robin"));
  // The second login brings no start values, so the running sale must come back from what the
  // server has kept.
  EXPECT_EQ(Now(), State::GoodsOnSell);
  ASSERT_TRUE(game.Leave());
  // Nobody is logged in, so only the server sees the sale end. The game learns of it at the next
  // login.
  server.Pass(3600);
  ASSERT_TRUE(game.LogIn("Robin"));
  EXPECT_EQ(Now(), State::RewardsToGet);
  // One call for the coins gets lost. The game must show the coins at once all the same, and make
  // up for the lost call later without paying twice.
  server.Lose({.call = "goods.getExp", .times = 1});
  ASSERT_TRUE(game.Tap(stand));
  const int paid = Coins() - before;
  EXPECT_GT(paid, 0);
  game.Rest(30);
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Robin"));
  // After a new login the coins come from the server. The same sum as before shows that the game
  // and the server both counted the sale once.
  EXPECT_EQ(Coins() - before, paid);
  EXPECT_EQ(Now(), State::Idle);

  // The tips in the cash register must be counted once too.
  const auto till = On<MoneyCheckAccount>(cashRegister);
  const int tip = till->money();
  EXPECT_GT(tip, 0);
  ASSERT_TRUE(game.Tap(cashRegister));
  EXPECT_EQ(Coins() - before, paid + tip);
  // A second tap finds the register empty. It must stay at 0 and not bring the old tips back.
  ASSERT_TRUE(game.Tap(cashRegister));
  EXPECT_EQ(till->money(), 0);
  game.Rest(3);
}

TEST_F(StandStory, PaysWhatTheRegisterHolds)
{
  // The register's content is kept as text in a record of the profile. The "45" must come out as
  // 45 coins, no more and no less.
  const Json held = Json::Object({{"206", Json::Object({{"infoType", 206}, {"info", "45"}})}});
  ASSERT_TRUE(game.LogIn("Robin", {.records = Json::Object({{"profileInfoList", held}})}));
  const int before = Coins();
  game.Rest(2);
  EXPECT_TRUE(game.TakePicture("register full"));
  const Ref<Object> bubble = On<MoneyCheckAccount>(cashRegister)->goBubble;
  EXPECT_TRUE(bubble->activeInScene());
  // Here the bubble is tapped and not the register itself. Both ways must pay, and the bubble must
  // go once the register is empty.
  ASSERT_TRUE(game.Tap(bubble));
  EXPECT_EQ(Coins(), before + 45);
  EXPECT_FALSE(bubble->activeInScene());
  game.Rest(3);
}

TEST_F(StandStory, SellsInBoughtWrappingAndInAHurry)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 5, .items = {{tulip, 9}, {coins, 150}}}));
  ASSERT_TRUE(game.Tap(stand));
  ASSERT_TRUE(game.Sees("FlowerStandSellUI"));
  ASSERT_TRUE(game.Tap(window + "Wrapping/View/Grid/2"));
  ASSERT_TRUE(game.Sees("FlowerStandBuyItemUI"));
  ASSERT_TRUE(game.Tap(buying + "Ok"));
  ASSERT_TRUE(game.Misses("FlowerStandBuyItemUI"));
  EXPECT_EQ(Owned(tissue), 20);
  // 20 sheets cost 140 of the 150 coins. The sale then wraps 4 of the 9 tulips, so 16 sheets are
  // left.
  EXPECT_EQ(Coins(), 10);
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("stand wrapped"));
  server.Double();
  ASSERT_TRUE(game.Tap(place));
  EXPECT_EQ(Owned(tissue), 16);
  EXPECT_EQ(Now(), State::GoodsOnSell);
  game.Rest(5);  // until the server has the request
  server.Behave();
  server.Delay(3);  // so that there is time for several taps
  const int gems = Gems();
  ASSERT_TRUE(game.Tap(stand));
  ASSERT_TRUE(game.Pay("UI Root/SpeedUpWindowUI/Frame/Card/Price"));
  // The server's answer is still on its way when the price is tapped again. Only one gem may go,
  // however often the player taps.
  ASSERT_TRUE(game.Tap("UI Root/SpeedUpWindowUI/Frame/Card/Price"));
  ASSERT_TRUE(game.Until([] { return Now() == State::RewardsToGet; }));
  EXPECT_EQ(Gems(), gems - 1);
  ASSERT_TRUE(game.Tap(stand));
  EXPECT_EQ(Now(), State::Idle);
  game.Rest(10);
}

TEST_F(StandStory, WrapsMoreAfterBuyingPaper)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 5, .items = {{tulip, 9}, {paper, 1}}}));
  const std::string wrapping = window + "Wrapping/View/Grid/1";
  for (const Target& target : {Target(stand), Target(firstFlower), Target(wrapping)}) {
    ASSERT_TRUE(game.Tap(target));
    game.Rest(0.5);
  }
  // One sheet limits the sale to one flower. After buying more, the number must return to 4, half
  // of 9, so that Plus makes it 5. If it stayed at 1, Plus would give 2 and 7 tulips would be
  // left.
  ASSERT_TRUE(game.Tap(wrapping + "/buy_info"));
  ASSERT_TRUE(game.Tap(buying + "Ok"));
  ASSERT_TRUE(game.Misses("FlowerStandBuyItemUI"));
  ASSERT_TRUE(game.Tap(window + "Choice/Number/Plus"));
  ASSERT_TRUE(game.Tap(place));
  EXPECT_EQ(Owned(tulip), 9 - 5);
}

// There is paper for one flower only. The number is small just as long as this paper is chosen.
TEST_F(StandStory, SellsAsManyAsBeforeInOtherWrapping)
{
  const std::string plain = window + "Wrapping/View/Grid/0", rare = window + "Wrapping/View/Grid/1";
  ASSERT_TRUE(game.LogIn("Robin", {.level = 5, .items = {{tulip, 12}, {daisy, 3}, {paper, 1}}}));
  ASSERT_TRUE(game.Tap(stand));
  ASSERT_TRUE(game.Sees("FlowerStandSellUI"));
  const auto number = [] { return Game::Read(window + "Choice/Number/Num"); };
  // Four ways to leave the rare paper: choose the plain one, tap the rare one again to take it
  // off, or do either after tapping the first flower. Each ends without the paper, so the next
  // round's Minus starts from the full number and not from 1.
  for (const auto& way : {std::vector{plain}, {rare}, {firstFlower, plain}, {firstFlower, rare}}) {
    ASSERT_TRUE(game.Tap(window + "Choice/Number/Minus"));
    const std::string wanted = number();
    for (int i = 0; i < 2; i++) ASSERT_TRUE(game.Tap(rare));
    EXPECT_EQ(number(), "x 1") << "a double tap must not take the paper off again";
    EXPECT_TRUE(Scene::Find(rare)->Get<Toggle>()->value());
    // Without this pause, a following tap on the rare paper could count as part of the double tap
    // and would not take it off.
    game.Rest(1);
    for (const std::string& cell : way) ASSERT_TRUE(game.Tap(cell));
    EXPECT_EQ(number(), wanted) << way.size();
  }
}

// If the stand is moved, the sale goes on.
TEST_F(StandStory, SellsOnAtAnotherPlace)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4, .items = {{tulip, 9}}}));
  ASSERT_TRUE(Fill());
  ASSERT_TRUE(game.Drag({stand, Grid(51, 69)}));
  game.Rest(2);
  const auto seller = On<FlowerStandController>(stand);
  // Shows that the drag really moved the stand. Otherwise the rest would pass with the stand at
  // its old place.
  EXPECT_FALSE(seller->Item()->startGrid() == Grid(52, 71));
  EXPECT_FALSE(seller->CanRecycle()) << "there is something on it";
  EXPECT_TRUE(game.TakePicture("stand moved"));
  game.Pass(3600);
  ASSERT_TRUE(game.Tap(stand));
  EXPECT_EQ(Now(), State::Idle);
  game.Rest(3);
}

// A new stand can be used at once, before the server answers.
TEST_F(StandStory, FillsANewStandAtOnce)
{
  const std::string shop = "UI Root/ThingFactoryUI/Content/4_fs_tab_icon_flowerShop/";
  ASSERT_TRUE(game.LogIn("Robin", {.level = 16, .items = {{tulip, 9}, {coins, 5000}, {marble, 1}}}));
  server.Delay(4);
  ASSERT_TRUE(game.Tap("UI Root/GameMainUI/BottomLeftAnchor/Build"));
  const auto tabs = Scene::FindComponents<VerticalToggle>();
  // The tab is found by the text in its weight, as the toggles come in no order that the test
  // could rely on. The check for the end must come before the iterator is used.
  const auto tab =
      std::ranges::find(tabs, "4_fs_tab_icon_flowerShop", [](const auto& one) { return one->weight; });
  ASSERT_NE(tab, tabs.end());
  ASSERT_TRUE(game.Tap(*tab));
  ASSERT_TRUE(game.Tap(shop + "Top/2_fs_button_class_planter"));
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("stands to buy"));
  const Grid cell(51, 68);  // the finger waits there while the camera moves
  const std::string icon = shop + "tabs/2_fs_button_class_planter/Grid/28120003/Icon";
  ASSERT_TRUE(game.Drag({icon, Vec2(800, 300), cell, cell, cell}, 0));
  ASSERT_TRUE(On<FlowerStandController>(marble));
  ASSERT_TRUE(game.Tap(marble));
  ASSERT_TRUE(game.Tap(firstFlower));
  // With this switch tapped, the goods are only put on the stand and wait there. The sale starts
  // with the next tap on it.
  ASSERT_TRUE(game.Tap(window + "Choice/AtOnce"));
  ASSERT_TRUE(game.Tap(place));
  EXPECT_EQ(On<FlowerStandController>(marble)->__GetCurrentState(), State::GoodsOnStand);
  // This is longer than the server's delay of 4, so its answers have come by now. They must not
  // start the sale on their own.
  game.Rest(10);
  EXPECT_TRUE(game.TakePicture("stand not selling"));
  ASSERT_TRUE(game.Tap(marble));
  EXPECT_EQ(On<FlowerStandController>(marble)->__GetCurrentState(), State::GoodsOnSell);
  game.Rest(30);
}

// Customers come and buy, even if the stand is changed while they walk to it.
TEST_F(StandStory, ServesCustomers)
{
  constexpr int fern = 23030001;
  Start start{.level = 6, .items = {{tulip, 9}}};
  for (const Grid& cell : {Grid(51, 70), Grid(52, 69), Grid(52, 66)}) start.things.push_back({fern, cell});
  ASSERT_TRUE(game.LogIn("Robin", start));
  // Held by reference, so each check below sees the customers who are in town at that moment.
  const auto& people = NPCManager2::Instance()->InTown();
  const auto wants = [](const auto& npc) { return npc->buyInfo() != nullptr; };
  // A customer passes through these in turn: wants something, is still outside the shop, and at
  // last carries goods. The waits below use them to change the town at a chosen point of the walk.
  const auto comes = [&](const auto& npc) { return wants(npc) && !npc->isInShop(); };
  const auto carries = [](const auto& npc) { return npc->ownGoods() != nullptr; };
  const auto some = [&](const auto& isSo) {
    return game.Until([&] { return std::ranges::any_of(people, isSo); });
  };

  ASSERT_TRUE(Fill());
  ASSERT_TRUE(some(comes));
  // The cell before the stand can't be reached any more.
  ASSERT_TRUE(game.Drag({Grid(52, 66), Grid(53, 70)}));
  EXPECT_TRUE(some(carries));
  game.Rest(0.2);
  EXPECT_TRUE(game.TakePicture("stand walled in"));
  EXPECT_TRUE(game.Until([] { return Now() == State::RewardsToGet; }));
  ASSERT_TRUE(game.Tap(stand));
  EXPECT_TRUE(game.Until([&] { return std::ranges::none_of(people, carries); }));

  ASSERT_TRUE(Fill());
  ASSERT_TRUE(some(wants));
  // The stand itself moves while a customer is on the way to it. He must still get his flowers.
  ASSERT_TRUE(game.Drag({stand, Grid(51, 67)}));
  EXPECT_TRUE(some(carries));
  game.Rest(0.2);
  EXPECT_TRUE(game.TakePicture("stand customer"));

  // The stand is emptied. Customers who have nothing yet go home without flowers.
  ASSERT_TRUE(some(wants));
  const int before = Coins();
  server.Reword(R"({"goods":"sold"})", {.call = "goods.sellUpSpeed"});  // the game doesn't need this record
  ASSERT_TRUE(game.Tap(stand));
  // Paying ends the sale while customers are still coming. After the coins are taken, nobody may
  // keep waiting for goods that are gone.
  ASSERT_TRUE(game.Pay("UI Root/SpeedUpWindowUI/Frame/Card/Price"));
  ASSERT_TRUE(game.Until([] { return Now() == State::RewardsToGet; }));
  ASSERT_TRUE(game.Tap(stand));
  EXPECT_GT(Coins(), before);
  EXPECT_TRUE(game.Until(
      [&] { return std::ranges::none_of(people, carries) && std::ranges::none_of(people, wants); }));
}

// Decorating the shop hides the stand for some time, perhaps just while a customer pays.
TEST_F(StandStory, LeavesNoCoinInTheAir)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4, .items = {{tulip, 9}}}));
  ASSERT_TRUE(Fill());
  // Flying coins are added beside m_Coin, so the number of its parent's children tells whether one
  // is in the air.
  const Ref<Object> parts = On<FlowerStandController>(stand)->m_Coin->parent();
  const size_t before = parts->children().size();
  ASSERT_TRUE(game.Until([&] { return parts->children().size() > before; }));  // a coin
  // The shop is hidden in the middle of a coin's flight. When it is shown again the count must be
  // back at the start, or a coin was left hanging.
  MapCtrller::I->ManipulateIndoorBuildingsInShop(false, -1);
  game.Rest(1);
  MapCtrller::I->ManipulateIndoorBuildingsInShop(true, -1);
  EXPECT_EQ(parts->children().size(), before);
}

}  // namespace
