/*
 * Checks how lists of gains and costs change what the player owns. `Do` takes a list and an
 * `EntityParam` with options and a callback. Without options it carries out the whole list or
 * leaves everything as it was. The tests read the result from `ItemProxy` and `UserDataManager`
 * and catch side effects with listeners. Questions to the player go through
 * `ConsumeMaterial::ask`, which all tests share, so the fixture replaces it and puts it back.
 */
#include "config/data/buildings.h"
#include "config/data/items.h"
#include "config/data/player.h"
#include "items/goods/EntityManager.h"

#include <gtest/gtest.h>

#include "core/grid/CommonItemID.h"
#include "core/news/Messenger.h"
#include "items/goods/ConsumeMaterial.h"
#include "items/goods/DepotEvent.h"
#include "items/goods/DepotProxy.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/ItemProxy.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/UserDataManager.h"
#include "tests/TestTown.h"
#include "tests/items/ItemRow.h"

namespace {

using Code = DepotEntityBehaviourType;
constexpr int tulip = 40010001, waterLily = 40020001, wood = 41020001, oddment = 41990001;
constexpr int flowerDepot = 24020001, depot = 24010001;

// There are depots for the tulip, the water lily and the wood, but not for the oddment.
class EntityManagerTest : public testing::Test {
 protected:
  EntityManagerTest()
  {
    // The second number is the kind of depot that takes the thing, and 0 means none.
    town.tables.Add<Module_item_defConfig>({ItemRow(tulip, 2402, 4001), ItemRow(waterLily, 2402, 4002),
                                            ItemRow(wood, 2401, 4102), ItemRow(oddment, 0, 4199),
                                            ItemRow(flowerDepot, 0, 2402), ItemRow(depot, 0, 2401)});
    // Flowers have 50 places with 45 taken, and wood has 20 with 10 taken. The limits in the cases
    // below rest on these numbers.
    town.tables.Add<Vd_building_warehouseConfig>({{flowerDepot, 2402, 50}, {depot, 2401, 20}});
    town.tables.Add<Module_profile_levelConfig>({{1, 0}, {2, 100}, {3, 200}, {4, 300}});
    town.Place(flowerDepot, {10, 10});
    town.Place(depot, {20, 10});
    town.Own(tulip, 45);
    town.Own(wood, 10);
    town.ack.profile->token = 100;
    town.ack.profilePayment->money = 25;
    town.Enter();
    Messenger::AddListener(DepotEvent::ShowDepotFullTip, tips);
    // Answers at once, so a test can look at the result as soon as `Do` returns.
    ConsumeMaterial::ask = [this](const auto& items, const auto& yes, const auto& no) {
      asked = items;
      (saysYes ? yes : no)();
    };
  }
  ~EntityManagerTest() override
  {
    // The listener and the question both hold `this`, so they must be gone before the fixture is.
    Messenger::RemoveListener(DepotEvent::ShowDepotFullTip, tips);
    ConsumeMaterial::ask = askPlayer;
  }

  // How many the player has of each: roses, lilies, planks, oddments, coins, gems.
  static std::vector<int> Owned()
  {
    std::vector<int> counts;
    for (const int item : {tulip, waterLily, wood, oddment})
      counts.push_back(ItemProxy::Instance()->GetItemCount(item));
    const auto* user = UserDataManager::Instance();
    counts.push_back(user->GetCurrency(CommonItemID::Token));
    counts.push_back(user->GetCurrency(CommonItemID::Gem));
    return counts;
  }

