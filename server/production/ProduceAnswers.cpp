// Answers "building.produce" and the other calls of workshops.

#include "config/data/buildings.h"
#include "net/records/making.h"
#include "net/records/town.h"
#include "platform/base/Random.h"
#include "server/core/Removed.h"
#include "server/items/Amounts.h"
#include "server/net/Answers.h"
#include "server/production/Slots.h"

namespace {

// A workshop of the caller with all its products.
class Workshop {
 public:
  // `cell` is the position of the first of the two arguments that name the building. Produce
  // passes 2, because its argument 1 is the recipe's place; the other calls pass 1. A building
  // without a workmen row or with an uncut ribbon is refused.
  Workshop(const Call& call, size_t cell) : call_(call), building_(call.Building(cell, cell + 1))
  {
    const auto* row = call.data().Find(&Vd_building_workmenConfig::workmenId, building_.buildingDefId);
    if (!row || !building_.cutRibbon) throw Refused{};
    row_ = row;
  }

  const Vd_building_workmenConfig& kind() const { return *row_; }
  int number() const { return building_.decorId; }
  // Creates an empty queue at first use and returns the stored one, so changes through the
  // reference last.
  Vo::BuildingProduceArr& Queue() const
  {
    auto& queue = call_.town.state.produceArrList[number()];
    if (!queue)
      queue =
          std::make_shared<Vo::BuildingProduceArr>(Vo::BuildingProduceArr{call_.town.userId(), number(), {}});
    return *queue;
  }
  // Needs both the record and an entry in this workshop's queue. The reference leads to the stored
  // record, which lets Hurry change its times.
  Vo::BuildingProduceInfo& Product(int prodId) const
  {
    const std::string key = std::to_string(prodId);
    auto* product = call_.town.state.produceInfoList.Get(key);
    if (!product || !Queue().prodIdArr.contains(key)) throw Refused{};
    return **product;
  }
  // Every queued product is looked up, so a single id without a record makes this refuse. That is
  // why Accept and the arrival handler erase from both places.
  auto slots() const
  {
    std::vector<Vo::BuildingProduceInfo*> products;
    for (const auto& [key, place] : Queue().prodIdArr) products.push_back(&Product(Town::ItemOf(key)));
    return Slots(call_.town, *row_, SlotsOf(call_.town, number())->queueNumber, products,
                 &Vo::BuildingProduceInfo::endTime);
  }

  static std::shared_ptr<Vo::ProduceQueueNumber>& SlotsOf(Town& town, int building)
  {
    auto& slots = town.state.produceListNum[building];
    if (!slots)
      slots = std::make_shared<Vo::ProduceQueueNumber>(Vo::ProduceQueueNumber{town.userId(), building, 0});
    return slots;
  }

