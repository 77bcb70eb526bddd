// Answers "flower.make" and the other calls of flower tables.

#include <algorithm>

#include "config/data/items.h"
#include "net/records/making.h"
#include "net/records/town.h"
#include "server/core/Removed.h"
#include "server/net/Answers.h"
#include "server/production/Slots.h"

namespace {

// A flower table of the caller, with all its bouquets, finished or not.
class Table {
 public:
  // Refuses a building that is no flower workbench or whose ribbon isn't cut, so the other methods
  // can use row_ without a null check.
  explicit Table(const Call& call) : call_(call), building_(call.Building(1, 2))
  {
    row_ = call.data().Find(&Vd_flower_workbenchConfig::flowerWorkbenchId, building_.buildingDefId);
    if (!row_ || !building_.cutRibbon) throw Refused{};
  }

  const Vd_flower_workbenchConfig& kind() const { return *row_; }
  int number() const { return building_.decorId; }
  // The reference leads into the town's state, so what a caller adds or erases is kept. The first
  // call for a table stores an empty queue; table 7 has the key "7_0".
  Vo::FlowerQueue& Queue() const
  {
    auto& queue = call_.town.state.flowerQueueList[std::to_string(number()) + "_0"];
    if (!queue) queue = std::make_shared<Vo::FlowerQueue>(Vo::FlowerQueue{call_.town.userId(), number(), {}});
    return *queue;
  }
  // The id has to be in the town's list and also in the queue of this table, so a bouquet on
  // another table is refused.
  Vo::FlowerProduceInfo& Bouquet(const std::string& id) const
  {
    auto* bouquet = call_.town.state.flowerProduceList.Get(id);
    if (!bouquet || !Queue().produceArray.contains(id)) throw Refused{};
    return **bouquet;
  }
  // Slots gets pointers to the stored bouquets and a reference to the stored slot number, so Hurry
  // and Buy change the town itself. A queued id without a bouquet makes this throw, so both have
  // to be added and erased together.
  auto slots() const
  {
    std::vector<Vo::FlowerProduceInfo*> all;
    for (const auto& [id, place] : Queue().produceArray) all.push_back(&Bouquet(id));
    return Slots(call_.town, *row_, SlotsOf(call_.town, number()).queueNum, all,
                 &Vo::FlowerProduceInfo::finishTime);
  }

  // Static because the arrival handler below needs it without a call. A new record starts with 0
  // bought slots.
  static Vo::FlowerBuilding& SlotsOf(Town& town, int table)
  {
    auto& slots = town.state.flowerBuildingList[table];
    if (!slots) slots = std::make_shared<Vo::FlowerBuilding>(Vo::FlowerBuilding{town.userId(), table, 0});
    return *slots;
  }

