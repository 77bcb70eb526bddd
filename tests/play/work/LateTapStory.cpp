// What a button offers can change by itself. A tap that comes a moment too late must not pay.

#include <gtest/gtest.h>

#include "core/news/Messenger.h"
#include "gallery/Finger.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Ui.h"
#include "production/making/BuildingWorkmenEvent.h"
#include "production/making/BuildingWorkmenInfo.h"
#include "production/making/BuildingWorkmenProxy.h"
#include "tests/play/game/Play.h"

namespace {

using namespace Ids;

struct House {
  int id;
  const char *name, *button;  // the button of the first product
};

class LateTapStory : public Play, public testing::WithParamInterface<House> {
 protected:
  // Begins two products, which are made one after the other.
  void Begin()
  {
    for (const auto& info : BuildingWorkmenProxy::Instance()->workmenList()) {
      if (info->myBuidlingInfo->building->buildingDefId != GetParam().id) continue;
      for (int i = 0; i < 2; i++) {
        Messenger::Broadcast(BuildingWorkmenEvent::AddProduceToSlot, {info->produces.front()});
        game.Rest(1);
      }
    }
  }
  static bool HasPrice()
  {
    return Scene::Find(GetParam().button + std::string("/Price/Count"))->activeInScene();
  }
};

TEST_P(LateTapStory, PaysNothing)
{
  ASSERT_TRUE(game.LogIn(
      "Robin",
      {.level = 8, .items = {{tulip, 20}, {daisy, 20}, {gems, 100}}, .things = {{bakery, {64, 64}}}}));
  ASSERT_TRUE(game.Tap(GetParam().id));
  game.Rest(1);
  Begin();
  const Vec2 button = Ui::camera()->WorldToScreen(Scene::Find(GetParam().button)->position()).xy();
  // While the price falls, the player can tap at any moment. In the last seconds the product is free.
  ASSERT_TRUE(HasPrice());
  while (HasPrice()) {
    ASSERT_TRUE(Ui::TakesTap(button));
    Scene::Step();
  }
  // Now the next product gets the button.
  ASSERT_TRUE(game.Until(HasPrice));
  for (const bool isLate : {true, false}) {
    Finger::Tap(button);
    game.Rest(1.5);
    EXPECT_EQ(Gems() == 100, isLate);
  }
}

INSTANTIATE_TEST_SUITE_P(
    Houses, LateTapStory,
    testing::Values(House{bakery, "Bakery",
                          "UI Root/BuildingWorkmenPanel/CenterAnchor/SlotList/children_1/SkipBtn"},
                    House{bouquetTable, "BouquetTable",
                          "UI Root/FlowerMakeTablePanel/Bottom/RightAnchor/SlotList/children_1/SkipBtn"}),
    [](const auto& test) { return test.param.name; });

}  // namespace
