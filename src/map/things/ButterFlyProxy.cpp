/*
 * Keeps the butterflies in step with the planted field beds. A refresh only starts a short wait,
 * and further ones during it are dropped. `Regroup` then reads the beds from the map, joins
 * touching ones into groups and compares these with the present swarms. A swarm whose group is
 * unchanged flies on undisturbed, a new group gets its own butterflies, and the remaining swarms
 * are destroyed.
 */
#include "map/things/ButterFlyProxy.h"

#include <algorithm>
#include <map>

#include "core/grid/CommonItemID.h"
#include "core/news/SessionParts.h"
#include "core/time/Defer.h"
#include "core/time/TownStay.h"
#include "map/ground/MapCtrller.h"
#include "map/things/ButterFly.h"
#include "render/MapLayersProxy.h"

namespace {

REGISTER SessionParts::Step(SessionStep::MakeButterflies,
                            [](const GameInitAck*) { ButterFlyProxy::Automatic()->RefreshButterFly(); });
REGISTER SessionParts::Step(SessionStep::ClearMap, [](const GameInitAck*) {
  for (const GameMode mode : {GameMode::Self, GameMode::Other})
    ButterFlyProxy::Same(mode)->DestroyAllButterFly();
});

// Whether two beds touch along an edge.
bool AreNeighbours(const ButterFlyProxy::Bed& a, const ButterFlyProxy::Bed& b)
{
  // End cells belong to the bed, so a bed that ends at 3 is followed by one that starts at 4.
  const auto follows = [](int end, int start) { return end + 1 == start; };
  const bool besideX = follows(a.end.X(), b.start.X()) || follows(b.end.X(), a.start.X());
  const bool besideY = follows(a.end.Y(), b.start.Y()) || follows(b.end.Y(), a.start.Y());
  const bool sharesX = a.start.X() <= b.end.X() && b.start.X() <= a.end.X();
  const bool sharesY = a.start.Y() <= b.end.Y() && b.start.Y() <= a.end.Y();
  // The beds must also overlap on the other axis. A bed from (0, 0) to (1, 1) touches one from (2,
  // 1) to (3, 2), but meets one from (2, 2) to (3, 3) only at a corner, which doesn't count.
  return (besideX && sharesY) || (besideY && sharesX);
}

Vec2 MiddleOf(const ButterFlyProxy::Group& flowers)
{
  Vec2 sum;
  for (const Grid& cell : flowers) sum = sum + cell.Position();
  return sum / static_cast<float>(flowers.size());
}

}  // namespace

// Grows each group from one bed by adding neighbours of neighbours until none is left. In a row A,
// B, C all three end up together, though A and C don't touch. A bed leaves `left` when it is
// reached, so it lands in exactly one group.
std::vector<ButterFlyProxy::Group> ButterFlyProxy::GroupsOf(const std::vector<Bed>& beds)
{
  std::vector<Group> groups;
  std::vector<Bed> left = beds;
  while (!left.empty()) {
    std::vector<Bed> reached{left.back()};
    left.pop_back();
    // `reached` grows inside this loop, so it is walked by index; iterators could become invalid.
    for (size_t i = 0; i < reached.size(); i++) {
      const Bed from = reached[i];
      const auto near =
          std::partition(left.begin(), left.end(), [&](const Bed& bed) { return !AreNeighbours(from, bed); });
      reached.insert(reached.end(), near, left.end());
      left.erase(near, left.end());
    }
    Group group;
    for (const Bed& bed : reached) group.push_back(bed.start);
    // The order in which beds are reached can vary. Sorted groups can be compared with `==` in
    // `Regroup`.
    std::sort(group.begin(), group.end(),
              [](const Grid& a, const Grid& b) { return std::pair(a.X(), a.Y()) < std::pair(b.X(), b.Y()); });
    groups.push_back(group);
  }
  return groups;
}

void ButterFlyProxy::RefreshButterFly()
{
  constexpr float soon = 0.5f;  // seconds; one swipe may cut many flowers
  if (std::exchange(isWaiting_, true)) return;
  Defer::Seconds(soon, {TownStay::Now(), [this] { Regroup(); }});
}

void ButterFlyProxy::Regroup()
{
  // Cleared before the check for a map, so that a run without one doesn't block later refreshes.
  isWaiting_ = false;
  if (!MapCtrller::I) return;
  std::map<std::pair<int, int>, Grid> ends;  // the last cell of each bed, by its first cell
  for (const auto& bed :
       MapCtrller::I->GetThingsOnMap([](const ThingOnMap& thing) { return thing.Type == ThingType::Field; }))
    ends[{bed->Start.X(), bed->Start.Y()}] = bed->End;
  std::vector<Bed> planted;
  for (const Grid& flower : MapCtrller::I->GetAllFlowersGrids(CommonItemID::FieldFlower_SubType)) {
    // A flower counts only if a bed starts on its cell. Taking the bed out of the map means that a
    // cell listed twice is used once.
    const auto bed = ends.extract({flower.X(), flower.Y()});
    if (bed) planted.push_back({flower, bed.mapped()});
  }
  std::vector<Swarm> stay;
  for (const Group& flowers : GroupsOf(planted)) {
    const auto same = std::find_if(swarms_.begin(), swarms_.end(), [&](const Swarm& swarm) {
      return swarm.root && swarm.flowers == flowers;
    });
    if (same != swarms_.end()) {
      stay.push_back(*same);
      // Swarms that stay are taken out here, so the call to `DestroyAllButterFly` below hits only
      // those whose group is gone.
      swarms_.erase(same);
      continue;
    }
    const auto root =
        Object::New("Butterflies", MapLayersProxy::Instance()->GetLayerRoot(PutItemLayer::Building));
    root->localPosition = Vec3(MiddleOf(flowers));
    for (const char* colour : {"pink", "yellow"}) ButterFly::New(root, colour, flowers);
    stay.push_back({flowers, root});
  }
  DestroyAllButterFly();
  swarms_ = stay;
}

void ButterFlyProxy::DestroyAllButterFly()
{
  isWaiting_ = false;
  for (const Swarm& swarm : std::exchange(swarms_, {})) {
    if (swarm.root) swarm.root->Destroy();
  }
}
