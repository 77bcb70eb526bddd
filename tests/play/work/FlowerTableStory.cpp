// Making bouquets.

#include <gtest/gtest.h>

#include <algorithm>

#include "gallery/Finger.h"
#include "items/town/UserDataManager.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Ui.h"
#include "production/bouquets/FlowerMakeTablePanel.h"
#include "production/making/BuildingWorkmenInfo.h"
#include "production/making/BuildingWorkmenProxy.h"
#include "production/making/ProductItemDataWrap.h"
#include "tests/play/game/Play.h"
#include "tests/play/game/Sight.h"

namespace {

using namespace Ids;
// Both are item ids: Owned takes posy to count the bouquets collected, and the search for a
// picture takes sunnyBunch.
constexpr int posy = 43010001, sunnyBunch = 43010002;
const std::string panel = "UI Root/FlowerMakeTablePanel/Bottom/", bind = panel + "CenterAnchor/BtnMake",
                  slots = panel + "RightAnchor/SlotList/children_";

class FlowerTableStory : public Play {
 protected:
  // Adds up the produce of every slot of the table at "50x58". A finished bouquet counts until it
  // is collected, so two finished ones and one collecting tap leave 1.
  static int InSlots()
  {
    int count = 0;
    for (const SlotPtr& slot :
         BuildingWorkmenProxy::Instance()->GetBuildingWorkmenInfo("50x58")->slotQueue->slots)
      count += static_cast<int>(slot->produceList.size());
    return count;
  }
  // Returns the first failure, so callers can assert on it. The second of rest comes after the
  // look for the panel and gives it time to settle before the next tap.
  Player::Result Open()
  {
    if (const auto result = game.Tap(bouquetTable); !result) return result;
    const auto result = game.Sees("FlowerMakeTablePanel");
    game.Rest(1);
    return result;
  }
  // The expected counts below come from this stock. A posy costs 4 tulips (20 to 16), and a sunny
  // bunch costs 2 sunflowers and 3 daisies.
  const Start florist{.level = 5, .items = {{tulip, 20}, {daisy, 6}, {sunflower, 4}, {gems, 100}}};
};

TEST_F(FlowerTableStory, BindsWhatIsChosen)
{
  ASSERT_TRUE(game.LogIn("Robin", florist));
  ASSERT_TRUE(Open());
  // Finds the cell by the picture of its item, so the test doesn't depend on the order of the
  // list. The tap then goes to the parent of the picture.
  const Ref<Object> picture = Sight::Picture(panel + "LeftAnchor/ProductList", sunnyBunch);
  ASSERT_TRUE(picture);
  ASSERT_TRUE(game.Tap(picture->parent()));
  ASSERT_TRUE(game.Tap(bind));
  game.Rest(1);
  // Sunflowers fall from 4 to 2 and daisies from 6 to 3. Without a choice the button makes a posy,
  // which takes tulips instead.
  EXPECT_EQ(Owned(sunflower), 2);
  EXPECT_EQ(Owned(daisy), 3);
}

// A cell that has left the view is used again for another bouquet.
TEST_F(FlowerTableStory, MarksOnlyTheChosenBouquet)
{
  ASSERT_TRUE(game.LogIn("Robin", florist));
  // This is a reference to the table's own list, so the copies must be added before the panel
  // opens. Each copy is an object of its own, which lets the search below tell it from the first
  // bouquet by its pointer.
  auto& bouquets = BuildingWorkmenProxy::Instance()->GetBuildingWorkmenInfo("50x58")->produces;
  while (bouquets.size() < 20) bouquets.push_back(std::make_shared<BuildingProduce>(*bouquets[0]));
  ASSERT_TRUE(Open());
  // Returns the places of all marked cells, each followed by a space. Two marks would give
  // something like "0 7 ", and none gives an empty string.
  const auto markedAfterScrollingTo = [&](int number) {
    Scene::FindComponents<FlowerMakeTablePanel>().at(0)->ProductList->JumpToData(bouquets.at(number));
    game.Rest(0.5);
    std::string marked;
    for (const auto& cell : Scene::FindComponents<ProductItemDataWrap>()) {
      const auto place = std::ranges::find(bouquets, cell->mProduce()) - bouquets.begin();
      if (cell->select->activeInScene()) marked += std::to_string(place) + " ";
    }
    return marked;
  };
  EXPECT_EQ(markedAfterScrollingTo(0), "0 ");
  // The chosen bouquet is out of view now, so a mark here would be left over on a cell that was
  // used again.
  EXPECT_EQ(markedAfterScrollingTo(19), "");
  EXPECT_EQ(markedAfterScrollingTo(0), "0 ");
}

TEST_F(FlowerTableStory, BindsAndCollects)
{
  ASSERT_TRUE(game.LogIn("Robin", florist));
  ASSERT_TRUE(Open());
  EXPECT_TRUE(game.TakePicture("flower table"));
  ASSERT_TRUE(game.Tap(bind));
  game.Rest(0.4);
  EXPECT_TRUE(game.TakePicture("flower table begun"));
  game.Rest(2);
  EXPECT_EQ(Owned(tulip), 16);
  EXPECT_EQ(InSlots(), 1);
  EXPECT_TRUE(game.TakePicture("flower table working"));
  game.Pass(91);
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("flower table done"));
  // Read before the tap, because collecting adds 4.
  const int experience = UserDataManager::Instance()->UserExp();
  // The tap that opens the panel in Open() collects here, as a bouquet is done.
  ASSERT_TRUE(game.Tap(bouquetTable));
  EXPECT_EQ(Owned(posy), 1);
  EXPECT_EQ(UserDataManager::Instance()->UserExp(), experience + 4);
  game.Rest(2);
}

