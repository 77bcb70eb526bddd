#include "render/ThingDepthManager.h"

#include <algorithm>

#include "core/CommonItemID.h"
#include "core/MapConst.h"
#include "platform/base/Clock.h"

REFLECT(ThingDepthManager, Component)

namespace {

constexpr float movingInterval = 0.2f;
constexpr float leastStep = 0.00002f;

void SetDepth(const Ref<Object>& object, float z)
{
  Vec3 at = object->position();
  if (at.z == z) return;
  at.z = z;
  object->SetPosition(at);
}

}  // namespace

void ThingDepthManager::AddStaticThing(ISortableThing* thing, bool sortImmediately, bool)
{
  if (!thing) return;
  DelThing(thing);
  statics.push_back(thing);
  // The pieces of a thing lie closer together than neighbours may.
  if (const auto object = thing->transform()) object->drawsTogether = true;
  if (sortImmediately) SortStaticThing(thing);
}

void ThingDepthManager::AddMovingThing(ISortableThing* thing, bool)
{
  if (!thing || Has(movings, thing)) return;
  Remove(statics, thing);
  movings.push_back(thing);
  if (const auto object = thing->transform()) object->drawsTogether = true;
}

void ThingDepthManager::DelThing(ISortableThing* thing)
{
  Remove(statics, thing);
  Remove(movings, thing);
}

void ThingDepthManager::ResetThings()
{
  statics.clear();
  movings.clear();
  SortCompleteCallback.clear();
  nextSort = Clock::time + movingInterval;
}

void ThingDepthManager::Update()
{
  if (Clock::time < nextSort) return;
  nextSort = Clock::time + movingInterval;
  if (!movings.empty()) SortAll();
}

bool ThingDepthManager::Has(const Things& things, const ISortableThing* thing)
{
  return std::any_of(things.begin(), things.end(),
                     [thing](const auto& other) { return other.get() == thing; });
}

void ThingDepthManager::Remove(Things& things, const ISortableThing* thing)
{
  std::erase_if(things, [thing](const auto& other) { return !other || other.get() == thing; });
}

std::optional<DepthOrder::Footprint> ThingDepthManager::FootprintOf(const ISortableThing& thing)
{
  const auto start = thing.sGrid(), end = thing.eGrid();
  if (!start || !end || !thing.transform()) return {};
  // Nothing stands farther out, whatever a record says.
  const auto held = [](int cell) { return std::clamp(cell, -MapConst::MapWidth, 2 * MapConst::MapWidth); };
  const int x = held(start->X()), y = held(start->Y());
  return DepthOrder::Footprint{x, y, std::max(x, held(end->X())), std::max(y, held(end->Y())),
                               thing.priority()};
}

void ThingDepthManager::SortAll()
{
  std::vector<DepthOrder::Footprint> footprints;
  std::vector<Ref<Object>> objects;
  for (Things* things : {&statics, &movings}) {
    std::erase_if(*things, [](const auto& thing) { return !thing; });
    for (const auto& thing : *things) {
      const auto footprint = FootprintOf(*thing);
      if (!footprint) continue;
      footprints.push_back(*footprint);
      objects.push_back(thing->transform());
    }
  }
  const auto order = DepthOrder::FrontToBack(footprints);
  constexpr float range = CommonItemID::LayerMinZ - CommonItemID::LayerMaxZ;
  const auto count = static_cast<float>(order.size());
  for (size_t i = 0; i < order.size(); i++) {
    const float place = count - static_cast<float>(i);  // counted from the back
    SetDepth(objects[order[i]], CommonItemID::LayerMaxZ + range * place / (count + 1));
  }
  SortCompleteCallback();
}

void ThingDepthManager::SortStaticThing(ISortableThing* thing)
{
  if (!thing || !Has(statics, thing)) return;
  if (Insert(*thing)) {
    SortCompleteCallback();
  } else {
    SortAll();
  }
}

bool ThingDepthManager::Insert(const ISortableThing& thing)
{
  const auto here = FootprintOf(thing);
  if (!here) return true;
  float behind = CommonItemID::LayerMaxZ, front = CommonItemID::LayerMinZ;  // the nearest that must be so
  std::vector<float> free;                                                  // of those that may be either
  for (const Things* things : {&statics, &movings}) {
    for (const auto& other : *things) {
      if (!other || other.get() == &thing) continue;
      const auto there = FootprintOf(*other);
      if (!there) continue;
      const float z = other->transform()->position().z;
      switch (DepthOrder::Of(*here, *there, true)) {
        case DepthOrder::Relation::Front:
          behind = std::min(behind, z);
          break;
        case DepthOrder::Relation::Behind:
          front = std::max(front, z);
          break;
        default:
          free.push_back(z);
      }
    }
  }
  // Just before the last one behind it.
  for (const float z : free) {
    if (z < behind) front = std::max(front, z);
  }
  if (behind - front < 2 * leastStep) return false;
  SetDepth(thing.transform(), (behind + front) / 2);
  return true;
}
