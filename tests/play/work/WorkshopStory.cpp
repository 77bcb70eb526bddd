// Workshops: their products, their times, and the depots.

#include <gtest/gtest.h>

#include "building/StorageFullTip.h"
#include "config/ConfigManager.h"
#include "config/data/buildings.h"
#include "core/news/Messenger.h"
#include "engine/windows/UIModule.h"
#include "gallery/Finger.h"
#include "items/goods/DepotProxy.h"
#include "items/town/BuildingProxy.h"
#include "items/town/UserDataManager.h"
#include "map/ground/Focus.h"
#include "map/ground/MapCtrller.h"
#include "platform/input/Input.h"
#include "platform/scene/Scene.h"
#include "platform/sprites/Particles.h"
#include "production/making/BuildingWorkmenEvent.h"
#include "production/making/BuildingWorkmenInfo.h"
#include "production/making/BuildingWorkmenProxy.h"
#include "production/workshops/BuildingWorkmenCtrller.h"
#include "session/DataManager.h"
#include "tests/play/game/Books.h"
#include "tests/play/game/Play.h"
#include "ui/motion/EFX.h"

namespace {

using namespace Ids;
// The workshop stands here after the login. Bakery() searches by this place, so it can't be used
// once the house has moved.
const Grid place(64, 64);
// Slots and products count from 1 in these paths.
const std::string panel = "UI Root/BuildingWorkmenPanel/CenterAnchor/", slots = panel + "SlotList/children_",
                  products = panel + "PageGridList/GridList/children_";

// The page takes for each workshop, by its place, the number of open slots and the end time of its
// products. Equal products share a key, so the end time of the last one stands. A product without
// information appears as "unknown".
REGISTER Books::Page<BuildingWorkmenProxy>("workshops", [] {
  std::map<std::string, std::map<std::string, int>> all;
  for (const auto& info : BuildingWorkmenProxy::Instance()->workmenList()) {
    auto& own = all[info->gridId()];
    own["slots"] = info->slotQueue->unLockSlotNum();
    for (const SlotPtr& slot : info->slotQueue->slots) {
      for (const auto& product : slot->produceList)
        own[product->produceInfo() ? std::to_string(product->produceInfo()->prodId()) : "unknown"] =
            product->endTime;
    }
  }
  return all;
});

// Most tests start with Baker, open the window with Open, and drag a product into a slot with
// Begin. The materials are paid when the product begins. When it is done, it stays in its slot
// until a tap on the house collects it.
class WorkshopStory : public Play {
 protected:
  static BuildingWorkmenInfoPtr Bakery()
  {
    return BuildingWorkmenProxy::Instance()->GetBuildingWorkmenInfo(place.ToServerGridId());
  }
  // Finished products that nobody has collected count too, so this falls only when one is taken or
  // refused.
  static int InSlots()
  {
    int count = 0;
    for (const SlotPtr& slot : Bakery()->slotQueue->slots)
      count += static_cast<int>(slot->produceList.size());
    return count;
  }
  // A biscuit takes 2 daisies, so 20 become 18 and then 16. The sunflowers are for product 2.
  // Tests change the returned copy before they log in.
  Start Baker(int level = 8) const
  {
    return {.level = level, .items = {{daisy, 20}, {sunflower, 9}, {gems, 100}}, .things = {{bakery, place}}};
  }
  Player::Result Open()
  {
    // A tap opens the window only if no finished product waits. Otherwise it collects that product
    // and the window stays away.
    if (const auto result = game.Tap(bakery); !result) return result;
    const auto result = game.Sees("BuildingWorkmenPanel");
    game.Rest(1);
    return result;
  }
  Player::Result Begin(int product)
  {
    // The drag ends on slot 2 each time, even if several products are begun in a row. Success
    // means that the finger got there, not that a product was accepted, so check InSlots.
    return game.Drag({products + std::to_string(product), slots + "2"}, 0.1);
  }
  // Afterwards two products wait in the house.
  void BakeTwo()
  {
    // A failed ASSERT leaves only this helper. Callers wrap it in ASSERT_NO_FATAL_FAILURE to stop
    // as well.
    ASSERT_TRUE(Open());
    for (int i = 0; i < 2; i++) {
      ASSERT_TRUE(Begin(1));
      game.Rest(0.5);
    }
    KelEngine::UI::UIModule::Instance()->CloseWindow("BuildingWorkmenPanel");
    // 200 seconds are more than enough for both, though one begins after the other.
    game.Pass(200);
    game.Rest(2);
  }
};

TEST_F(WorkshopStory, BakesAndIsPaidInCookies)
{
  Start baker = Baker();
  // Product 2 needs sunflowers. Without them, dropping it must open the window that sells
  // materials.
  baker.items[sunflower] = 0;
  ASSERT_TRUE(game.LogIn("Robin", baker));
  ASSERT_TRUE(Open());
  EXPECT_TRUE(game.TakePicture("workshop-empty"));
  // The finger stays down from here until Lift, so the tip and the dragged product can be looked
  // at on the way.
  ASSERT_TRUE(game.Press(products + "2"));  // a tip shows what the product needs
  game.Rest(0.3);
  EXPECT_TRUE(game.TakePicture("workshop-tip"));
  ASSERT_TRUE(game.MoveTo(slots + "1"));
  EXPECT_TRUE(game.TakePicture("workshop-dragged"));
  game.Lift();
  ASSERT_TRUE(game.Sees("BuyMaterialPanel"));
  ASSERT_TRUE(game.Tap("UI Root/BuyMaterialPanel/Frame/Close"));
  game.Rest(0.5);
  ASSERT_TRUE(game.Sees("BuildingWorkmenPanel")) << "only one window closes";
  ASSERT_TRUE(Begin(1));
  game.Rest(0.2);
  EXPECT_TRUE(game.TakePicture("workshop-begun"));
  ASSERT_TRUE(Begin(1));
  game.Rest(2);
  EXPECT_TRUE(game.TakePicture("workshop-working"));
  // Two biscuits took 4 daisies: 20 - 4 = 16. The product that was not begun took nothing.
  EXPECT_EQ(Owned(daisy), 16);
  EXPECT_EQ(InSlots(), 2);

  // A minute finishes the first biscuit only, as the second had to wait for it.
  game.Pass(60);
  game.Rest(2);
  EXPECT_TRUE(game.TakePicture("workshop-done"));
  // Experience comes with collecting, so it is read before the tap.
  const int experience = UserDataManager::Instance()->UserExp();
  ASSERT_TRUE(game.Tap(bakery));
  game.Rest(0.4);
  EXPECT_TRUE(game.TakePicture("workshop-collected"));
  EXPECT_EQ(Owned(biscuit), 1);
  // The expected gain is read from the same config as in the game, so a change of the recipe
  // doesn't break the test.
  const auto* recipe = ConfigManager::Find(&Vd_building_produceConfig::produceId, biscuit);
  EXPECT_EQ(UserDataManager::Instance()->UserExp(), experience + recipe->exp);
  game.Rest(2);
}

// Also beside the roof, where the second bubble is: the row doesn't close up under the finger. One tap too
// many there does nothing.
TEST_F(WorkshopStory, GivesAProductForEachQuickTap)
{
  ASSERT_TRUE(game.LogIn("Robin", Baker()));
  for (const bool isBesideRoof : {false, true}) {
    ASSERT_NO_FATAL_FAILURE(BakeTwo());
    const Ref<Object> house = Target(bakery).object();
    // The point is found once and used for all taps of the round. So the later taps hit the same
    // place, even if the bubbles have changed by then.
    const auto spot = Finger::Find(isBesideRoof ? *house->Find("BubbleList/children_2") : *house);
    ASSERT_TRUE(spot.point) << spot.obstacle;
    const int before = Owned(biscuit);
    // Two products wait. Beside the roof a third tap follows, which must neither give anything nor
    // open the window.
    for (int i = 0; i < (isBesideRoof ? 3 : 2); i++) {
      // A tap lasts two frames here, one with the finger down and one with it lifted. No pause
      // lies between the taps, which makes them as quick as possible.
      Input::Put(1, *spot.point);
      Scene::Step();
      Input::Put(1, {});
      Scene::Step();
    }
    game.Rest(0.5);
    EXPECT_FALSE(house->Find("BubbleList/children_2")->activeSelf()) << "the next tap is for what is behind";
    game.Rest(0.5);
    EXPECT_EQ(Owned(biscuit), before + 2);
    EXPECT_TRUE(game.Misses("BuildingWorkmenPanel"));
  }
}

// Finishes a product for gems, buys a slot, and then leaves the town.
TEST_F(WorkshopStory, GoesOnWhileNobodyIsThere)
{
  ASSERT_TRUE(game.LogIn("Robin", Baker()));
  ASSERT_TRUE(Open());
  // The button of the closed slot 3 buys it for 6 gems, so 100 become 94.
  ASSERT_TRUE(game.Pay(slots + "3/SkipBtn"));
  game.Rest(0.5);
  EXPECT_EQ(Gems(), 100 - 6);
  EXPECT_EQ(Bakery()->slotQueue->unLockSlotNum(), 3);
  // Product 2 goes first and the two biscuits behind it. Only the biscuits take daisies: 20 - 4 =
  // 16. The fourth try below must leave that number as it is.
  for (const int product : {2, 1, 1}) {
    ASSERT_TRUE(Begin(product));
    game.Rest(0.5);
  }
  EXPECT_TRUE(game.TakePicture("workshop-full"));
  EXPECT_EQ(InSlots(), 3);
  ASSERT_TRUE(Begin(1));  // there is no free slot
  game.Rest(0.5);
  EXPECT_EQ(InSlots(), 3);
  EXPECT_EQ(Owned(daisy), 16);

  // This finishes product 2, the first in the row, for gems. The biscuits then move up.
  ASSERT_TRUE(game.Pay(slots + "1/SkipBtn"));
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("workshop-hurried"));
  EXPECT_LT(Gems(), 94);
  const int gemsLeft = Gems();
  // 70 seconds pass before leaving and 60 after the return, together enough for both biscuits.
  // Part of the work is thus done in each session.
  game.Pass(70);

  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Robin"));
  EXPECT_EQ(Gems(), gemsLeft);
  // Finished products must still be in their slots after the login.
  EXPECT_EQ(InSlots(), 3);
  game.Pass(60);
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("workshop-waiting"));
  // One tap takes one product, so three taps empty the slots. Two of them are biscuits.
  for (int i = 0; i < 3; i++) {
    ASSERT_TRUE(game.Tap(bakery));
    game.Rest(1.5);
  }
  EXPECT_EQ(InSlots(), 0);
  EXPECT_EQ(Owned(biscuit), 2);
}