 private:
  const Call& call_;
  const Vo::Building& building_;
  const Vd_building_workmenConfig* row_;
};

// The items that one product gives.
Vo::IntMap Yield(const Vd_building_produceConfig& recipe)
{
  // Each of the four outputs is drawn on its own, so one product can give several kinds of items
  // or none at all. A probability of 0 never gives anything.
  Vo::IntMap yield;
  const auto add = [&](const std::string& entityId, int lowest, int highest, double probability) {
    if (Random::Float(0, 1) < probability) Amounts::Add(yield, entityId, Random::Int(lowest, highest + 1));
  };
  add(recipe.productId_1, recipe.productLimitLower_1, recipe.productLimitHigher_1,
      recipe.productProbability_1);
  add(recipe.productId_2, recipe.productLimitLower_2, recipe.productLimitHigher_2,
      recipe.productProbability_2);
  add(recipe.productId_3, recipe.productLimitLower_3, recipe.productLimitHigher_3,
      recipe.productProbability_3);
  add(recipe.productId_4, recipe.productLimitLower_4, recipe.productLimitHigher_4,
      recipe.productProbability_4);
  return yield;
}

Reply Produce(const Call& call)
{
  const Workshop workshop(call, 2);
  const Vd_building_workmenConfig& kind = workshop.kind();
  const int place = call.Number(1);
  // The place comes from the caller, so it is checked against both lists before it is used as an
  // index. The shorter list sets the limit.
  if (place < 0 ||
      place >= static_cast<int>(std::min(kind.produceLists.size(), kind.produceListUnlocks.size())) ||
      kind.produceListUnlocks[place] > call.town.state.profile->level)
    throw Refused{};
  const auto* recipe = call.data().Find(&Vd_building_produceConfig::produceId, kind.produceLists[place]);
  if (!recipe) throw Refused{};
  // Has to come before the payment, since it refuses when there is no room. With 2 slots, a third
  // unfinished product is refused, and so is a seventh product while six are there, finished ones
  // included.
  const int start = workshop.slots().Start(call.Time(4));
  call.town.Pay(Amounts::Of(*recipe, "requireId_", "requireCount_"));

  Vo::BuildingProduceInfo product;
  product.prodId = call.town.NewNumber();
  product.userId = call.town.userId();
  product.produceId = recipe->produceId;
  product.workmenId = kind.workmenId;
  product.produceType = kind.produceType;
  product.startTime = start;
  product.endTime = start + recipe->produceTime;
  // The items are drawn now and saved with the product; Accept hands out just these and draws
  // nothing.
  product.produce = Yield(*recipe);
  // Uses the upper limit of the first output, not the amount drawn: exp 5 with a limit of 3 gives
  // 15, even if only one item comes out. A limit of 0 counts as 1.
  product.exp = recipe->exp * std::max(recipe->productLimitHigher_1, 1);
  product.decorId = workshop.number();
  const std::string key = std::to_string(product.prodId);
  // The town and the reply share this one record.
  const auto record = std::make_shared<Vo::BuildingProduceInfo>(product);
  call.town.state.produceInfoList[key] = record;
  Vo::IntMap& queue = workshop.Queue().prodIdArr;
  queue[key] = static_cast<int>(queue.size()) + 1;
  call.town.Did(MissionConditionType::ProduceProduct, recipe->produceId);
  return {{"produceInfo", record}, {"produceQueue", workshop.Queue()}};
}

Reply SpeedUp(const Call& call)
{
  const Workshop workshop(call, 1);
  // When products are made one after another, the later ones move up. If one runs from 0 to 100
  // and the next from 100 to 200, hurrying the first at 40 pays for 60 seconds and moves the next
  // to 40 until 140.
  workshop.slots().Hurry(workshop.Product(call.Number(3)), call.Time(5));
  return {};
}

Reply UnlockQueue(const Call& call)
{
  // Buy raises the stored slot number through a reference, so nothing has to be written back here.
  Workshop(call, 1).slots().Buy();
  return {};
}

Reply Accept(const Call& call)
{
  const Workshop workshop(call, 1);
  // A copy, because the record is erased below and produceId is still needed after that.
  const Vo::BuildingProduceInfo product = workshop.Product(call.Number(3));
  if (!call.HasPassed(product.endTime, 4)) throw Refused{};
  call.town.Harvest(product.produce);
  call.town.Add(Town::experience, product.exp);
  const std::string key = std::to_string(product.prodId);
  workshop.Queue().prodIdArr.erase(key);
  call.town.state.produceInfoList.erase(key);
  call.town.Did(MissionConditionType::CollectProduct, product.produceId);
  return {};
}

REGISTER Answers{{"building.produce", Produce},
                 {"building.produceUpSpeed", SpeedUp},
                 {"building.queueUnlock", UnlockQueue},
                 {"building.acceptProduce", Accept}};

// Drops products whose recipe is gone from the game data, together with their queue entries, so
// that slots() doesn't meet an id without a record.
REGISTER OnArrival{[](World& world, Town& town) {
  auto& products = town.state.produceInfoList;
  for (const auto& [id, product] : Removed(world.data, products, &Vo::BuildingProduceInfo::produceId,
                                           &Vd_building_produceConfig::produceId)) {
    products.erase(id);
    for (const auto& [workshop, queue] : town.state.produceArrList) queue->prodIdArr.erase(id);
  }
}};

// The game needs to know the number of slots for each workshop.
REGISTER OnArrival{[](World& world, Town& town) {
  // SlotsOf is called only for its side effect: it stores a record with 0 bought slots where there
  // is none.
  for (const auto& [key, building] : town.state.buildingList) {
    if (world.data.Find(&Vd_building_workmenConfig::workmenId, building->buildingDefId))
      Workshop::SlotsOf(town, building->decorId);
  }
}};

}  // namespace
