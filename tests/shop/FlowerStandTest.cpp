/*
 * Follows goods on a flower stand from the server's reply to the stand's state, its price and the
 * customers it calls, and checks how stock and booked sales are read. The fixture fills the config
 * tables and sets the server clock; Enter then puts goods into the reply, enters the town and
 * hands the placed building to a new controller. Watch drives that controller frame by frame,
 * while a listener notes when customers are called.
 */
#include <gtest/gtest.h>

#include "config/data/buildings.h"
#include "config/data/items.h"
#include "core/news/Messenger.h"
#include "core/time/ServerTime.h"
#include "items/goods/ItemProxy.h"
#include "items/town/BuildingProxy.h"
#include "net/records/making.h"
#include "platform/base/Json.h"
#include "platform/scene/Scene.h"
#include "shop/FlowerReadyBuyData.h"
#include "shop/FlowerStandController.h"
#include "shop/FlowerStandProxy.h"
#include "shop/GoodsRequests.h"
#include "tests/TestTime.h"
#include "tests/TestTown.h"

namespace {

constexpr int stand = 28120001, tulip = 40010001, paper = 50010001, card = 50020001, now = 1000;
using State = FlowerStandController::FlowerStandState;

Module_item_storeConfig Offer(int id, int priceForSale)
{
  Module_item_storeConfig row;
  row.itemDefId = id;
  row.priceForSale = priceForSale;
  return row;
}

class FlowerStandTest : public testing::Test {
 protected:
  FlowerStandTest()
  {
    Vd_item_flowersellConfig sale;
    sale.goodsId = tulip;
    sale.price = 10;
    sale.itemIncreaseRate = 3;
    sale.sellTime = 60;
    Vd_buildingConfig building;
    building.buildingDefId = stand;
    building.areas = {2, 1};
    building.layer = 3;
    std::vector<Module_item_defConfig> items;
    for (const int id : {stand, tulip, paper, card}) {
      Module_item_defConfig item;
      item.itemDefId = id;
      items.push_back(item);
    }
    town.tables.Add<Vd_item_flowersellConfig>({sale}).Add<Vd_buildingConfig>({building});
    town.tables.Add(items).Add<Module_item_storeConfig>({Offer(paper, 7), Offer(card, 2)});
    ServerTime::Instance()->SetServerSecond(now);
    Messenger::AddListener(FlowerFinishedEvent::fFlowerFinishedEvent, onBuy);
  }
  // The delegate captures the fixture, so it must be unregistered before the fixture is gone.
  ~FlowerStandTest() override { Messenger::RemoveListener(FlowerFinishedEvent::fFlowerFinishedEvent, onBuy); }

  // `Enter` makes a stand with these goods, as the server would send them. `Watch` lets seconds pass, one in
  // each frame.
  Ref<FlowerStandController> Enter(const Vo::Goods& goods)
  {
    const auto building = town.Place(stand, {52, 71});
    town.ack.goodsList["7"] = std::make_shared<Vo::Goods>(goods);
    // The goods belong to the stand through decorId, not through the key. As the key is fixed, a
    // second Enter replaces the goods of the first.
    town.ack.goodsList["7"]->decorId = building->decorId;
    town.Enter();
    const auto item = std::make_shared<PutItem>();
    item->buidlingInfo = BuildingProxy::Instance()->GetBuidlingByGrid({52, 71}, 3);
    item->itemInfo = item->buidlingInfo->itemInfo;
    const auto made = Object::New("stand")->Add<FlowerStandController>();
    made->SetItem(item);
    return made;
  }
  static void Watch(int seconds)
  {
    for (int i = 0; i < seconds; i++) {
      // The clock moves before the frame runs, so the first frame already sees one second gone.
      ServerTime::Instance()->SetServerSecond(ServerTime::Now() + 1);
      Scene::Step();
    }
  }