// Moves the workshop while it works, even before the server has answered.
TEST_F(WorkshopStory, GoesOnWhileItIsMoved)
{
  const Grid aside(69, 65);
  ASSERT_TRUE(game.LogIn("Robin", Baker()));
  ASSERT_TRUE(Open());
  // The answer comes after 3 seconds, so the drag to the new place begins while the product is
  // still unconfirmed.
  server.Delay(3);
  ASSERT_TRUE(Begin(1));
  KelEngine::UI::UIModule::Instance()->CloseAllWindows(false);
  ASSERT_TRUE(game.Drag({bakery, aside}, 0.7));
  game.Rest(10);
  server.Behave();
  // The house is found by its kind, because its old place no longer leads to it.
  const auto building = BuildingProxy::Instance()->GetBuildingByBuildingDefId(bakery);
  ASSERT_FALSE(building->startGrid == place);
  game.Pass(60);
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("workshop-moved"));
  ASSERT_TRUE(game.Tap(bakery));
  game.Rest(2);
  EXPECT_EQ(Owned(biscuit), 1);
}

// If the barn is full, products wait over the roof, and the game tells why.
TEST_F(WorkshopStory, KeepsWhatTheBarnCantTake)
{
  Start start = Baker();
  // So many biscuits leave no room in the barn. The tap must change nothing: 2000 are owned, and
  // the new one stays in its slot.
  start.items[biscuit] = 2000;
  ASSERT_TRUE(game.LogIn("Robin", start));
  ASSERT_TRUE(Open());
  ASSERT_TRUE(Begin(1));
  game.Pass(61);
  ASSERT_TRUE(game.Tap(bakery));
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("workshop-no-room"));
  EXPECT_EQ(Owned(biscuit), 2000);
  EXPECT_EQ(InSlots(), 1);
  game.Rest(4);
}

