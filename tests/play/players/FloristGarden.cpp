// Beds and trees.

#include <algorithm>
#include <optional>

#include "config/ConfigManager.h"
#include "config/data/ground.h"
#include "farm/FlowerCtrller.h"
#include "farm/LandCtrller.h"
#include "farm/PlantIconDisp.h"
#include "farm/ThanksLetter.h"
#include "farm/TreeProxy.h"
#include "items/goods/ID.h"
#include "items/town/BuildingProxy.h"
#include "platform/scene/Scene.h"
#include "tests/play/game/Ids.h"
#include "tests/play/game/Sight.h"
#include "tests/play/players/Florist.h"

namespace {

using namespace Ids;
// Harvests, sows and looks after the trees, mostly in the same way: find the cells in the game's
// data, tap one to open its tools, and drag a tool or a seed over the cells in a single swipe.
// When the tap fails, the cell goes into hidden_, which these methods share, so that the next call
// begins elsewhere. Did records the attempt and tells the caller whether it worked. Thank needs
// only a tap on a sign.
const std::string top = Sight::top, seeds = top + "PlantUI/Menu/Frame/";

// All trees, or only those with this status.
std::vector<Grid> Trees(std::optional<BuildableObject::ObjectStatus> status)
{
  std::vector<Grid> cells;
  for (const auto& info : BuildingProxy::Instance()->All()) {
    const auto tree = TreeProxy::Instance()->GetTree(info->startGrid);
    if (tree && (!status || tree->Status() == *status)) cells.push_back(info->startGrid);
  }
  return cells;
}

}  // namespace

bool Florist::Cut()
{
  std::vector<Target> way{top + "PlantUI/Scissors/Scissor"};
  // Crops look ripe a little too early, so check the time.
  const auto ripe = PlantProxy::Instance()->FindAll(
      [](const PlantInfo& plant) { return plant.RemainingProgressTime() == 0; });
  int room = ripe.empty() ? 0 : Supplies::RoomFor(ripe[0]->cropConfig->seedId);
  for (const auto& plant : ripe) {
    room -= plant->cropConfig->cropCount;
    // Room is used up even by a bed that doesn't fit. With room for 5 and crops of 2, 2 and 2 it
    // goes 3, 1, -1, so two beds are cut and those after them wait.
    if (room >= 0) way.push_back(plant->startGrid + Grid(1, 1));
  }
  // A house may hide one of them. Begin with a visible one; the others are cut with it.
  const auto seen =
      std::ranges::find_if(ripe, [this](const auto& one) { return !hidden_.contains(one->startGrid); });
  if (way.size() < 2 || seen == ripe.end()) return false;
  const Grid tapped = (*seen)->startGrid;
  return Did("harvest", Do({[&] {
                              const Result isThere = game_.Tap(FlowerCtrller::At(tapped));
                              if (!isThere) hidden_.insert(tapped);
                              return isThere;
                            },
                            [&] { return game_.Sees("PlantUI"); }, [&] { return game_.Swipe(way); }}));
}

bool Florist::Pick()
{
  constexpr int apple = 40040001;
  std::vector<Target> way{top + "PlantUI/Scissors/Scissor"};
  int room = Supplies::RoomFor(apple);
  Grid first;
  for (const Grid& cell : Trees(BuildableObject::ObjectStatus::Completed)) {
    // Unlike a bed, a hidden tree is left out of the swipe too.
    if (hidden_.contains(cell)) continue;
    // The first tree of the path is also the one to tap. Room only shrinks, so if this one doesn't
    // fit, no later one does.
    if (way.size() == 1) first = cell;
    room -= TreeProxy::Instance()->GetTree(cell)->tree->fruitCount;
    if (room >= 0) way.push_back(cell);
  }
  if (way.size() < 2) return false;
  return Did("fruit", Do({[&] {
                            const Result isThere = game_.Tap(Sight::Thing(first));
                            if (!isThere) hidden_.insert(first);
                            return isThere;
                          },
                          [&] { return game_.Sees("PlantUI"); }, [&] { return game_.Swipe(way); }}));
}

// Thanks friends for their water. Their signs cover what stands behind the tree.
bool Florist::Thank()
{
  for (const auto& letter : Scene::FindComponents<ThanksLetter>()) {
    // A sign that can't be tapped is passed over without being counted as a failure, and one call
    // answers one sign.
    if (letter->Sign->activeInScene() && game_.Tap(letter->Sign))
      return Did("thanks", testing::AssertionSuccess());
  }
  return false;
}

// Asks friends for water while they may give some. Otherwise it removes the withered tree.
bool Florist::CareForTrees()
{
  for (const Grid& cell : Trees({})) {
    const TreeInfoPtr tree = TreeProxy::Instance()->GetTree(cell);
    if (hidden_.contains(cell)) continue;
    if (tree->GetStatus() != TreeInfo::TreeStatus::DieAway || tree->IsMarkAsRequestSent()) continue;
    const bool canAsk = Supplies::CanGetWater(*tree);
    // With neither water to ask for nor an axe, this tree has to wait, and the next one is looked
    // at.
    if (!canAsk && Supplies::Owned(axe) < 1) continue;
    const std::string tool = top + "TreeUI/Tools/" + (canAsk ? "Seek" : "Axe");
    return Did(canAsk ? "call for water" : "felling", Do({[&] {
                                                            const Result isThere =
                                                                game_.Tap(Sight::Thing(cell));
                                                            if (!isThere) hidden_.insert(cell);
                                                            return isThere;
                                                          },
                                                          [&] { return game_.Sees("TreeUI"); },
                                                          [&] {
                                                            game_.Rest(0.5);
                                                            return game_.Swipe({tool, cell});
                                                          }}));
  }
  return false;
}

