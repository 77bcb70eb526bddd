/*
 * Checks that a scene singleton is found or made on demand, and that a proxy keeps separate
 * objects for the own and the other town.
 */
#include <gtest/gtest.h>

#include "core/basics/SingleInstance.h"
#include "session/DataManager.h"

namespace {

class Lantern : public SingleInstance<Lantern> {
  REFLECTED
};
REFLECT(Lantern, Component)

struct Basket : Proxy<Basket> {};

TEST(SingleInstance, TakesTheOneInTheSceneOrMakesOne)
{
  const auto placed = Object::New("street")->Add<Lantern>();
  EXPECT_EQ(Lantern::Instance(), placed.get());
  // Removes the placed lantern, so that the next call has to make one instead of returning the old
  // pointer.
  Scene::Clear();
  Lantern* made = Lantern::Instance();
  EXPECT_EQ(made->object()->name, "(singleton) Lantern");
  EXPECT_EQ(Lantern::Instance(), made);
  EXPECT_EQ(Scene::FindComponents<Lantern>().size(), 1u);
  Scene::Clear();
}

TEST(Proxy, HasOneForEachTown)
{
  EXPECT_NE(Basket::Instance(), Basket::Neighbor());
  EXPECT_EQ(Basket::Neighbor()->mode, GameMode::Other);
  EXPECT_EQ(Basket::Same(GameMode::Other), Basket::Neighbor());
  EXPECT_EQ(Basket::Automatic(), Basket::Instance());
}

}  // namespace