// Only a tap may ask whether the barn is full.
TEST_F(WorkshopStory, TellsOnlyAfterATapThatTheBarnIsFull)
{
  const auto barn = [] { return DepotProxy::Instance()->GetDepotByDepotType(DepotInfo::DEPOT); };
  // The limit and the contents of the barn can be read only after a login, so May logs in first
  // with the same goods.
  ASSERT_TRUE(game.LogIn("May", Baker()));
  Start start = Baker();
  // This leaves room for one item. With a limit of 100 and 29 items, Robin would get 70 biscuits
  // and have 99 items.
  start.items[biscuit] = barn()->depotConfig->itemLimit - barn()->itemsAmount() - 1;
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Robin", start));
  ASSERT_NO_FATAL_FAILURE(BakeTwo());
  // The first biscuit fills the barn. The second one still waits, but no tip may appear before the
  // player taps again.
  ASSERT_TRUE(game.Tap(bakery));
  game.Rest(0.5);
  EXPECT_EQ(InSlots(), 1);
  EXPECT_TRUE(Scene::FindComponents<StorageFullTip>().empty());
  ASSERT_TRUE(game.Tap(bakery));
  EXPECT_EQ(Scene::FindComponents<StorageFullTip>().size(), 1u);
  game.Rest(4);
}

