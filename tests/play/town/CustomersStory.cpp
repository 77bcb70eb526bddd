// Customers come, look around in the flower shop, buy what a stand offers, and carry it home.

#include <set>

#include "config/ConfigManager.h"
#include "config/data/items.h"
#include "core/news/Messenger.h"
#include "customers/NPCCtrller2.h"
#include "customers/NPCManager2.h"
#include "customers/NPCTalkUIHelper.h"
#include "engine/loaders/GoodsTextures.h"
#include "items/goods/ID.h"
#include "map/ground/Focus.h"
#include "map/ground/MapCtrller.h"
#include "map/things/ThingCtrller.h"
#include "platform/base/Clock.h"
#include "session/DataManager.h"
#include "shop/FlowerReadyBuyData.h"
#include "tests/play/game/Play.h"

namespace {

using namespace Ids;
constexpr int paper = 50010001, neighbour = 1001;

class CustomersStory : public Play {
 protected:
  void SetUp() override { ASSERT_TRUE(game.LogIn("Robin", {.level = 6})); }

  // An offer of a tulip at a stand on the map. The stand must exist, as the result of the search
  // isn't checked. Each offer counts its sale in the same sales, which starts at 0 for every test.
  std::shared_ptr<FlowerReadyBuyData> Tulip()
  {
    const auto thing = MapCtrller::I->GetThingOnMap([](const ThingOnMap& one) { return one.DefID == stand; });
    const auto data = std::make_shared<FlowerReadyBuyData>();
    data->flowerStandDefId = stand;
    data->grid = thing->Start;
    data->selItemDefId = tulip;
    data->selPackageDefId = paper;
    data->buyCallback = [this] { sales++; };
    return data;
  }
  // The stand asks for a customer.
  void Offer() { Messenger::Broadcast(FlowerFinishedEvent::fFlowerFinishedEvent, {Tulip()}); }
  // This is the manager's own list, not a copy, so it changes while the game runs. A test that
  // needs one customer for longer keeps a Ref of its own.
  static const std::vector<Ref<NPCCtrller2>>& People() { return NPCManager2::Instance()->InTown(); }
  // Puts a customer on a cell, who stays there.
  static Ref<NPCCtrller2> Put(int id, Grid cell)
  {
    // RunNPC sets the customer going, so StopState has to come first, then the cell, then Idle.
    // Without the stop he could walk off the cell.
    const auto npc = NPCManager2::Instance()->RunNPC(id);
    npc->StopState();
    npc->Place(cell);
    npc->Idle(false);
    return npc;
  }
  void LookAt(Grid cell, float zoom)
  {
    Focus::I->SetPosition(Vec3(cell.Position()));
    Focus::I->SetCurrentCameraZoom(zoom);
    game.Rest(1);
  }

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
  // Once the flowers are carried home nobody holds goods, and the count must still be 1: one offer
  // gives one sale.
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

  // No two customers may look the same.
  ASSERT_TRUE(game.Until([] { return People().size() >= 4; }));
  const auto look = [](const Ref<NPCCtrller2>& npc) {
    return std::pair(npc->defId(), npc->animPlayer()->skeletonAnimation->skin());
  };
  // A set keeps equal pairs once. It has as many looks as there are people if no two share both
  // kind and skin.
  std::set<std::pair<int, std::string>> looks;
  for (const auto& npc : People()) looks.insert(look(npc));
  EXPECT_EQ(looks.size(), People().size());

