/*
 * Plays through the life of products in the slots of a workshop: begun by the player, confirmed by
 * the server, finished and harvested. The fixture fills the tables and sets the clock, then a test
 * places a building, enters the town and works on the state that BuildingWorkmenProxy keeps for
 * the cell. Begin stands for the player's side, and Confirm and Put for the server's. The clock
 * stands still unless a test sets it, so a product is finished or not by its end time alone. One
 * test puts its records into the answer before it enters, to see how they are spread over the
 * slots.
 */
#include <gtest/gtest.h>

#include "config/data/buildings.h"
#include "core/time/ServerTime.h"
#include "items/town/UserDataManager.h"
#include "net/records/making.h"
#include "production/making/BuildingWorkmenInfo.h"
#include "production/making/BuildingWorkmenProxy.h"
#include "production/making/WorkmenUtility.h"
#include "tests/TestTown.h"

namespace {

constexpr int bakery = 25010001, beeGarden = 25020001, bread = 42010002, honey = 42020001, unknown = 42999999;
constexpr int now = 1000, baking = 60;
const std::string cell = "10x10";

class SlotsTest : public testing::Test {
 protected:
  void SetUp() override
  {
    // The two values of produceType: a bakery makes its products in turn, a bee garden makes them
    // at the same time.
    constexpr int oneByOne = 2, sideBySide = 1;
    town_.tables.Add<Vd_building_workmenConfig>(
        {Workshop(bakery, bread, oneByOne), Workshop(beeGarden, honey, sideBySide)});
    town_.tables.Add<Vd_building_produceConfig>({Recipe(bread), Recipe(honey)});
    ServerTime::Instance()->SetServerSecond(now);
  }

  static Vd_building_workmenConfig Workshop(int building, int product, int type)
  {
    Vd_building_workmenConfig row;
    row.workmenId = building;
    // The second product has no recipe in the tables, so it must not turn up among the products of
    // the building.
    row.produceLists = {product, unknown};
    row.produceListUnlocks = {3};
    // Two slots come with the building and the limit is four, which leaves two to buy, one for
    // each price below.
    row.produceQueueLimit = 4;
    row.produceQueueOwen = 2;
    row.produceQueuePrices = {6, 10};
    row.produceType = type;
    return row;
  }
  static Vd_building_produceConfig Recipe(int product)
  {
    Vd_building_produceConfig row;
    row.produceId = product;
    row.productId_1 = "7201" + std::to_string(product);
    row.produceTime = baking;
    return row;
  }

  // Places the building on each call, so a test calls this once. To enter again it uses
  // town_.Enter() and then State().
  BuildingWorkmenInfoPtr Enter(int building, int level = 1)
  {
    building_ = town_.Place(building, {10, 10})->decorId;
    town_.ack.profile->level = level;
    town_.Enter();
    return State();
  }
  static BuildingWorkmenInfoPtr State()
  {
    return BuildingWorkmenProxy::Instance()->GetBuildingWorkmenInfo(cell);
  }
  // Begins a product before the server has given it a number. The result is null if no slot can
  // take it.
  static SlotPtr Begin(int product)
  {
    return BuildingWorkmenProxy::Instance()->AddProduceToSlot(cell, product, -1);
  }
  // Puts a product that the server knows into its slot.
  static SlotPtr Put(const std::shared_ptr<Vo::BuildingProduceInfo>& record)
  {
    return Arg<SlotPtr>(BuildingWorkmenProxy::Instance()->ParseServerProduceInfo(record), 1);
  }
  // Applies the server's answer.
  SlotPtr Confirm(const SlotPtr& slot, int number, int product, int end) const
  {
    // The slot's id in the record leads the answer back to the slot where the product was begun.
    return Put(Record(number, product, 0, end, slot->slotId));
  }
  // Takes the building from building_, so a building has to be placed first.
  std::shared_ptr<Vo::BuildingProduceInfo> Record(int number, int product, int start, int end,
                                                  int slot = 0) const
  {
    Vo::BuildingProduceInfo record;
    record.prodId = number;
    record.produceId = product;
    record.startTime = start;
    record.endTime = end;
    record.decorId = building_;
    record.slotid = slot;
    return std::make_shared<Vo::BuildingProduceInfo>(record);
  }

