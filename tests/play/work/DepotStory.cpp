// Barn and cellar: their content, their limits, and how they are enlarged.

#include <gtest/gtest.h>

#include <algorithm>

#include "building/SpeedUpUI.h"
#include "building/StorageFullTip.h"
#include "items/goods/DepotProxy.h"
#include "items/town/BuildingUpgradeInfoProxy.h"
#include "platform/scene/Scene.h"
#include "session/DataManager.h"
#include "tests/play/game/Play.h"
#include "tests/play/game/Shelves.h"
#include "tests/server/Caller.h"
#include "ui/parts/CustomButton.h"
#include "ui/tips/ItemInfoTipUI.h"

namespace {

using namespace Ids;
const std::string storage = "UI Root/StoragePanel/Frame/", larger = "UI Root/StorageUpgradePanel/Frame/";

// Robin's own barn and cellar, as the client knows them. Both helpers need a running game, so they
// are called after the login.
class DepotStory : public Play {
 protected:
  // The limit comes from the configuration that the depot has now, so it changes when the depot is
  // enlarged. Tests compare it with an earlier value and needn't know the sizes.
  static int Room(int type)
  {
    return DepotProxy::Instance()->GetDepotByDepotType(type)->depotConfig->itemLimit;
  }
  // Tries to harvest one bed and doesn't check whether it worked. A failed ASSERT leaves only this
  // function, so callers wrap it in ASSERT_NO_FATAL_FAILURE to stop as well.
  void CutFlowers()
  {
    const Grid bed(48, 54);
    // The bed begins at 48, 54. One cell further, at 49, 55, the tap lands inside it and not on
    // its corner.
    ASSERT_TRUE(game.Tap(bed + Grid(1, 1)));
    ASSERT_TRUE(game.Sees("PlantUI"));
    game.Rest(1);
    ASSERT_TRUE(game.Swipe({"UI Root/PlantUI/Scissors/Scissor", bed + Grid(1, 1)}));
    game.Rest(0.5);
  }
};

TEST_F(DepotStory, EnlargesTheBarn)
{
  // The wood is enough but there are no nails, so something has to be bought, and 200 gems pay for
  // that and for the shorter wait later.
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12, .items = {{wood, 3}, {nails, 0}, {gems, 200}}}));
  game.Rest(3);
  const int room = Room(DepotInfo::DEPOT);
  ASSERT_TRUE(game.Tap(barn));
  ASSERT_TRUE(game.Sees("StoragePanel"));
  ASSERT_TRUE(game.Tap(storage + "Upgrade"));
  ASSERT_TRUE(game.Sees("StorageUpgradePanel"));
  EXPECT_EQ(game.AskWhy(larger + "Upgrade"), "Something is still missing.");
  EXPECT_TRUE(game.TakePicture("depot-missing"));
  // Buys the missing materials.
  const int before = Gems();
  for (const auto& button : Scene::Find(larger + "Items")->GetInChildren<CustomButton>(false)) {
    // Materials that the player has in full show no button, so only the missing ones are paid for.
    if (button->object()->activeInScene()) {
      ASSERT_TRUE(game.Pay(button));
    }
  }
  game.Rest(1);
  // Only the direction is checked, here and below, so prices can change without breaking the test.
  EXPECT_LT(Gems(), before);
  EXPECT_TRUE(game.TakePicture("depot-larger"));
  ASSERT_TRUE(game.Tap(larger + "Upgrade"));
  EXPECT_TRUE(game.Misses("StoragePanel"));
  game.Rest(1);
  // The new room is there at once. What still runs is the wait until the barn can grow again,
  // which the next part looks at.
  EXPECT_GT(Room(DepotInfo::DEPOT), room);
  EXPECT_EQ(Owned(wood), 0);

  // Meanwhile the player can look inside, and end the wait for gems.
  ASSERT_TRUE(game.Tap(largerBarn));
  ASSERT_TRUE(game.Sees("StoragePanel"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("depot-being-enlarged"));
  // Only the beginning is compared, because the remaining time after it changes while the test
  // runs.
  EXPECT_TRUE(game.Read(storage + "Growing").starts_with("Can grow again in "));
  ASSERT_TRUE(game.Tap(storage + "Upgrade"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("depot-larger-while-growing"));
  EXPECT_EQ(game.AskWhy(larger + "Upgrade"), "It is growing already.");
  EXPECT_TRUE(game.Read(larger + "Level").starts_with("Can grow again in "));
  ASSERT_TRUE(game.Tap(larger + "Close"));
  // Read anew, since the materials have already cost gems and would hide whether the hurry costs
  // any.
  const int gemsBefore = Gems();
  ASSERT_TRUE(game.Tap(storage + "Hurry"));
  game.Rest(2);
  EXPECT_LT(Gems(), gemsBefore);
  EXPECT_EQ(DepotProxy::Instance()->GetDepotByDepotType(DepotInfo::DEPOT)->upgradeInfo()->leftTime, 0);
  EXPECT_FALSE(Scene::Find(storage + "Growing")->activeSelf());
  EXPECT_TRUE(game.TakePicture("depot-enlarged"));
}

// On a visit, the windows show what the player has, and not what lies in the other town.
TEST_F(DepotStory, EnlargesTheCellarOnAVisit)
{
  // Ben owns plenty of wood and nails. If a window counted his stock by mistake, nothing would be
  // missing and the check for a missing material would fail.
  Caller ben(server, "Ben", {.level = 12, .items = {{tulip, 30}, {wood, 50}, {nails, 50}}});
  ben.Do("Transaction.upperColumn", {static_cast<int>(server.time()), 1, tulip, 2, 8});
  ASSERT_TRUE(game.LogIn(
      "Robin", {.level = 12, .items = {{tulip, 80}, {wood, 3}, {nails, 1}, {gems, 50}, {coins, 1000}}}));
  TradingSystemShopInfoHelper::Instance()->AutoOpenShop = true;  // as a tap in the list of shops does
  DataManager::Instance()->EnterVisit(ben.userId, 3);
  ASSERT_TRUE(game.Sees("TradingSystemUI"));
  // The window can be there before its shelves are filled, so the test waits for the place it
  // wants to tap.
  ASSERT_TRUE(game.Until([] { return Shelves::Place(1).object() != nullptr; }));
  game.Rest(1);
  ASSERT_TRUE(game.Tap(Shelves::Place(1)));
  // Robin's cellar is full, so the tap on Ben's flowers brings up a tip instead of a purchase. The
  // number of tips is asserted before the first one is used.
  const auto tips = Scene::FindComponents<StorageFullTip>();
  ASSERT_EQ(tips.size(), 1u);
  ASSERT_TRUE(game.Tap(tips[0]->m_BtnGo));
  ASSERT_TRUE(game.Tap(storage + "Upgrade"));
  ASSERT_TRUE(game.Sees("StorageUpgradePanel"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("depot-larger-on-a-visit"));
  EXPECT_EQ(game.AskWhy(larger + "Upgrade"), "Something is still missing.");
  for (const auto& button : Scene::Find(larger + "Items")->GetInChildren<CustomButton>(false)) {
    if (button->object()->activeInScene()) {
      ASSERT_TRUE(game.Pay(button));
    }
  }
  // Robin had one nail, and just the missing one was bought. The enlargement then uses up both.
  EXPECT_EQ(Owned(nails), 2);
  const int room = Room(DepotInfo::FLOWER_DEPOT);
  ASSERT_TRUE(game.Tap(larger + "Upgrade"));
  ASSERT_TRUE(game.Misses("StorageUpgradePanel"));
  EXPECT_GT(Room(DepotInfo::FLOWER_DEPOT), room);
  EXPECT_EQ(Owned(nails), 0);
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("depot-grows-on-a-visit"));
  // Robin's 80 tulips are part of the 86. Ben has only 30, so his cellar couldn't give this text.
  EXPECT_EQ(game.Read(storage + "Amount/Text"), "86/90");
  ASSERT_TRUE(game.Pay(storage + "Hurry"));
  game.Rest(1);
  EXPECT_EQ(DepotProxy::Instance()->GetDepotByDepotType(DepotInfo::FLOWER_DEPOT)->upgradeInfo()->leftTime, 0);
  ASSERT_TRUE(game.Tap(storage + "Close"));
  DataManager::Instance()->ExitVisit();
  // Returning takes a while, and the room is compared again only in Robin's own town, to show that
  // the enlargement has outlasted the visit.
  ASSERT_TRUE(game.Until([] { return DataManager::Instance()->Mode() == GameMode::Self; }));
  game.Rest(2);
  EXPECT_GT(Room(DepotInfo::FLOWER_DEPOT), room);
}

// The larger barn needs a higher level, so the player couldn't open it. Until then nothing is sold for it.
TEST_F(DepotStory, EnlargesNothingBeforeItsLevel)
{
  // Robin could pay with 100 gems, so only the level can be the reason why nothing is sold.
  ASSERT_TRUE(game.LogIn("Robin", {.level = 3, .items = {{wood, 0}, {nails, 0}, {gems, 100}}}));
  ASSERT_TRUE(game.Tap(barn));
  ASSERT_TRUE(game.Tap(storage + "Upgrade"));
  ASSERT_TRUE(game.Sees("StorageUpgradePanel"));
  EXPECT_EQ(game.AskWhy(larger + "Upgrade"), "Opens at level 4");
  const auto buttons = Scene::Find(larger + "Items")->GetInChildren<CustomButton>(false);
  // The buttons are still shown although they are locked, so that a tap can give the reason. An
  // empty list would also make the use of the first one invalid.
  ASSERT_FALSE(buttons.empty());
  EXPECT_TRUE(game.TakePicture("depot-locked"));
  EXPECT_EQ(game.AskWhy(buttons[0]), "Opens at level 4");
  EXPECT_EQ(Gems(), 100);
  ASSERT_TRUE(game.Tap(Ref<Object>(Scene::Find(larger + "Items")->children()[1])));
  // Several tips can be in the scene at the same time. Only one that is switched on counts, and it
  // has to end with the place where the material comes from.
  EXPECT_TRUE(std::ranges::any_of(Scene::FindComponents<ItemInfoTipUI>(), [](const auto& tip) {
    return tip->isOn() && tip->Description->text().ends_with("Old mine wakes up at level 4");
  }));
  EXPECT_TRUE(game.TakePicture("depot-where-from"));
}

// An enlarged barn has its new room at once. The next size needs level 7, so until then waiting costs
// nothing, and nothing is sold to shorten it.
TEST_F(DepotStory, SellsNoUselessWait)
{
  // Three wood and two nails are exactly what the first enlargement takes, so nothing has to be
  // bought on the way.
  ASSERT_TRUE(game.LogIn("Robin", {.level = 6, .items = {{wood, 3}, {nails, 2}, {gems, 100}}}));
  ASSERT_TRUE(game.Tap(barn));
  ASSERT_TRUE(game.Tap(storage + "Upgrade"));
  ASSERT_TRUE(game.Tap(larger + "Upgrade"));
  ASSERT_TRUE(game.Misses("StoragePanel"));
  ASSERT_TRUE(game.Tap(largerBarn));
  ASSERT_TRUE(game.Sees("StoragePanel"));
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("depot-useless-wait"));
  // Looks at every countdown in the scene, because the button in the window isn't the only place
  // that could sell a shorter wait.
  const auto isSold = [] {
    return std::ranges::any_of(Scene::FindComponents<SpeedUpUI>(),
                               [](const auto& countdown) { return countdown->m_BtnSpeedUp->bActive(); });
  };
  EXPECT_FALSE(isSold());
  EXPECT_FALSE(Scene::Find(storage + "Hurry")->activeInScene());
  EXPECT_FALSE(Scene::Find(storage + "Growing")->activeInScene());
  ASSERT_TRUE(game.Tap(storage + "Upgrade"));
  EXPECT_EQ(game.AskWhy(larger + "Upgrade"), "Opens at level 7");
}