  // Puts four of each kind into the town, which is more than ever come.
  looks.clear();
  // i % 6 chooses the kind and the row, i / 6 the column: i = 13 gives 99010002 on (60, 56). For
  // 24 looks, each kind needs four different skins.
  for (int i = 0; i < 24; i++) {
    constexpr int ids[] = {99010001, 99010002, 99010004, 99010005, 99010006, 99010007};
    const auto npc = Put(ids[i % 6], {56 + 2 * (i / 6), 54 + 2 * (i % 6)});
    looks.insert(look(npc));
  }
  EXPECT_EQ(looks.size(), 24u);
  LookAt({59, 60}, 1);
  EXPECT_TRUE(game.TakePicture("customers close by"));
}

// Two bubbles near each other would overlap, so only one customer may talk.
TEST_F(CustomersStory, LetTheirNeighboursSpeakFirst)
{
  auto* const bubbles = NPCTalkUIHelper::Instance();
  const Grid lawn(66, 54), far(66, 74);
  LookAt({66, 64}, 1);
  // other stands one cell from the speaker, third 20 cells away, and the camera looks between them
  // at y = 64.
  const auto speaker = Put(99010001, lawn), other = Put(99010002, lawn + Grid(1, 0)),
             third = Put(99010004, far);
  // There is room before the speaker talks, so the later refusal comes from his bubble. It is
  // shown for 2, and the rest of 5 outlasts it.
  ASSERT_TRUE(bubbles->HasRoom(other->topScreenPos()));
  bubbles->ShowTalkUI(speaker, 2, "What a day!", {});
  EXPECT_FALSE(bubbles->HasRoom(other->topScreenPos()));
  EXPECT_TRUE(bubbles->HasRoom(third->topScreenPos()));
  game.Rest(5);
  EXPECT_TRUE(bubbles->HasRoom(other->topScreenPos()));
}

// Two customers meet while they talk. The newer bubble goes.
TEST_F(CustomersStory, NeverTalkOverEachOther)
{
  auto* const bubbles = NPCTalkUIHelper::Instance();
  LookAt({66, 64}, 1);
  const auto one = Put(99010001, {66, 54}), other = Put(99010002, {66, 74});
  // Both bubbles last 9, longer than the two rests of 1 together, so the newer one can't have gone
  // because its time was up.
  const auto older = bubbles->ShowTalkUI(one, 9, "What a day!", {}),
             newer = bubbles->ShowTalkUI(other, 9, "Fresh flowers!", {});
  game.Rest(1);
  EXPECT_TRUE(newer->object()->activeInScene());
  other->Place({66, 55});
  game.Rest(1);
  EXPECT_TRUE(older->object()->activeInScene());
  EXPECT_FALSE(newer->object()->activeInScene());
}

// A customer must hold the goods in each direction.
TEST_F(CustomersStory, CarryWhatTheyBought)
{
  constexpr int apple = 40040001;
  constexpr int goods[] = {tulip, apple, biscuit}, wrappings[] = {-1, 50010002, -1};
  const Vec3 ways[] = {{-1, -0.5f}, {-1, 0.5f}, {1, 0.5f}, {1, -0.5f}};
  // Three goods in four directions make 12 customers. i = 7 has the second good, the apple in
  // 50010002, and ways[2], and stands on (58, 60).
  for (int i = 0; i < 12; i++) {
    const auto npc = Put(i % 2 ? 99010005 : 99010004, {56 + 2 * (i % 3), 54 + 3 * (i / 3)});
    const auto bought = std::make_shared<NPCBuyInfo>();
    bought->flowerDefId = goods[i % 3];
    bought->packageDefId = wrappings[i % 3];
    npc->SetOwnGoods(bought);
    npc->RotateByDir(ways[i / 3]);
    npc->UpdateWalkState();
    const auto& hands = npc->animPlayer();
    // This goes by the good and not by the package: the tulip has package -1 but is still held as
    // a flower, and the biscuit is the exception.
    const bool isWrapped = goods[i % 3] != biscuit;
    EXPECT_EQ(hands->current(), isWrapped ? "walk_flower" : "walk_item");
    EXPECT_EQ(hands->skeletonAnimation->skin() == "new skin", isWrapped);
  }
  // Goes through the sale table, so a new flower there without its carried picture fails here.
  // Goods of another type are skipped.
  for (const auto& sale : ConfigManager::FindTable<Vd_item_flowersellConfig>()) {
    if (ID::ItemMainType(sale.goodsId) != static_cast<int>(ThingType::Flower)) continue;
    const std::string picture = std::to_string(sale.goodsId) + "fs.png";
    EXPECT_TRUE(GoodsTextures::Load("goodssprite_carried/" + picture)) << picture;
  }
  LookAt({59, 60}, 1);
  EXPECT_TRUE(game.TakePicture("customers carrying"));
}

// A tap stops a customer for a moment, but the customer must still buy something.
TEST_F(CustomersStory, GoOnWhenTheyAreTapped)
{
  Offer();
  Ref<NPCCtrller2> buyer;
  ASSERT_TRUE(game.Until([&] {
    const auto found =
        std::ranges::find_if(People(), [](const auto& npc) { return npc->buyInfo() != nullptr; });
    if (found != People().end()) buyer = *found;
    return buyer != nullptr;
  }));
  // The camera follows the buyer, so his button stays in view for the tap while he walks. Deattach
  // undoes this at the end.
  Focus::I->Attach(buyer->object());
  const auto isDoing = [&](NPCAnimStateType what) {
    return game.Until([&] { return buyer->animStateType() == what; });
  };
  ASSERT_TRUE(isDoing(NPCAnimStateType::Walk));
  ASSERT_TRUE(game.Tap(buyer->m_Btn));
  EXPECT_TRUE(buyer->isWalkingPause());
  EXPECT_TRUE(buyer->m_Btn->activeSelf()) << "the second half of a double tap isn't for the shop behind him";
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("customer tapped"));
  // Reaching Purchase shows that the pause from the tap ended by itself.
  ASSERT_TRUE(isDoing(NPCAnimStateType::Purchase));
  game.Rest(0.1);
  EXPECT_FALSE(buyer->m_Btn->activeSelf()) << "a tap is for the stand";
  ASSERT_TRUE(game.Until([&] { return buyer->ownGoods() != nullptr; }));
  EXPECT_EQ(sales, 1);
  game.Rest(0.1);
  EXPECT_FALSE(buyer->m_Btn->activeSelf()) << "his hands are full";
  EXPECT_TRUE(game.Until([&] { return !buyer->isInTown(); }));
  Focus::I->Deattach();
}