  TestTown town_;
  int building_ = 0;
};

TEST_F(SlotsTest, MakesOneThingAfterTheOther)
{
  const auto state = Enter(bakery);
  ASSERT_TRUE(state);
  auto& queue = *state->slotQueue;
  // The two breads go into two slots. While both are still being made, a third one is refused with
  // null.
  const SlotPtr first = Begin(bread), second = Begin(bread);
  ASSERT_TRUE(first && second);
  EXPECT_EQ(Begin(bread), nullptr);
  EXPECT_EQ(queue.produceInex, 2);
  EXPECT_EQ(queue.CanShowSlots(), (std::vector{first, second}));
  EXPECT_EQ(first->workingProduce()->endTime, now + baking);  // the first product never ends later

  // The server's ends follow one another, 1060 and 1120, since the second bread waits for the
  // first.
  Confirm(first, 7, bread, now + baking);
  Confirm(second, 8, bread, now + 2 * baking);
  // An end equal to the current time counts as finished. The slot is idle from then on, although
  // the bread lies in it until it is harvested.
  ServerTime::Instance()->SetServerSecond(now + baking);
  EXPECT_EQ(first->slotState(), SlotState::Idle);
  // The slot that still works moves to the front, ahead of the idle one.
  EXPECT_EQ(queue.CanShowSlots(), (std::vector{second, first}));
  const auto done = BuildingWorkmenProxy::Instance()->GetDoneProduces(state);
  ASSERT_EQ(done.size(), 1u);
  EXPECT_EQ(done[0]->produceInfo()->prodId(), 7);
  first->HarvestProduct(done[0]);
  EXPECT_TRUE(first->produceList.empty());
}

TEST_F(SlotsTest, BeginsNothingMoreWhenThreeWaitForEachSlot)
{
  const auto state = Enter(bakery);
  for (int i = 0; i < 6; i++) {
    EXPECT_FALSE(state->slotQueue->isFull()) << i;
    const SlotPtr slot = Begin(bread);
    ASSERT_TRUE(slot) << i;
    // With its end at the current time the bread is finished at once, so it doesn't block the next
    // Begin but still takes up room. Two slots with three breads each are full after six rounds.
    Confirm(slot, i + 1, bread, now);
  }
  EXPECT_TRUE(state->slotQueue->isFull());
}

// In such a slot a product seems finished until the server answers, but it can't be collected yet.
TEST_F(SlotsTest, MakesThingsSideBySideInSlotsOfTheirOwn)
{
  const auto state = Enter(beeGarden);
  const SlotPtr first = Begin(honey), second = Begin(honey);
  ASSERT_TRUE(first && second);
  EXPECT_NE(first, second);
  EXPECT_EQ(Begin(honey), nullptr);
  EXPECT_TRUE(BuildingWorkmenProxy::Instance()->GetDoneProduces(state).empty());
  // The second product is confirmed while the first still waits, so the slot must be found by its
  // id. The record takes the place of the product begun here, and the slot holds one product, not
  // two.
  EXPECT_EQ(Confirm(second, 9, honey, now + baking), second);
  EXPECT_EQ(second->slotState(), SlotState::Working);
  EXPECT_EQ(second->produceList.size(), 1u);
}

TEST_F(SlotsTest, SellsFurtherSlots)
{
  const auto state = Enter(bakery, 2);
  auto& queue = *state->slotQueue;
  EXPECT_EQ(queue.CanShowSlots().size(), 2u);
  // The new level counts after the town is entered again, and the state is fetched anew. A third
  // slot is then shown, though it isn't unlocked yet.
  town_.ack.profile->level = 3;
  town_.Enter();
  const auto later = State();
  EXPECT_EQ(later->slotQueue->CanShowSlots().size(), 3u);
  // The price belongs to the next slot to unlock: 6 for the third, 10 for the fourth. At the limit
  // of four nothing is left to sell, so the entity is null.
  for (const int price : {6, 10}) {
    ASSERT_TRUE(later->currentUnlockEntity());
    EXPECT_EQ(later->currentUnlockEntity()->count, price);
    later->slotQueue->SetUnLockSlotNum(later->slotQueue->unLockSlotNum() + 1);
  }
  EXPECT_EQ(later->currentUnlockEntity(), nullptr);
  EXPECT_EQ(later->slotQueue->CanShowSlots().size(), 4u);
}

TEST_F(SlotsTest, LeavesOutWhatNobodyKnows)
{
  const auto state = Enter(bakery);
  EXPECT_EQ(state->produces.size(), 1u);
  // The slot itself still comes back, so the caller gets no null, but nothing was put into it.
  EXPECT_EQ(Put(Record(1, unknown, 0, now))->produceList.size(), 0u);
  EXPECT_EQ(WorkmenUtility::GetWorkmenConfig(unknown), nullptr);
  EXPECT_EQ(WorkmenUtility::GetServerDataHandler(4), nullptr);
}

// In a slot, products in the making come before finished ones. Products without a slot lie in the first one.
TEST_F(SlotsTest, PutsWhatTheServerKeepsIntoSlots)
{
  // Placed without Enter, because the records must be in the answer before the town is entered.
  building_ = town_.Place(bakery, {10, 10})->decorId;
  town_.ack.produceListNum["1"] =
      std::make_shared<Vo::ProduceQueueNumber>(Vo::ProduceQueueNumber{1, building_, 1});
  Vo::BuildingProduceArr queue{1, building_, {}};
  // Products 2 and 4 end after 1000 and get slots 0 and 1. The finished ones go on from there: 1
  // gets slot 2, and 3 starts over at slot 0, which then holds two.
  const struct {
    int number, start, end, slot;
  } products[] = {{1, 10, 20, 2}, {2, 30, now + 5, 0}, {3, 20, 30, 0}, {4, 40, now + 9, 1}};
  for (const auto& product : products) {
    const auto record = Record(product.number, bread, product.start, product.end);
    record->decorId = 0;  // the queue holds the number of their building
    const std::string key = std::to_string(product.number);
    town_.ack.produceInfoList[key] = record;
    queue.prodIdArr[key] = 1;
  }
  town_.ack.produceArrList["1"] = std::make_shared<Vo::BuildingProduceArr>(queue);
  town_.Enter();
  // Record left slotid at 0, so the other numbers were written into the answer's own records on
  // entering.
  for (const auto& product : products)
    EXPECT_EQ(town_.ack.produceInfoList.at(product.number)->slotid, product.slot) << product.number;
  const auto state = State();
  EXPECT_EQ(state->slotQueue->unLockSlotNum(), 3);
  EXPECT_EQ(state->slotQueue->slots[0]->produceList.size(), 2u);

  auto* const holder = BuildingWorkmenProxy::Instance();
  // A move that names another building than the one in the cell changes nothing. With the right
  // one, the same state object is found under the new cell.
  holder->MoveBuilding(cell, "20x20", beeGarden);
  EXPECT_EQ(State(), state);
  holder->MoveBuilding(cell, "20x20", bakery);
  EXPECT_EQ(holder->GetBuildingWorkmenInfo("20x20"), state);
}

}  // namespace
