// The daily round: sowing, waiting, cutting.

#include <gtest/gtest.h>

#include "engine/UIModule.h"
#include "farm/FlowerCtrller.h"
#include "farm/LandCtrller.h"
#include "items/ItemProxy.h"
#include "items/UserDataManager.h"
#include "tests/TestFolder.h"
#include "tests/play/Game.h"

namespace {

constexpr int tulip = 40010001, daisy = 40010002;
const std::string seeds = "UI Root/PlantUI/Menu/Frame/List/", scissors = "UI Root/PlantUI/Scissors/Scissor";
// The beds of every new town, in the order of one swipe. The first row has ripe tulips.
const std::vector<Grid> beds = {{48, 54}, {50, 54}, {52, 54}, {52, 56}, {50, 56}, {48, 56}};

// Beds lie two cells apart and are named by their lowest cell, so one more each way is the middle:
// {48, 54} gives {49, 55}.
Target Middle(const Grid& bed)
{
  return bed + Grid(1, 1);
}

class GrowingStory : public testing::Test {
 protected:
  static int Owned(int item) { return ItemProxy::Instance()->GetItemCount(item); }
  static size_t Growing() { return PlantProxy::Instance()->All().size(); }
  // The way starts on the tool and then visits the beds as listed: along row 54, and back along
  // row 56. Neighbours follow one another, so the finger doesn't cross a bed out of turn.
  static std::vector<Target> Over(const std::string& tool)
  {
    std::vector<Target> way{tool};
    for (const Grid& bed : beds) way.push_back(Middle(bed));
    return way;
  }
  // A bed with something growing is tapped on its crop, an empty one on its land. Both ways lead
  // to the same PlantUI, whose tools then depend on the bed.
  Player::Result Open(const Grid& bed)
  {
    const Ref<FlowerCtrller> crop = FlowerCtrller::At(bed);
    const Ref<LandCtrller> land = LandCtrller::At(bed);
    const auto result = crop ? game.Tap(crop) : game.Tap(land);
    return result ? game.Sees("PlantUI") : result;
  }
  Player::Result Cut()
  {
    if (const auto result = Open(beds[0]); !result) return result;
    game.Rest(1);
    return game.Swipe(Over(scissors));
  }
  Player::Result Sow(int place)
  {
    if (const auto result = Open(beds[0]); !result) return result;
    game.Rest(1);
    return game.Swipe(Over(seeds + "Seed" + std::to_string(place)));
  }

  // The order matters: members are destroyed from the last to the first, so the game ends while
  // its server still runs, and the server before its folder goes.
  const TestFolder folder;
  Server server{folder / "towns"};
  Game game{server, folder / "june"};
};

// The tulips are counted through the whole round: 8 at first, 17 after three ripe beds give three
// each, 11 after six are sown, and 29 after six beds give three each.
TEST_F(GrowingStory, CutsAndSowsTheWholeFieldInOneSwipeEach)
{
  ASSERT_TRUE(game.LogIn("June", {.items = {{tulip, 8}}}));
  const int experience = UserDataManager::Instance()->UserExp();
  ASSERT_TRUE(Open(beds[0]));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("scissors"));
  ASSERT_TRUE(game.Swipe(Over(scissors)));
  EXPECT_EQ(Growing(), 0u);
  EXPECT_EQ(Owned(tulip), 8 + 3 * 3);
  EXPECT_GT(UserDataManager::Instance()->UserExp(), experience);
  EXPECT_TRUE(game.Misses("PlantUI"));

  ASSERT_TRUE(Open(beds[0]));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("seeds"));
  ASSERT_TRUE(game.Swipe(Over(seeds + "Seed1")));
  EXPECT_TRUE(game.TakePicture("sown"));
  EXPECT_EQ(Growing(), beds.size());
  EXPECT_EQ(Owned(tulip), 17 - 6);

  ASSERT_TRUE(Open(beds[1]));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("growing"));
  game.Pass(60);
  ASSERT_TRUE(Cut());
  EXPECT_TRUE(game.TakePicture("cut"));
  EXPECT_EQ(Growing(), 0u);
  EXPECT_EQ(Owned(tulip), 11 + 6 * 3);
  game.Rest(5);
}

}  // namespace
