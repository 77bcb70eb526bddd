/*
 * Checks the depths that the shared `ThingDepthManager` writes into the z of objects, where a
 * smaller z means further to the front. Things are made with a footprint on the grid and
 * registered as static or moving. Static ones get their depth when a sort is run, moving ones
 * while time passes, and the tests then compare depths in pairs instead of relying on exact
 * values.
 */
#include "render/ThingDepthManager.h"

#include <gtest/gtest.h>

#include <random>

#include "platform/base/Log.h"
#include "render/SimpleDepthSortableThing.h"
#include "render/ThingDepth.h"
#include "tests/TestTime.h"

namespace {

class ThingDepthManagerTest : public testing::Test {
 protected:
  ~ThingDepthManagerTest() override { Scene::Clear(); }

  // Both corners belong to the footprint, hence the minus one: a start of {10, 10} with size {2,
  // 2} ends at {11, 11}. The thing isn't registered yet; the caller does that.
  Ref<SimpleDepthSortableThing> Make(Grid start, Grid size = {1, 1})
  {
    const auto thing = Object::New("thing")->Add<SimpleDepthSortableThing>();
    thing->Start = start;
    thing->End = start + size - Grid(1, 1);
    return thing;
  }
  static float Depth(const Ref<SimpleDepthSortableThing>& thing) { return thing->object()->position().z; }