  // Members are set before the constructor's body runs, so this keeps the real question and not
  // the test's.
  const decltype(ConsumeMaterial::ask) askPlayer = ConsumeMaterial::ask;
  TestTown town;
  int fullDepot = 0;
  std::vector<int> asked;
  bool saysYes = true;
  // Remembers which depot was reported full, by the id of its building.
  const CallbackDelegate tips = [this](const std::string&, const Args& arguments) {
    fullDepot = arguments.at(0).As<DepotInfoPtr>()->depotItemInfo->itemDefId;
  };
};

constexpr auto gain = EntityBehaviourType::Gain, consume = EntityBehaviourType::Consume,
               reduce = EntityBehaviourType::Reduce;

// Takes the behaviour first, like the entries in braces below, while `GenerateEntity` wants the
// count first.
EntityData Coins(EntityBehaviourType type, int count)
{
  return EntityManager::GenerateEntity(count, type, EntityBehaviourModuleType::Token, CommonItemID::Token);
}
EntityData Gems(EntityBehaviourType type, int count)
{
  return EntityBehaviourUtil::GenerateDiamondEntity(count, type);
}

// A depot may go over its limit once: 45 + 10 = 55 of 50 passes, as there was room before. 10 + 15
// = 25 of 20 passes too, but then one piece more is refused and the 15 go back as well.
// `CanNotExceedLimitOnce` forbids even the first step, and `AddAnyWay` lifts the limit, so that 10
// + 15 + 1 = 26 stay.
TEST_F(EntityManagerTest, AppliesAllOrNothing)
{
  // An empty `owned` means that the list is refused. Then the counts must be as before and the
  // callback must not run.
  struct Case {
    const char* name;
    EntityList list;
    EntityParam param;
    std::vector<int> owned;  // roses, lilies, planks, oddments, coins, gems
    int fullDepot = 0;
  };
  const std::vector<int> before = {45, 0, 10, 0, 100, 25};
  // The order within a list counts: 5 lilies gained and 3 spent leave 2, but spending 3 before the
  // 5 come is refused. Costs add up, so 20 and 10 gems are too many for 25. Of 10 wood, 6 can go
  // but not 5 more, and then the 5 coins gained before must be taken back. An entry for a level
  // takes nothing and only demands it: level 1 is met, level 2 is not.
  const Case cases[] = {
      {"nothing", {}, EntityParam(), before},
      {"enough", {{consume, wood, 4}, Coins(consume, 60)}, EntityParam(), {45, 0, 6, 0, 40, 25}},
      {"too few things", {Coins(consume, 1), {consume, wood, 11}}, EntityParam(), {}},
      {"too few coins", {{gain, wood, 1}, Coins(consume, 101)}, EntityParam(), {}},
      {"too few gems in all", {Gems(consume, 20), Gems(consume, 10)}, EntityParam(), {}},
      {"gems for coins", {Gems(consume, 5), Coins(gain, 500)}, EntityParam(), {45, 0, 10, 0, 600, 20}},
      {"once over the limit", {{gain, tulip, 10}}, EntityParam(), {55, 0, 10, 0, 100, 25}},
      {"not even once", {{gain, tulip, 10}}, EntityParam().CanNotExceedLimitOnce(), {}, flowerDepot},
      {"twice over the limit", {{gain, wood, 15}, {gain, wood, 1}}, EntityParam(), {}, depot},
      {"over it anyway",
       {{gain, wood, 15}, {gain, wood, 1}},
       EntityParam().AddAnyWay(),
       {45, 0, 26, 0, 100, 25}},
      {"room made first",
       {{consume, tulip, 5}, {gain, waterLily, 10}},
       EntityParam(),
       {40, 10, 10, 0, 100, 25}},
      {"without a depot", {{gain, oddment, 999}}, EntityParam(), {45, 0, 10, 999, 100, 25}},
      {"more than the checks see", {Coins(gain, 5), {reduce, wood, 6}, {reduce, wood, 5}}, EntityParam(), {}},
      {"paid from what comes first",
       {{gain, waterLily, 5}, {consume, waterLily, 3}, {gain, oddment, 2}, {consume, oddment, 2}},
       EntityParam(),
       {45, 2, 10, 0, 100, 25}},
      {"paid before it comes", {{consume, waterLily, 3}, {gain, waterLily, 5}}, EntityParam(), {}},
      {"unknown thing", {Coins(consume, 5), {gain, 49990001, 1}}, EntityParam(), {}},
      {"unknown behaviour", {Coins(consume, 5), {EntityBehaviourType::Paint, tulip, 1}}, EntityParam(), {}},
      {"level", {{"0710000000000", 1}, Coins(gain, 1)}, EntityParam(), {45, 0, 10, 0, 101, 25}},
      {"level too low", {{"0710000000000", 2}, Coins(gain, 1)}, EntityParam(), {}},
  };
  for (const Case& each : cases) {
    SCOPED_TRACE(each.name);
    // The case before may have changed the goods, so each one fills them again and enters the town
    // anew.
    town.Own(tulip, 45);
    town.Own(wood, 10);
    town.ack.profile->token = 100;
    town.ack.profilePayment->money = 25;
    town.Enter();
    fullDepot = 0;
    bool isDone = false;
    // The cases are constant, so the callback is set on a copy.
    EntityParam param = each.param;
    EntityManager::Instance()->Do(each.list, param.SetCallback([&] { isDone = true; }));
    EXPECT_EQ(isDone, !each.owned.empty());
    EXPECT_EQ(Owned(), each.owned.empty() ? before : each.owned);
    EXPECT_EQ(fullDepot, each.fullDepot);
  }
}

// Only the last flower is worth a question. 45 - 44 leaves one tulip, so nothing is asked, and the
// last wood goes without asking too.
TEST_F(EntityManagerTest, AsksBeforeTheLastFlowerGoes)
{
  const auto spend = [](int item, int count, const EntityParam& param = EntityParam()) {
    EntityManager::Instance()->Do({consume, item, count}, param);
    return ItemProxy::Instance()->GetItemCount(item);
  };
  EXPECT_EQ(spend(tulip, 44), 1);
  EXPECT_EQ(spend(wood, 10), 0);
  EXPECT_TRUE(asked.empty());

  // After a no, the tulip must still be there.
  saysYes = false;
  EXPECT_EQ(spend(tulip, 1), 1);
  EXPECT_EQ(asked, std::vector{tulip});

  saysYes = true;
  std::vector<int> told;
  // The news comes when the flower has already gone, so a listener finds the count at 0.
  const CallbackDelegate listener = [&](const std::string&, const Args& arguments) {
    EXPECT_EQ(ItemProxy::Instance()->GetItemCount(tulip), 0);
    told = arguments.at(0).As<std::vector<int>>();
  };
  Messenger::AddListener(EntityBehaviourEvent::ConsumeLastFlower, listener);
  EXPECT_EQ(spend(tulip, 1), 0);
  // The listener refers to `told` on this stack, so it must not outlive the test.
  Messenger::RemoveListener(EntityBehaviourEvent::ConsumeLastFlower, listener);
  EXPECT_EQ(told, std::vector{tulip});

  ItemProxy::Instance()->AddItem(tulip, 2);
  asked.clear();
  // `ConsumeAnyWay` takes the last flowers without a question.
  EXPECT_EQ(spend(tulip, 2, EntityParam().ConsumeAnyWay()), 0);
  EXPECT_TRUE(asked.empty());
}

TEST_F(EntityManagerTest, TellsWhatChangedAndWhereItFlies)
{
  std::vector<UserItemChangedData> changes;
  const Delegate<void(const UserItemChangedData&)> listener = [&](const auto& data) {
    changes.push_back(data);
  };
  UserDataManager::Instance()->OnItemChangedCallback += listener;
  EntityManager::Instance()->Do(EntityList{{gain, waterLily, 2}, {consume, tulip, 5}},
                                EntityParam().SpecifyPos({100, 200}));
  // The singleton lives on, but `changes` does not.
  UserDataManager::Instance()->OnItemChangedCallback -= listener;

  ASSERT_EQ(changes.size(), 2u);
  const UserItemChangedData& lilies = changes[0];
  EXPECT_EQ(std::vector({lilies.itemDefId, lilies.buildingDefId, lilies.depotId}),
            std::vector({waterLily, flowerDepot, 2402}));
  // The depot's numbers count everything in it: 45 tulips and 2 new lilies make 47. The 5 tulips
  // are spent later in the list and are not taken off yet.
  EXPECT_EQ(std::vector({lilies.oldCount, lilies.newCount, lilies.depotOldCount, lilies.depotNewCount}),
            std::vector({0, 2, 45, 47}));
  // A cost flies with a negative count.
  EXPECT_EQ(changes[1].animData.itemCount, -5);
  for (const auto& change : changes) {
    EXPECT_TRUE(change.animData.hasAnim);
    // The start may lie beside the given point, by up to 70 on each axis.
    EXPECT_NEAR(change.animData.startPos.x, 100, 70);
    EXPECT_NEAR(change.animData.startPos.y, 200, 70);
  }
}

// `AddAnyWay` also gives up the rule of all or nothing: the unknown thing is skipped, and 10 + 2 =
// 12 wood remain. Without it, an unknown thing makes the whole list fail, as a case above shows.
TEST_F(EntityManagerTest, GivesTheOtherPresentsWhenOneIsUnknown)
{
  const EntityList presents{{gain, 49990001, 1}, {gain, wood, 2}};
  EntityManager::Instance()->Do(presents, EntityParam().AddAnyWay());
  EXPECT_EQ(ItemProxy::Instance()->GetItemCount(wood), 12);
}

// The queue must end also after an error. Otherwise all later gains would wait for ever.
TEST_F(EntityManagerTest, LetsTheGainsOfAListFlyOneAfterAnother)
{
  std::string order;
  // `exchange` puts in the test's function and hands back the real one for the end of the test.
  // Both replacements write to `order`, which shows who was called when.
  const auto queue = std::exchange(FeatureAnswers::QueueFlights,
                                   [&](bool collects) { order += collects ? "begin " : "end "; });
  const auto friends = std::exchange(FeatureAnswers::AddFriendshipExp, [&](int, int count) {
    order += std::to_string(count) + " ";
    // Stands for a feature that fails while the queue is open.
    if (count > 2) throw std::runtime_error("no such friend");
  });
  const auto friendship = [](int count) {
    return EntityManager::GenerateEntity(count, gain, EntityBehaviourModuleType::FriendValue, 1);
  };
  const EntityParam param([&] { order += "done "; });
  EntityManager::Instance()->Do(EntityList{friendship(1), friendship(2)}, param);
  // The callback runs only after the queue has ended.
  EXPECT_EQ(std::exchange(order, ""), "begin 1 2 end done ");
  EXPECT_THROW(EntityManager::Instance()->Do(EntityList{friendship(3)}, param), std::runtime_error);
  // The queue is closed in spite of the error, but there is no "done", since the list did not
  // succeed.
  EXPECT_EQ(order, "begin 3 end ");
  FeatureAnswers::QueueFlights = queue;
  FeatureAnswers::AddFriendshipExp = friends;
}

TEST_F(EntityManagerTest, ChangesCurrenciesWithoutAsking)
{
  auto* manager = EntityManager::Instance();
  // 0 means done and -1 means refused. Asking for 26 of 25 gems takes none, so all 25 can still be
  // spent afterwards.
  EXPECT_EQ(manager->ChangeDiamond(0), 0);
  EXPECT_EQ(manager->ChangeDiamond(-26), -1);
  EXPECT_EQ(manager->ChangeDiamond(-25), 0);
  EXPECT_EQ(manager->ChangeToken(7), 0);
  EXPECT_EQ(Owned(), (std::vector{45, 0, 10, 0, 107, 0}));
  // Experience does not fall below 0.
  manager->ChangeExp(-20);
  EXPECT_EQ(UserDataManager::Instance()->UserExp(), 0);
  // 230 lies between the 200 of level 3 and the 300 of level 4.
  EXPECT_EQ(manager->ChangeExp(230), 0);
  EXPECT_EQ(UserDataManager::Instance()->user->level, 3);
}

// An id is read from its end: eight digits for the item, two for the module, and the rest for the
// behaviour. So "0721111000001" splits into 072, 11 and 11000001, and zeros in front may be
// missing.
TEST(EntityBehaviourUtil, ReadsAndWritesIds)
{
  using Util = EntityBehaviourUtil;
  struct Case {
    const char* id;
    int behaviour, module, item;
  };
  // "7x" is no number and gives 0, but the parts behind it are still read. Seven digits are too
  // few to hold an item, so each part gets its value for nothing found: -1, 0 and -1.
  for (const Case& each : {Case{"0721111000001", 72, 11, 11000001},
                           {"721111000001", 72, 11, 11000001},
                           {"70140010001", 7, 1, 40010001},
                           {"7x0140010001", 0, 1, 40010001},
                           {"0721111", -1, 0, -1},
                           {"", -1, 0, -1}}) {
    SCOPED_TRACE(each.id);
    EXPECT_EQ(Util::IntValue(Util::BehaviourType(each.id)), each.behaviour);
    EXPECT_EQ(Util::IntValue(Util::ModuleType(each.id)), each.module);
    EXPECT_EQ(Util::ItemDefId(each.id), each.item);
  }
  // Writing fills the parts up to three, two and eight digits: 074, 18 and 11000001.
  EXPECT_EQ(Util::GenerateEntityId(consume, EntityBehaviourModuleType::GameCurrency, 11000001),
            "0741811000001");
  // `None` is -1, and its sign stands before the three digits.
  EXPECT_EQ(Util::GenerateEntityId(EntityBehaviourType::None, EntityBehaviourModuleType::Item, 7),
            "-0010100000007");
}

}  // namespace
