/*
 * Spreads the listed things between LayerMaxZ at the back and LayerMinZ at the front. SortAll
 * orders everything anew, while SortMovingThings and SortStaticThing try to fit things into gaps
 * between the others and fall back to SortAll when there is no room. All of them read the places
 * through AddPlaces. The static places of the last full sort are kept, to notice when that order
 * no longer holds.
 */
#include "render/ThingDepthManager.h"

#include <algorithm>

#include "core/grid/CommonItemID.h"
#include "core/grid/MapConst.h"
#include "platform/base/Clock.h"
#include "platform/base/Guard.h"

REFLECT(ThingDepthManager, Component)

namespace {

constexpr float movingInterval = 0.2f;
// Insert asks for a gap of twice this, so a thing put in the middle keeps at least this distance
// on both sides.
constexpr float leastStep = 0.00002f;

}  // namespace

void ThingDepthManager::AddStaticThing(ISortableThing* thing, bool sortImmediately, bool)
{
  if (!thing) return;
  Add(statics_, thing);
  if (sortImmediately) SortStaticThing(thing);
}

void ThingDepthManager::AddMovingThing(ISortableThing* thing, bool)
{
  // A thing that is already moving keeps its position in the list, while a static one changes
  // lists in Add.
  if (!thing || Has(movings_, thing)) return;
  Add(movings_, thing);
}

void ThingDepthManager::Add(Things& things, ISortableThing* thing)
{
  // Removing it first keeps a thing from being in both lists or twice in one. It also clears the
  // failure mark, so a new failure is logged again.
  DelThing(thing);
  things.push_back(thing);
  listed_.insert(thing);
  // The parts of a thing must lie closer together than two things next to each other.
  Guard(typeid(*thing), [thing] {
    if (const auto object = thing->transform()) object->drawsTogether = true;
  });
}

void ThingDepthManager::DelThing(ISortableThing* thing)
{
  if (listed_.erase(thing) == 0) return;
  failed_.erase(thing);
  Remove(statics_, thing);
  Remove(movings_, thing);
}

void ThingDepthManager::ResetThings()
{
  statics_.clear();
  movings_.clear();
  listed_.clear();
  failed_.clear();
  SortCompleteCallback.clear();
  nextSort_ = Clock::time + movingInterval;
}

void ThingDepthManager::Update()
{
  if (Clock::time < nextSort_) return;
  nextSort_ = Clock::time + movingInterval;
  if (!movings_.empty()) SortMovingThings();
}

bool ThingDepthManager::Has(const Things& things, const ISortableThing* thing)
{
  return std::any_of(things.begin(), things.end(),
                     [thing](const auto& other) { return other.get() == thing; });
}

void ThingDepthManager::Remove(Things& things, const ISortableThing* thing)
{
  // Entries whose thing no longer exists are cleared out along the way.
  std::erase_if(things, [thing](const auto& other) { return !other || other.get() == thing; });
}

std::optional<ThingDepthManager::Placed> ThingDepthManager::PlaceOf(const ISortableThing& thing)
{
  const auto start = thing.sGrid(), end = thing.eGrid();
  const Ref<Object> object = thing.transform();
  if (!start || !end || !object) return {};
  // The record may name a cell outside the map, so keep it within these limits.
  const auto held = [](int cell) { return std::clamp(cell, -MapConst::MapWidth, 2 * MapConst::MapWidth); };
  const int x = held(start->X()), y = held(start->Y());
  // An end before the start is raised to it: a start of (5, 7) and an end of (3, 9) give 5, 7, 5,
  // 9.
  return Placed{object,
                {x, y, std::max(x, held(end->X())), std::max(y, held(end->Y())), thing.priority()},
                object->position().z};
}

void ThingDepthManager::AddPlaces(const Things& things, Places& places, const ISortableThing* except)
{
  for (const auto& thing : things) {
    if (!thing || thing.get() == except) continue;
    // A thing that throws loses only its own place in this sort; the others are still sorted.
    try {
      if (const auto place = PlaceOf(*thing)) places.push_back(*place);
    } catch (...) {
      if (failed_.insert(thing.get()).second) ReportError(typeid(*thing));
    }
  }
}

