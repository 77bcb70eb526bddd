// People come, look round in the flower shop, buy what a stand offers and carry it home.

#include <set>

#include "core/Messenger.h"
#include "map/Focus.h"
#include "map/MapCtrller.h"
#include "platform/base/Clock.h"
#include "session/DataManager.h"
#include "shop/FlowerReadyBuyData.h"
#include "shop/NPCCtrller2.h"
#include "shop/NPCManager2.h"
#include "tests/play/Play.h"

namespace {

// The ids of the stand, the flower and the wrapping that make up an offer, and the user whose town
// is visited.
constexpr int stand = 28120001, tulip = 40010001, paper = 50010001, neighbour = 1001;

class CustomersStory : public Play {
 protected:
  void SetUp() override { ASSERT_TRUE(game.LogIn("June", {.level = 6})); }

  // The stand asks for somebody to buy.
  void Offer()
  {
    // A missing stand ends only Offer here, since an ASSERT returns from its own function; the
    // test that called it runs on with the failure recorded.
    const auto thing = MapCtrller::I->GetThingOnMap([](const ThingOnMap& one) { return one.DefID == stand; });
    ASSERT_TRUE(thing);
    const auto data = std::make_shared<FlowerReadyBuyData>();
    data->flowerStandDefId = stand;
    data->grid = thing->Start;
    data->selItemDefId = tulip;
    data->selPackageDefId = paper;
    // The callback keeps a bare this, so the fixture has to be alive whenever it is called.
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
  // A reference and not a copy, so each look at it below sees who has come or gone since.
  const auto& all = People();
  ASSERT_TRUE(game.Until([&] { return std::any_of(all.begin(), all.end(), isInShop); }));
  EXPECT_TRUE(game.TakePicture("customers in the shop"));
  ASSERT_TRUE(game.Until([&] { return sales == 1; }));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("customers with flowers"));
  const auto carries = [](const auto& npc) { return npc->ownGoods() != nullptr; };
  ASSERT_TRUE(std::any_of(all.begin(), all.end(), carries));
  // The count is read again only once nobody carries anything, so a second callback on the way
  // home would show up as 2.
  ASSERT_TRUE(game.Until([&] { return std::none_of(all.begin(), all.end(), carries); }));
  EXPECT_EQ(sales, 1);
}

TEST_F(CustomersStory, TalkAndLookAllDifferent)
{
  const auto isHeard = [] { return NPCManager2::Instance()->currentTalkingNPCCount() > 0; };
  ASSERT_TRUE(game.Until(isHeard));
  Focus::I->SetPosition(Vec3(Grid(51, 68).Position()));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("customers talking"));
  game.Rest(3);
  EXPECT_TRUE(game.Until([&] { return !isHeard(); }));

  // Four of each, more than ever come.
  std::set<std::pair<int, std::string>> looks;
  // Six kinds in turn, in four rounds: i / 6 is the round and sets the first coordinate, i % 6 is
  // the kind and sets the second. For i = 13 that is id 99010002 at {60, 56}. The set keeps equal
  // pairs of id and skin once, so 24 entries mean that no two of a kind look alike.
  for (int i = 0; i < 24; i++) {
    constexpr int ids[] = {99010001, 99010002, 99010004, 99010005, 99010006, 99010007};
    const auto npc = NPCManager2::Instance()->__RunNPCTest(ids[i % 6]);
    ASSERT_TRUE(npc);
    npc->Place({56 + 2 * (i / 6), 54 + 2 * (i % 6)});
    looks.emplace(npc->defId(), npc->animPlayer()->skeletonAnimation->skin());
  }
  EXPECT_EQ(looks.size(), 24u);
  Focus::I->SetPosition(Vec3(Grid(59, 60).Position()));
  Focus::I->SetCurrentCameraZoom(1);
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("customers close by"));
}

TEST_F(CustomersStory, StayInTheirTown)
{
  ASSERT_TRUE(game.Until([&] { return People().size() >= 2; }));
  // Held apart from the list, which has to be empty during the visit while this person is still
  // examined.
  const Ref<NPCCtrller2> one = People().front();
  Offer();
  DataManager::Instance()->EnterVisit(neighbour, 0);
  ASSERT_TRUE(game.Until([] { return DataManager::Instance()->Mode() == GameMode::Other; }));
  // Checked after each rest and not just at the end, so that somebody who turns up only for a
  // while is noticed too.
  for (int i = 0; i < 40; i++) {
    game.Rest(1);
    EXPECT_TRUE(People().empty());
  }
  EXPECT_FALSE(one->object()->activeInScene());
  EXPECT_TRUE(NPCManager2::Instance()->IsGridAvaliable(*one->currentGrid()));
  DataManager::Instance()->ExitVisit();
  ASSERT_TRUE(game.Until([&] { return People().size() >= 2; }));
  // Nobody comes for what was offered before.
  EXPECT_TRUE(std::none_of(People().begin(), People().end(), [](const auto& npc) { return npc->buyInfo(); }));
  EXPECT_EQ(sales, 0);
}

}  // namespace