// Customers walk to just the place where the player wants to tap, or to rest a finger to lift the stand.
TEST_F(CustomersStory, LeaveTheTouchesOnAStandToIt)
{
  const Grid place = *Tulip()->grid;
  LookAt(place, TouchCamera::defaultZoom);
  const auto walker = Put(99010001, place);
  // Put leaves him idle. He is set to Walk because a walking customer would otherwise stop when
  // tapped, as in GoOnWhenTheyAreTapped, while here the stand must get the tap.
  walker->SetAnimStateType(NPCAnimStateType::Walk);
  ASSERT_TRUE(game.Tap(walker->m_Btn));
  EXPECT_TRUE(game.Sees("FlowerStandSellUI"));
  EXPECT_FALSE(walker->isWalkingPause());
  ASSERT_TRUE(game.Tap("UI Root/FlowerStandSellUI/Frame/Close"));
  // The panel has to be gone before the press, or the last check couldn't tell whether lifting the
  // finger opened it.
  ASSERT_TRUE(game.Misses("FlowerStandSellUI"));
  ASSERT_TRUE(game.Press(walker->m_Btn));
  const auto seller = MapCtrller::I->GetThingOnMap([](const ThingOnMap& one) { return one.DefID == stand; });
  EXPECT_TRUE(game.Until([&] { return seller->Trans->Get<ThingCtrller>()->isUnderManipulate; }));
  game.Lift();
  EXPECT_TRUE(game.Misses("FlowerStandSellUI"));
}

// A customer that the guide calls comes from the next corner, walks fast, and buys even if the stand is
// removed.
TEST_F(CustomersStory, ComeAtOnceWhenCalled)
{
  const auto buyer = NPCManager2::Instance()->ForceNPCQuickBuy(Tulip());
  ASSERT_TRUE(buyer);
  EXPECT_EQ(buyer->currentGrid(), Grid(60, 77));
  // Read at the start, because the fast speed ends with the purchase: m_WalkSpeed *
  // m_FastWalkScale before it, m_WalkSpeed after it.
  const float speed = buyer->walkSpeed();
  EXPECT_FLOAT_EQ(speed, buyer->m_WalkSpeed * buyer->m_FastWalkScale);
  // Takes the place of removing the stand. The buyer must go on with the purchase he was called
  // for.
  NPCManager2::Instance()->ClearBuyInfo(stand);
  ASSERT_TRUE(game.Until([&] { return buyer->ownGoods() != nullptr; }));
  EXPECT_EQ(sales, 1);
  EXPECT_FLOAT_EQ(buyer->walkSpeed(), buyer->m_WalkSpeed);
}

TEST_F(CustomersStory, StayInTheirTown)
{
  ASSERT_TRUE(game.Until([&] { return People().size() >= 2; }));
  // A Ref of its own, since the list is empty during the visit and the checks below still need
  // this customer.
  const Ref<NPCCtrller2> one = People().front();
  Offer();
  DataManager::Instance()->EnterVisit(neighbour, 0);
  ASSERT_TRUE(game.Until([] { return DataManager::Instance()->Mode() == GameMode::Other; }));
  // Looks once after each of 40 rests, so a customer who turns up late in the visit is also
  // noticed.
  for (int i = 0; i < 40; i++) {
    game.Rest(1);
    EXPECT_TRUE(People().empty());
  }
  EXPECT_FALSE(one->object()->activeInScene());
  // The cell he was last on must be free again, or a hidden customer would block it.
  EXPECT_TRUE(NPCManager2::Instance()->IsGridAvaliable(one->currentGrid()->X(), one->currentGrid()->Y()));
  DataManager::Instance()->ExitVisit();
  ASSERT_TRUE(game.Until([&] { return People().size() >= 2; }));
  // Earlier offers must not bring customers.
  EXPECT_TRUE(std::none_of(People().begin(), People().end(), [](const auto& npc) { return npc->buyInfo(); }));
  EXPECT_EQ(sales, 0);
}

}  // namespace