// Each kind of workshop must show that it works, and stop afterwards.
TEST_F(WorkshopStory, SeesThemAllAtWork)
{
  const std::vector<int> all{25010001, 25020001, 25030001, 25040001, 25060001, 25070001, 25090001, 27050001};
  Start start{.level = 20, .rows = "block\t13\nblock\t14\nblock\t15\nblock\t16\nblock\t17\nblock\t18\n"};
  for (const int item : {tulip, daisy, sunflower, 40010004, 40010005, 40020001, wood, nails, 41020004,
                         41020005, 42020002, 42090001})
    start.items[item] = 5;
  // They stand in two rows of four, 4 cells apart: the first at (61, 52), the fourth at (73, 52),
  // the fifth at (61, 46).
  for (int i = 0; i < 8; i++) start.things.push_back({all[i], Grid(61 + i % 4 * 4, i < 4 ? 52 : 46)});
  ASSERT_TRUE(game.LogIn("Robin", start));
  // The text "not there" stands for a workshop that is missing on the map or has no controller.
  // The check for "working" then fails with a readable reason.
  const auto playing = [](int workshop) {
    const auto thing =
        MapCtrller::I->GetThingOnMap([&](const ThingOnMap& other) { return other.DefID == workshop; });
    const auto controller =
        thing ? thing->Trans->Get<BuildingWorkmenCtrller>() : Ref<BuildingWorkmenCtrller>();
    return controller ? SkeletonAnimationWrap::currentAnimatioName(controller->SelfAnimator) : "not there";
  };
  for (const int workshop : all) {
    const auto building = BuildingProxy::Instance()->GetBuildingByBuildingDefId(workshop);
    ASSERT_TRUE(building) << workshop;
    // The messages take the place of taps. OpenPanel must come first, because AddProduceToSlot
    // names only the product, and it goes to the workshop whose window is open.
    Messenger::Broadcast(BuildingWorkmenEvent::OpenPanel, {building});
    const auto info = BuildingWorkmenProxy::Instance()->GetBuildingWorkmenInfo(building->ground->gridId);
    Messenger::Broadcast(BuildingWorkmenEvent::AddProduceToSlot, {info->produces[0]});
    game.Rest(0.5);
  }
  game.Rest(3);
  KelEngine::UI::UIModule::Instance()->CloseAllWindows(false);
  Focus::I->SetPosition(Vec3(Grid(68, 51).Position()));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("workshops-at-work"));
  for (const int workshop : all) EXPECT_EQ(playing(workshop), "working") << workshop;
  // Four hours are longer than the first product of any of them takes.
  game.Pass(4 * 3600);
  game.Rest(2);
  EXPECT_TRUE(game.TakePicture("workshops-at-rest"));
  for (const int workshop : all) EXPECT_NE(playing(workshop), "working") << workshop;
}