// A double tap on the button lands beside the window with the missing flowers, and must close nothing. A
// later tap there closes only this window.
TEST_F(FlowerTableStory, StaysOpenBehindTheMissingFlowers)
{
  // A point instead of a path: Finger::Tap hits whatever lies there, so the second tap can land on
  // what the first one opened.
  const Vec2 button(1140, 239);
  // Three tulips are one too few for a posy.
  ASSERT_TRUE(game.LogIn("Robin", {.level = 5, .items = {{tulip, 3}, {gems, 100}}}));
  ASSERT_TRUE(Open());
  for (int i = 0; i < 2; i++) {
    Finger::Tap(Ui::FromReference(button));
    game.Rest(0.2);
  }
  game.Rest(1);
  EXPECT_TRUE(game.Sees("BuyMaterialPanel"));
  ASSERT_TRUE(game.Tap(button));
  game.Rest(1);
  EXPECT_TRUE(game.Misses("BuyMaterialPanel"));
  EXPECT_TRUE(game.Sees("FlowerMakeTablePanel"));
}

// Even if answers are late or lost, each bouquet must cost its flowers once and come once.
TEST_F(FlowerTableStory, BearsLateLostAndDoubledAnswers)
{
  ASSERT_TRUE(game.LogIn("Robin", florist));
  ASSERT_TRUE(Open());
  server.Lose({.call = "flower.make", .times = 1});
  server.Delay(4);
  for (int i = 0; i < 3; i++) {  // one more than there are slots
    // The result isn't asserted, since the third tap has to fail.
    game.Tap(bind);
    game.Rest(0.3);
  }
  EXPECT_EQ(game.AskWhy(bind), "Every place is taken.");
  game.TakePicture("flower table full");
  EXPECT_EQ(InSlots(), 2);
  // Two bouquets at 4 tulips each: 20 - 8 = 12. The lost answer and the refused third tap change
  // nothing.
  EXPECT_EQ(Owned(tulip), 12);
  game.Rest(30);
  server.Behave();
  server.Double();
  ASSERT_TRUE(game.Pay(slots + "1/SkipBtn"));
  ASSERT_TRUE(game.Pay(slots + "3/SkipBtn"));
  game.Rest(1);
  // The two skips cost 1 and 6 gems, and a doubled answer must not charge either again.
  EXPECT_EQ(Gems(), 100 - 1 - 6);
  ASSERT_TRUE(game.Tap(bouquetTable));
  game.Rest(2);
  // One tap collects one bouquet, and the other stays in its slot.
  EXPECT_EQ(Owned(posy), 1);
  EXPECT_EQ(InSlots(), 1);
  server.Behave();
  const int before = Owned(tulip);
  ASSERT_TRUE(Open());
  server.Refuse(20001, {.call = "flower.make", .times = 1});
  ASSERT_TRUE(game.Tap(bind));
  game.Rest(2);
  EXPECT_EQ(Owned(tulip), before) << "the player has the flowers again";
}

}  // namespace