// Ripe flowers stay on their beds, and a button leads to the cellar. There another one leads to a place where
// flowers are sold.
TEST_F(DepotStory, SaysWhenTheCellarIsFull)
{
  // These tulips leave no room in the cellar of a new player, so the harvest has to be turned
  // down.
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4, .items = {{tulip, 65}}}));
  game.Rest(2);
  const int owned = Owned(tulip);
  ASSERT_NO_FATAL_FAILURE(CutFlowers());
  EXPECT_TRUE(game.TakePicture("depot-full"));
  // The number is compared with the one before the cut, which shows that not even a part of the
  // harvest was booked.
  EXPECT_EQ(Owned(tulip), owned);
  game.Rest(4);  // for slow readers
  const auto tips = Scene::FindComponents<StorageFullTip>();
  ASSERT_EQ(tips.size(), 1u);
  ASSERT_TRUE(game.Tap(tips[0]->m_BtnGo));
  ASSERT_TRUE(game.Sees("StoragePanel"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("depot-flowers"));
  ASSERT_TRUE(game.Tap(storage + "Sell"));
  EXPECT_TRUE(game.Sees("FlowerStandSellUI"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("depot-sells"));
}

// There is no larger cellar, so the player isn't told to make more room.
TEST_F(DepotStory, SaysWhenTheLargestCellarIsFull)
{
  // The town is created on the server first, because the cellar has to be enlarged before the game
  // loads it. The login then has no start state and takes over what is there.
  server.Begin("Robin", {.level = 20, .items = {{tulip, 425}}});
  Caller::EnlargeCellar(server, "Robin");
  ASSERT_TRUE(game.LogIn("Robin"));
  game.Rest(2);
  ASSERT_NO_FATAL_FAILURE(CutFlowers());
  EXPECT_TRUE(game.TakePicture("depot-largest-full"));
  const auto tips = Scene::FindComponents<StorageFullTip>();
  ASSERT_EQ(tips.size(), 1u);
  // The tip must name the two remedies that still exist, using and selling, and not mention an
  // enlargement.
  EXPECT_EQ(tips[0]->m_LBText->text(), "There's no room left. Use or sell something.");
}

}  // namespace