// The sparks of the glass house must fly low each time, not only while their layout is still being loaded.
TEST_F(WorkshopStory, SeesLowSparksEachTime)
{
  constexpr int glassHouse = 27050001;
  ASSERT_TRUE(game.LogIn(
      "Robin", {.level = 20, .items = {{40020001, 9}, {42090001, 9}}, .things = {{glassHouse, place}}}));
  const auto building = BuildingProxy::Instance()->GetBuildingByBuildingDefId(glassHouse);
  // In the second round the layout of the sparks has been loaded before, so it takes the other
  // path.
  for (int i = 0; i < 2; i++) {
    Messenger::Broadcast(BuildingWorkmenEvent::OpenPanel, {building});
    const auto info = BuildingWorkmenProxy::Instance()->GetBuildingWorkmenInfo(building->ground->gridId);
    Messenger::Broadcast(BuildingWorkmenEvent::AddProduceToSlot, {info->produces[0]});
    game.Rest(2);
    const auto sparks =
        EFX::Instance()->Find([](const EFXData& data) { return data.FXtype == FX::FX_shoushijihuohuaA01; });
    // Exactly one effect also shows that the sparks of the first round are gone.
    ASSERT_EQ(sparks.size(), 1) << i;
    ASSERT_TRUE(sparks[0]->fx);
    EXPECT_EQ(sparks[0]->fx->Find("lizi01")->Get<Particles>()->startSpeed, 1) << i;
    // The product must be finished before the next round, or the old sparks would still fly.
    game.Pass(4 * 3600);
    game.Rest(2);
  }
}