  const TestTime time;
  TestTown town;
  std::vector<int> bought;  // the seconds after which customers were called
  // Initialised with the other members, so it is ready when the constructor body registers it.
  const CallbackDelegate onBuy = [this](const std::string&, const Args& args) {
    const auto piece = args.at(0).As<std::shared_ptr<FlowerReadyBuyData>>();
    EXPECT_EQ(piece->selItemDefId, tulip);
    EXPECT_EQ(piece->grid, Grid(52, 71));
    bought.push_back(ServerTime::Now() - now);
  };
};

Vo::Goods Tulips(int count, int end, int isSell = 1)
{
  Vo::Goods goods;
  goods.itemDefId = tulip;
  goods.count = count;
  goods.wrapperId = -1;
  goods.harvestTime = end;
  goods.isSell = isSell;
  return goods;
}

// At each interval a customer is called. Late customers come one after another, and one comes when the sale
// ends.
TEST_F(FlowerStandTest, CallsCustomersWhileItSells)
{
  // Counted back from the end at 60 seconds a piece, customers are due at 960, 1020 and 1080. The
  // clock starts at 1000, so the first is late and comes in the first frame, the others after 20
  // and 80 seconds.
  const auto seller = Enter(Tulips(3, now + 80));
  EXPECT_EQ(seller->__GetCurrentState(), State::GoodsOnSell);
  Watch(79);
  EXPECT_EQ(seller->__GetCurrentState(), State::GoodsOnSell);
  Watch(5);
  EXPECT_EQ(seller->__GetCurrentState(), State::RewardsToGet);
  EXPECT_EQ(bought, (std::vector<int>{1, 20, 80}));
}

TEST_F(FlowerStandTest, IsAsTheServerHasLeftIt)
{
  // A sale that ends in this very second still counts as selling when the stand appears, and is
  // over one frame later. If it ended a second earlier, the rewards wait at once; with no goods
  // left the stand is idle.
  const struct {
    Vo::Goods goods;
    State state, later;
  } cases[] = {{Tulips(3, 0, 0), State::GoodsOnStand, State::GoodsOnStand},
               {Tulips(3, now), State::GoodsOnSell, State::RewardsToGet},
               {Tulips(3, now - 1), State::RewardsToGet, State::RewardsToGet},
               {Tulips(0, now - 1), State::Idle, State::Idle}};
  for (const auto& one : cases) {
    // Enter puts a stand on the same cell again, so the one before has to leave the reply first.
    town.ack.buildingList.clear();
    const auto seller = Enter(one.goods);
    EXPECT_EQ(seller->__GetCurrentState(), one.state);
    Scene::Step();
    EXPECT_EQ(seller->__GetCurrentState(), one.later);
    seller->object()->DestroyNow();
  }
}

TEST_F(FlowerStandTest, SellsWrappedFlowersDearer)
{
  Vo::Goods goods = Tulips(3, 0, 0);
  EXPECT_EQ(Enter(goods)->__GetCurrentSinglePrice(), 10);
  goods.wrapperId = paper;
  goods.gifts["a"] = card;
  town.ack.buildingList.clear();
  // Paper and card cost 7 and 2 in the store, yet together they add only 3 to the price of a
  // flower, so they are not charged in full.
  EXPECT_EQ(Enter(goods)->__GetCurrentSinglePrice(), 10 + 2 + 1);
}

TEST_F(FlowerStandTest, KeepsGoodsInTheOrderOfTheReply)
{
  // The keys are neither rising nor falling, so a list sorted by key would put 4 first and fail.
  for (const char* key : {"9", "4", "6"}) {
    const auto goods = std::make_shared<Vo::Goods>(Tulips(1, 0, 0));
    goods->decorId = std::atoi(key);
    town.ack.goodsList[key] = goods;
  }
  // Wrappers and gifts have lists of their own in the reply, but ItemProxy must count them like
  // other items.
  town.ack.wrapperList["1"] = std::make_shared<Vo::GoodsWrapper>(Vo::GoodsWrapper{1, paper, 5});
  town.ack.giftList["1"] = std::make_shared<Vo::GoodsGift>(Vo::GoodsGift{1, card, 2});
  town.Enter();
  const auto& goods = FlowerStandProxy::Instance()->floweGoodsList;
  ASSERT_EQ(goods.size(), 3u);
  EXPECT_EQ(goods[0]->decorId, 9);
  EXPECT_EQ(goods[2]->decorId, 6);
  FlowerStandProxy::Instance()->GetFlowerGoodsInfoByDecroId(4)->giftDefId.push_back(card);
  EXPECT_TRUE(goods[1]->gifts.empty()) << "only a copy was changed";
  EXPECT_EQ(FlowerStandProxy::Instance()->GetFlowerGoodsInfoByDecroId(5), nullptr);
  EXPECT_EQ(ItemProxy::Instance()->GetItemCount(paper), 5);
  EXPECT_EQ(ItemProxy::Instance()->GetItemCount(card), 2);
}

// A sale counts only when the server has booked it. Its answer can have two forms.
TEST_F(FlowerStandTest, HearsWhetherASaleWasBooked)
{
  town.Enter();
  const struct {
    Json answer;
    bool isBooked;
  } cases[] = {{true, true},
               {false, false},
               {Json::Object({{"status", true}}), true},
               {Json::Object({{"status", false}}), false},
               {Json::Object(), false}};
  for (const auto& one : cases) {
    GoodsGetExpReq request("52x71", 3);
    // Empty until the handler runs, so an answer that is never passed on differs from one passed
    // on as false.
    std::optional<bool> heard;
    request.successCallBack = [&](const Value& booked) { heard = booked.As<bool>(); };
    request.Sucess(one.answer);
    EXPECT_EQ(heard, one.isBooked) << one.answer;
  }
}

}  // namespace
