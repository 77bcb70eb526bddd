// People come, look round in the flower shop, buy what a stand offers and carry it home.

#include "core/Messenger.h"
#include "map/Focus.h"
#include "map/MapCtrller.h"
#include "platform/base/Clock.h"
#include "shop/FlowerReadyBuyData.h"
#include "shop/NPCCtrller2.h"
#include "shop/NPCManager2.h"
#include "tests/play/Play.h"

namespace {

constexpr int stand = 28120001, tulip = 40010001, paper = 50010001;

class CustomersStory : public Play {
 protected:
  void SetUp() override { ASSERT_TRUE(game.LogIn("June", {.level = 6})); }

  // The stand asks for somebody to buy.
  void Offer()
  {
    const auto thing = MapCtrller::I->GetThingOnMap([](const ThingOnMap& one) { return one.DefID == stand; });
    ASSERT_TRUE(thing);
    const auto data = std::make_shared<FlowerReadyBuyData>();
    data->flowerStandDefId = stand;
    data->grid = thing->Start;
    data->selItemDefId = tulip;
    data->selPackageDefId = paper;
    data->buyCallback = [this] { sales++; };
    Messenger::Broadcast(FlowerFinishedEvent::fFlowerFinishedEvent, {data});
  }
  static const std::vector<Ref<NPCCtrller2>>& People() { return NPCManager2::Instance()->InTown(); }

  int sales = 0;
};

TEST_F(CustomersStory, ComeAndBuy)
{
  ASSERT_TRUE(game.Until([&] { return People().size() >= 2; }));
  game.Rest(12);
  EXPECT_TRUE(game.TakePicture("customers on their way"));
  Offer();
  const auto isInShop = [](const auto& npc) { return npc->isInShop(); };
  const auto& all = People();
  ASSERT_TRUE(game.Until([&] { return std::any_of(all.begin(), all.end(), isInShop); }));
  EXPECT_TRUE(game.TakePicture("customers in the shop"));
  ASSERT_TRUE(game.Until([&] { return sales == 1; }));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("customers with flowers"));
  const auto carries = [](const auto& npc) { return npc->ownGoods() != nullptr; };
  ASSERT_TRUE(std::any_of(all.begin(), all.end(), carries));
  ASSERT_TRUE(game.Until([&] { return std::none_of(all.begin(), all.end(), carries); }));
  EXPECT_EQ(sales, 1);
}

TEST_F(CustomersStory, LookAllDifferent)
{
  ASSERT_TRUE(game.Until([&] { return !People().empty(); }));
  for (int i = 0; i < 4; i++) {
    for (const int id : {99010001, 99010002, 99010004, 99010005, 99010006, 99010007}) {
      const auto npc = NPCManager2::Instance()->__RunNPCTest(id);
      npc->Place({57 + 2 * i, 50 + 2 * (id % 10)});
    }
  }
  Focus::I->SetPosition(Vec3(Grid(60, 58).Position()));
  TouchCamera::main()->SetZoom(2.2f);
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("customers all"));
  TouchCamera::main()->SetZoom(1);
  const auto n = NPCManager2::Instance()->RunNPC(99010001);
  Focus::I->SetPosition(Vec3(Grid(57, 36).Position()));
  game.Rest(3.5);
  for (int i = 0; i < 8; i++) {
    Scene::Step();
    game.TakePicture("step" + std::to_string(i));
  }
  ASSERT_TRUE(game.Until([&] { return NPCManager2::Instance()->currentTalkingNPCCount() > 0; }));
  Focus::I->SetPosition(Vec3(Grid(51, 69).Position()));
  game.Rest(1);
  game.TakePicture("talk");
}

}  // namespace