void ThingDepthManager::SetDepth(Placed& thing, float z)
{
  if (thing.object->position().z != z) thing.object->SetPosition({thing.object->position().xy(), z});
  // The depth is read back because SortMovingThings later compares it exactly with what the object
  // reports. A value that differs by rounding would cause a full sort each time.
  thing.z = thing.object->position().z;
}

void ThingDepthManager::SortAll()
{
  Places places;
  AddPlaces(statics_, places);
  // Static things come first in the list, so this number is where the moving ones begin and are
  // cut off below.
  const size_t standing = places.size();
  AddPlaces(movings_, places);
  std::vector<DepthOrder::Footprint> footprints;
  for (const Placed& thing : places) footprints.push_back(thing.footprint);
  const auto order = DepthOrder::FrontToBack(footprints);
  constexpr float range = CommonItemID::LayerMinZ - CommonItemID::LayerMaxZ;
  const auto count = static_cast<float>(order.size());
  for (size_t i = 0; i < order.size(); i++) {
    const float place = count - static_cast<float>(i);  // counted from the back
    // With three things the front one lies 3/4 of the way from LayerMaxZ to LayerMinZ, the next
    // 2/4 and the last 1/4. Dividing by count + 1 leaves room at both ends for Insert.
    SetDepth(places[order[i]], CommonItemID::LayerMaxZ + range * place / (count + 1));
  }
  places.erase(places.begin() + static_cast<std::ptrdiff_t>(standing), places.end());
  sorted_ = std::move(places);
  SortCompleteCallback();
}

void ThingDepthManager::SortMovingThings()
{
  // The comparison below covers object, footprint, priority and depth, so a static thing that was
  // added, removed, shifted or given another depth leads to a full sort.
  Places places, moving;
  AddPlaces(statics_, places);
  // While the other things keep their order, each new one only needs its place between them.
  if (places != sorted_) return SortAll();
  AddPlaces(movings_, moving);
  for (Placed& thing : moving) {
    if (!Insert(thing, places)) return SortAll();
    // Later moving things must find their place relative to this one too.
    places.push_back(thing);
  }
  SortCompleteCallback();
}

void ThingDepthManager::SortStaticThing(ISortableThing* thing)
{
  if (!thing || !Has(statics_, thing)) return;
  Places others;
  AddPlaces(statics_, others, thing);
  AddPlaces(movings_, others, thing);
  Places own;
  AddPlaces({thing}, own);
  // A thing without a place keeps its depth, and the callback still runs. SortAll runs the
  // callback itself, hence the return.
  if (!own.empty() && !Insert(own[0], others)) return SortAll();
  SortCompleteCallback();
}

// Looks for a depth between the nearest thing that must be behind and the nearest that must be in
// front. A smaller z is nearer to the front.
bool ThingDepthManager::Insert(Placed& thing, const Places& others)
{
  // Limits for things that must be behind or in front.
  float behind = CommonItemID::LayerMaxZ, front = CommonItemID::LayerMinZ;
  // Depths of things that can be on either side.
  std::vector<float> free;
  for (const Placed& other : others) {
    switch (DepthOrder::Of(thing.footprint, other.footprint, true)) {
      case DepthOrder::Relation::Front:
        behind = std::min(behind, other.z);
        break;
      case DepthOrder::Relation::Behind:
        front = std::max(front, other.z);
        break;
      default:
        free.push_back(other.z);
    }
  }
  // Place it just in front of the last one behind it.
  for (const float z : free) {
    if (z < behind) front = std::max(front, z);
  }
  // Say things at 8 must be behind, things at 2 in front, and free ones lie at 5 and 9. Then front
  // rises to 5, 9 is ignored, and the thing gets 6.5. If the limits contradict each other, the
  // difference is negative and this fails as well.
  if (behind - front < 2 * leastStep) return false;
  SetDepth(thing, (behind + front) / 2);
  return true;
}