// Missing materials can be bought for gems. Then the product begins.
TEST_F(WorkshopStory, BuysWhatIsMissing)
{
  Start start = Baker();
  // One daisy is half of what a biscuit takes. One more has to be bought, and the last own one is
  // used too, which brings the question at the end.
  start.items[daisy] = 1;
  ASSERT_TRUE(game.LogIn("Robin", start));
  ASSERT_TRUE(Open());
  ASSERT_TRUE(Begin(1));
  ASSERT_TRUE(game.Sees("BuyMaterialPanel"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("workshop-missing"));
  ASSERT_TRUE(game.Pay("UI Root/BuyMaterialPanel/Frame/Buy"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("workshop-last"));
  ASSERT_TRUE(game.Tap("UI Root/ConsumeMaterialPanel/Frame/Yes")) << "the last daisy goes too";
  game.Rest(1);
  EXPECT_EQ(InSlots(), 1);
}

// The question about the last daisy would be of no use then.
TEST_F(WorkshopStory, OpensTheStoreWhenGemsAreMissing)
{
  Start start = Baker();
  start.items[daisy] = 1;
  // The lack of gems must be noticed first: the message comes straight after Buy, with no question
  // about the daisy between.
  start.items[gems] = 0;
  ASSERT_TRUE(game.LogIn("Robin", start));
  ASSERT_TRUE(Open());
  ASSERT_TRUE(Begin(1));
  ASSERT_TRUE(game.Tap("UI Root/BuyMaterialPanel/Frame/Buy"));
  ASSERT_TRUE(game.Answer("Not enough gems."));
  EXPECT_TRUE(game.Sees("RechargePanel"));
}

// Even if requests and answers fail, nothing is paid twice or lost.
TEST_F(WorkshopStory, BearsABadConnection)
{
  ASSERT_TRUE(game.LogIn("Robin", Baker()));
  ASSERT_TRUE(Open());
  server.Delay(3);
  ASSERT_TRUE(Begin(1));
  // Half a second is less than the delay, so the product must stand in its slot before the server
  // has answered.
  game.Rest(0.5);
  EXPECT_EQ(InSlots(), 1);
  EXPECT_TRUE(game.TakePicture("workshop-late"));
  // The second product begins while the first is still unanswered. Both must be there when the
  // late answers have come.
  ASSERT_TRUE(Begin(2));
  game.Rest(8);
  server.Behave();
  EXPECT_EQ(InSlots(), 2);
  // Calls now arrive twice, so finishing the biscuit is asked for twice.
  server.Double();
  ASSERT_TRUE(game.Pay(slots + "1/SkipBtn"));
  game.Rest(2);
  server.Behave();
  // The first request to collect is lost. In 12 seconds the game has to try again, and still give
  // one biscuit only. Product 2 stays in its slot.
  server.Lose({.call = "building.acceptProduce", .times = 1});
  ASSERT_TRUE(game.Tap(bakery));
  game.Rest(12);
  EXPECT_EQ(Owned(biscuit), 1);
  EXPECT_EQ(InSlots(), 1);
}

// A visit to another town, and a clock that is set back, must not change the result.
TEST_F(WorkshopStory, GoesOnWhileThePlayerIsAway)
{
  constexpr int neighbour = 1001;
  ASSERT_TRUE(game.LogIn("Robin", Baker()));
  ASSERT_TRUE(Open());
  server.Delay(3);
  ASSERT_TRUE(Begin(1));
  // The visit begins before the answer about the biscuit is there, so it arrives while another
  // town is shown.
  DataManager::Instance()->EnterVisit(neighbour, 0);
  ASSERT_TRUE(game.Until([] { return DataManager::Instance()->Mode() == GameMode::Other; }));
  server.Behave();
  game.Rest(5);
  DataManager::Instance()->ExitVisit();
  ASSERT_TRUE(game.Until([] { return DataManager::Instance()->Available(); }));
  game.Rest(3);
  EXPECT_EQ(InSlots(), 1);
  // One biscuit was paid for, and only once: 20 - 2 = 18.
  EXPECT_EQ(Owned(daisy), 18);
  // The clock goes back by 30 seconds, so the biscuit needs longer by that clock. The 100 seconds
  // below make up for it and leave 70 for the baking.
  game.Pass(-30);
  game.Rest(2);
  ASSERT_TRUE(Open());
  game.Pass(100);
  game.Rest(1);
  ASSERT_TRUE(game.Tap(bakery));
  game.Rest(2);
  EXPECT_EQ(Owned(biscuit), 1);
}

// Products that the server refuses aren't made and cost nothing.
TEST_F(WorkshopStory, GivesBackWhatIsRefused)
{
  ASSERT_TRUE(game.LogIn("Robin", Baker()));
  ASSERT_TRUE(Open());
  // Only the first request is refused. Products show in their slot before the answer, so this one
  // has to be taken out again and its 2 daisies given back.
  server.Refuse(20001, {.call = "building.produce", .times = 1});
  ASSERT_TRUE(Begin(1));
  game.Rest(2);
  EXPECT_EQ(InSlots(), 0);
  EXPECT_EQ(Owned(daisy), 20);
}

}  // namespace