  TestTime time;
  ThingDepthManager* depths = ThingDepthManager::Instance();
};

TEST_F(ThingDepthManagerTest, PutsNewThingsBetweenTheOthers)
{
  const auto barn = Make({10, 10}, {2, 2});
  // `true` sorts at once, so the depth can be read on the next line. With `false` the thing keeps
  // its old z until a sort is run.
  depths->AddStaticThing(barn.get(), true);
  EXPECT_LT(Depth(barn), -16) << "before the ground, though alone";
  // Smaller coordinates lie further to the front: {9, 10} comes before the barn at {10, 10}, {12,
  // 11} behind it.
  const auto behind = Make({12, 11}), before = Make({9, 10}), between = Make({20, 20});
  depths->AddStaticThing(behind.get(), false);
  depths->AddStaticThing(before.get(), false);
  EXPECT_EQ(Depth(behind), 0) << "it waits for the next sort";
  depths->SortStaticThings();
  EXPECT_LT(Depth(barn), Depth(behind));
  EXPECT_LT(Depth(before), Depth(barn));

  // Many things between the same two others must still get depths of their own.
  int sorts = 0;
  // Counting begins after the sorts above, so the 40 additions below must cause exactly one sort
  // each.
  depths->SortCompleteCallback += Delegate<void()>([&] { sorts++; });
  for (int x = 0; x < 40; x++) {
    between->Start = between->End = Grid(11 + x % 2, 12);
    const auto other = Make({11, 12});
    depths->AddStaticThing(other.get(), true);
    EXPECT_LT(Depth(barn), Depth(other));
    EXPECT_GT(Depth(other), -17.99f);
  }
  EXPECT_EQ(sorts, 40);
}

TEST_F(ThingDepthManagerTest, FollowsWhoMoves)
{
  const auto house = Make({10, 10}, {3, 3}), walker = Make({9, 11});
  depths->AddStaticThing(house.get(), true);
  depths->AddMovingThing(walker.get());
  // No sort is asked for here; passing time has to be enough for a moving thing.
  time.Pass(0.3);
  EXPECT_LT(Depth(walker), Depth(house));
  // The house covers 10 to 12 in both directions, so a step from x = 9 to x = 13 takes the walker
  // from its front to its back.
  walker->Start = walker->End = Grid(13, 11);
  time.Pass(0.3);
  EXPECT_GT(Depth(walker), Depth(house));

  // The walker is destroyed while still registered, and the manager has to get over that in the
  // next frames.
  walker->object()->Destroy();
  time.Pass(0.3);
  depths->DelThing(house.get());
  // Once removed, the house keeps its last depth, since later sorts no longer touch it.
  const float left = Depth(house);
  depths->SortStaticThings();
  EXPECT_EQ(Depth(house), left);
}

TEST_F(ThingDepthManagerTest, MovesOnlyWhoWalks)
{
  std::vector<Ref<SimpleDepthSortableThing>> houses, walkers;
  for (int i = 0; i < 100; i++) {
    // Houses start 4 cells apart and are at most 3 by 4 cells, so they never overlap. Number 23
    // starts at {12, 8}, has size {3, 4} and ends at {14, 11}; the next row begins at y = 12.
    houses.push_back(Make({i % 10 * 4, i / 10 * 4}, {1 + i % 3, 1 + i % 4}));
    depths->AddStaticThing(houses.back().get(), false);
  }
  for (int i = 0; i < 6; i++) {
    walkers.push_back(Make({0, 0}));
    depths->AddMovingThing(walkers.back().get());
  }
  depths->SortStaticThings();
  // Taken after the sort, as the depths that must stay exactly the same however the walkers move.
  std::vector<float> before;
  for (const auto& house : houses) before.push_back(Depth(house));
  const auto footprint = [](const auto& thing) {
    // Both grids are read without a check, so the thing must have a start and an end.
    const Grid start = *thing->sGrid(), end = *thing->eGrid();
    return DepthOrder::Footprint{start.X(), start.Y(), end.X(), end.Y(), thing->priority()};
  };
  // The fixed seed makes a failure repeatable.
  std::mt19937 random(1);
  for (int turn = 0; turn < 50; turn++) {
    for (const auto& walker : walkers)
      walker->Start = walker->End = Grid(static_cast<int>(random() % 40), static_cast<int>(random() % 40));
    time.Pass(0.25);
    for (size_t i = 0; i < houses.size(); i++) {
      // `ASSERT` ends the test at the first failure; otherwise one mistake could be reported for
      // many of the 30000 pairs of walker and house.
      ASSERT_EQ(Depth(houses[i]), before[i]);
      for (const auto& walker : walkers) {
        const auto lies = DepthOrder::Of(footprint(walker), footprint(houses[i]), true);
        // Reads as "if the walker is in front, its depth is smaller". Relations other than `Front`
        // and `Behind` demand nothing.
        ASSERT_TRUE(lies != DepthOrder::Relation::Front || Depth(walker) < Depth(houses[i]));
        ASSERT_TRUE(lies != DepthOrder::Relation::Behind || Depth(walker) > Depth(houses[i]));
      }
    }
  }
  // When a thing is moved without telling `ThingDepthManager`, it still gets the right depth.
  const auto moved = houses.back();
  moved->Start = moved->End = Grid(-5, -5);
  time.Pass(0.25);
  // Less or equal, because the loop also compares the moved house with itself.
  for (const auto& house : houses) EXPECT_LE(Depth(moved), Depth(house));
}

TEST(ThingDepthTest, GivesGroundItsPlace)
{
  EXPECT_FLOAT_EQ(ThingDepthWrap::GridDepth({0, 0}, PutItemLayer::Building, 0), -5.5f);
  // Far cells lie only a little deeper: from {0, 0} to {60, 10} the depth grows by 0.21.
  EXPECT_NEAR(ThingDepthWrap::GridDepth({60, 10}, PutItemLayer::Building, 0), -5.29f, 1e-5);
}

// One broken thing must not keep the player out of the town, nor fill the log.
TEST_F(ThingDepthManagerTest, OrdersTheOthersWhenOneFails)
{
  // Throws both when asked for its place and when asked for its object, so neither reading nor
  // writing a depth works.
  struct Broken : SimpleDepthSortableThing {
    std::optional<Grid> eGrid() const override { throw std::runtime_error("no place"); }
    Ref<Object> transform() const override { throw std::runtime_error("no place"); }
  };
  const auto broken = Object::New("broken")->Add<Broken>(), walker = Object::New("walker")->Add<Broken>();
  const auto behind = Make({12, 11}), before = Make({9, 10});
  depths->AddStaticThing(behind.get(), false);
  // Added between two intact things, so that the sort has to get past it to order them.
  depths->AddStaticThing(broken.get(), true);
  depths->AddMovingThing(walker.get());
  depths->AddStaticThing(before.get(), false);
  // Counted after the things were added, so the three sorts together may write one line at most.
  const size_t logged = Log::lines().size();
  for (int i = 0; i < 3; i++) depths->SortStaticThings();
  EXPECT_LT(Depth(before), Depth(behind));
  EXPECT_LE(Log::lines().size(), logged + 1);
}

}  // namespace