 private:
  const Call& call_;
  const Vo::Building& building_;
  const Vd_flower_workbenchConfig* row_;
};

const Vd_flower_arrangementConfig& RecipeOf(const Call& call, int bouquet)
{
  const auto* recipe = call.data().Find(&Vd_flower_arrangementConfig::flowerArrangementId, bouquet);
  if (!recipe) throw Refused{};
  return *recipe;
}

// Joins the eight groups in order and drops entries that are 0 or less: groups {5, 0} and {7} give
// {5, 7}. Make compares this list with the caller's, so order and repeats count.
std::vector<int> PartsOf(const Vd_flower_arrangementConfig& recipe)
{
  std::vector<int> parts;
  for (const auto* group :
       {&recipe.flowerRequirement_1s, &recipe.flowerRequirement_2s, &recipe.flowerRequirement_3s,
        &recipe.flowerRequirement_4s, &recipe.flowerRequirement_5s, &recipe.flowerRequirement_6s,
        &recipe.flowerRequirement_7s, &recipe.flowerRequirement_8s})
    std::ranges::copy_if(*group, std::back_inserter(parts), [](int part) { return part > 0; });
  return parts;
}

Reply Make(const Call& call)
{
  const Table table(call);
  const auto& recipe = RecipeOf(call, call.Number(3));
  const auto& offered = table.kind().flowerArrangementLists;
  // A recipe that this table doesn't offer gets the place offered.size(), which the next check
  // refuses.
  const auto place =
      static_cast<size_t>(std::ranges::find(offered, recipe.flowerArrangementId) - offered.begin());
  // The bounds come first because the place then serves as an index into produceListUnlocks, which
  // may be the shorter list.
  if (place >= std::min(offered.size(), table.kind().produceListUnlocks.size()) ||
      table.kind().produceListUnlocks[place] > call.town.state.profile->level ||
      call.Numbers(4) != PartsOf(recipe))
    throw Refused{};
  // Start refuses when the table has no room, so it has to run before any parts are taken.
  const int start = table.slots().Start(call.Time(5));
  for (const int id : PartsOf(recipe)) {
    const auto* part = call.data().Find(&Vd_flower_partConfig::flowerArrangementPartId, id);
    if (part) call.town.Take(part->flowerId, part->flowerCount);
  }

  const auto bouquet = std::make_shared<Vo::FlowerProduceInfo>();
  bouquet->produceId = call.town.NewNumber();
  bouquet->userId = call.town.userId();
  bouquet->flowerArrangementId = recipe.flowerArrangementId;
  bouquet->finishTime = start + recipe.produceTime;
  bouquet->decorId = table.number();
  const std::string id = std::to_string(bouquet->produceId);
  call.town.state.flowerProduceList[id] = bouquet;
  Vo::IntMap& queue = table.Queue().produceArray;
  // The right side is evaluated before the entry is added, so the first bouquet in an empty queue
  // gets 1.
  queue[id] = static_cast<int>(queue.size()) + 1;

  // Counts the bouquets begun with this recipe, not the ones collected.
  auto& made = call.town.state.flowerArrangementList[recipe.flowerArrangementId];
  if (!made)
    made = std::make_shared<Vo::FlowerArrangement>(
        Vo::FlowerArrangement{call.town.userId(), recipe.flowerArrangementId, 0});
  made->count++;
  call.town.Did(MissionConditionType::ProduceFlowerArrangement, recipe.flowerArrangementId);
  const Vo::MapOf<Vo::FlowerQueue> queues{
      {std::to_string(table.number()) + "_0", std::make_shared<Vo::FlowerQueue>(table.Queue())}};
  return {{"flowerQueueList", queues}, {"flowerProduceInfo", bouquet}};
}

Reply SpeedUpBouquet(const Call& call)
{
  const Table table(call);
  // Bouquet refuses ids of other tables, and Hurry refuses a bouquet that is already finished,
  // both before anything is paid.
  table.slots().Hurry(table.Bouquet(std::to_string(call.Number(3))), call.Time(5));
  return {};
}

Reply UnlockSlot(const Call& call)
{
  Table(call).slots().Buy();
  return {};
}

Reply Finish(const Call& call)
{
  const Table table(call);
  const std::string id = std::to_string(call.Number(3));
  const Vo::FlowerProduceInfo bouquet = table.Bouquet(id);
  if (!call.HasPassed(bouquet.finishTime, 4)) throw Refused{};
  const auto& recipe = RecipeOf(call, bouquet.flowerArrangementId);
  call.town.Harvest({{std::to_string(recipe.itemDefId), recipe.productCount}});
  // A productCount of 3 gives three times the experience; 0 still gives it once.
  call.town.Add(Town::experience, recipe.exp * std::max(recipe.productCount, 1));
  table.Queue().produceArray.erase(id);
  call.town.state.flowerProduceList.erase(id);
  call.town.Did(MissionConditionType::CollectFlowerArrangement, recipe.flowerArrangementId);
  return {};
}

REGISTER Answers{{"flower.make", Make},
                 {"flower.payForSpeedUp", SpeedUpBouquet},
                 {"flower.unlockQueue", UnlockSlot},
                 {"flower.finish", Finish}};

// A bouquet whose recipe has left the game data could never be collected, because Finish needs the
// recipe, and it would go on taking up room. Its id must leave the queues too, or slots() would
// refuse every call for that table.
REGISTER OnArrival{[](World& world, Town& town) {
  auto& bouquets = town.state.flowerProduceList;
  for (const auto& [id, bouquet] : Removed(world.data, bouquets, &Vo::FlowerProduceInfo::flowerArrangementId,
                                           &Vd_flower_arrangementConfig::flowerArrangementId)) {
    bouquets.erase(id);
    for (const auto& [table, queue] : town.state.flowerQueueList) queue->produceArray.erase(id);
  }
}};

// The game needs to know the number of slots for each table.
REGISTER OnArrival{[](World& world, Town& town) {
  for (const auto& [key, building] : town.state.buildingList) {
    if (world.data.Find(&Vd_flower_workbenchConfig::flowerWorkbenchId, building->buildingDefId))
      Table::SlotsOf(town, building->decorId);
  }
}};

}  // namespace