// First the flowers that are needed. Otherwise, at night those that take long, and during the day some of
// each, as orders need different ones.
const Vd_plant_cropConfig* Florist::ChooseSeed() const
{
  constexpr int hour = 3600, quick = 300;
  const int patience = isNight_ ? 8 * hour : hour;
  const Vd_plant_cropConfig* best = nullptr;
  double bestWorth = 0;
  for (const auto* seed : ConfigManager::FindAll(&Vd_plant_cropConfig::type, ID::ItemSubType(bed))) {
    const int item = seed->seedId, missing = supplies_.Missing(item);
    // The limit on growth holds for needed flowers too: one that takes two hours isn't sown by
    // day, only at night.
    if (!PlantIconDisp::IsAvailable(*seed) || Supplies::Owned(item) < 1 || seed->growth > patience) continue;
    // Scarce flowers are worth more: with none to spare or coming it is 1, with four it is 0.2.
    double worth = 1.0 / (1 + std::max(0, supplies_.Spare(item) + supplies_.Coming(item)));
    if (missing > 0) {
      // This outranks every other worth, as eight hours at night give at most 28800. Among needed
      // flowers the one that lacks most wins.
      worth = 1e6 + missing;
    } else if (isNight_) {
      // Eight hours with three to spare give 7200, which beats one hour with none, 3600.
      worth *= seed->growth;
    } else if (seed->growth > quick) {
      continue;
    }
    if (worth > bestWorth) std::tie(best, bestWorth) = std::pair(seed, worth);
  }
  return best;
}

bool Florist::Sow()
{
  std::vector<Grid> beds;
  for (const auto& info : BuildingProxy::Instance()->GetBuildingListByBuildingDefId(bed)) {
    if (!PlantProxy::Instance()->GetPlant(info->startGrid)) beds.push_back(info->startGrid);
  }
  const auto* seed = beds.empty() ? nullptr : ChooseSeed();
  if (!seed) return false;
  constexpr int atNight = 4;  // beds for each kind, so that there are all kinds in the morning
  int count = std::min(static_cast<int>(beds.size()), Supplies::Owned(seed->seedId));
  const int missing = supplies_.Missing(seed->seedId);
  // Use only as many beds as needed for flowers that take long.
  const int needed = (std::max(missing, 0) + seed->cropCount - 1) / seed->cropCount;
  // The beds needed are rounded up: 7 missing at 3 per bed make 3. At night the limit is at least
  // 4, so here 4, but 18 missing take 6.
  if (isNight_) count = std::min(count, std::max(needed, atNight));
  if (!isNight_ && missing > 0) count = std::min(count, needed);
  // Sorts the beds into a winding path, so that the swipe needn't jump back at the end of a row.
  // Rows whose Y divides by 4 go up in X, the others down: Y 4 with X 2, 4 is followed by Y 6 with
  // X 4, 2.
  std::sort(beds.begin(), beds.end(), [](const Grid& a, const Grid& b) {
    return std::pair(a.Y(), a.Y() % 4 ? -a.X() : a.X()) < std::pair(b.Y(), b.Y() % 4 ? -b.X() : b.X());
  });
  // Holds the place of the seed's picture, which is known only once the menu is open.
  std::vector<Target> way{Vec2()};
  for (int i = 0; i < count; i++) way.push_back(beds[static_cast<size_t>(i)] + Grid(1, 1));
  // A house may hide some of the beds. Begin with a visible one; the others are sown with it.
  const auto seen = std::ranges::find_if(beds, [this](const Grid& one) { return !hidden_.contains(one); });
  if (seen == beds.end()) return false;
  const Grid tapped = *seen;
  return Did("sowing", Do({[&] {
                             const Result isThere = game_.Tap(LandCtrller::At(tapped));
                             if (!isThere) hidden_.insert(tapped);
                             return isThere;
                           },
                           [&] {
                             const Result opens = game_.Sees("PlantUI");
                             // The tap may have hit something in front of the bed, so a menu that
                             // stays shut also marks it as hidden.
                             if (!opens) hidden_.insert(tapped);
                             return opens;
                           },
                           [&] {
                             // The seed may be on a page before or after the one shown, so turn up
                             // to six pages on and then up to six back, and stop as soon as it is
                             // in sight.
                             for (int page = 0; page < 12 && !Sight::Picture(seeds + "List", seed->seedId);
                                  page++)
                               game_.Tap(seeds + (page < 6 ? "On" : "Before"));
                             const auto picture = Sight::Picture(seeds + "List", seed->seedId);
                             if (!picture) return testing::AssertionFailure() << "no such seed in the menu";
                             way[0] = picture->parent();
                             return game_.Swipe(way);
                           }}));
}
