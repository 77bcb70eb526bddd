/*
 * Holds one table from id to `ThingKind` and answers questions about a thing from it. `Kind`
 * objects merge their fields into the table, and `Of` combines up to three entries into one
 * description. `ItemsOf` and `FacingAt` call the functions found there, or use the default when
 * the field is empty.
 */
#include "map/things/ThingKinds.h"

#include <algorithm>
#include <stdexcept>
#include <unordered_map>

namespace {

// The table is made at the first call, because static objects of other source files may register
// before this file's own statics would exist.
std::unordered_map<int, ThingKind>& Kinds()
{
  static std::unordered_map<int, ThingKind> kinds;
  return kinds;
}

template <class T>
bool FillIn(T& known, const T& more)
{
  // A default value counts as "not set", so a field can't be set to its default on purpose.
  if (known == T()) known = more;
  return known == more || more == T();
}

// Copies the fields that `known` doesn't have. It returns false when both set the same field.
bool FillIn(ThingKind& known, const ThingKind& more)
{
  // All of them are copied, also after two that differ.
  const bool fits[] = {FillIn(known.art, more.art),       FillIn(known.controller, more.controller),
                       FillIn(known.items, more.items),   FillIn(known.drop, more.drop),
                       FillIn(known.places, more.places), FillIn(known.facing, more.facing)};
  known.isBuilding |= more.isBuilding;
  return std::ranges::count(fits, false) == 0;
}

}  // namespace

ThingKinds::Kind::Kind(int id, const ThingKind& kind)
{
  if (!FillIn(Kinds()[id], kind))
    throw std::logic_error("two features differ on things " + std::to_string(id));
}

ThingKind ThingKinds::Of(const PutItem& item)
{
  ThingKind found;
  // From narrow to wide: a field that 25080002 has set is not replaced by 2502 or 25. Differences
  // are normal here, so the result of `FillIn` isn't used.
  for (const int id : {item.itemDefId(), item.subtype(), static_cast<int>(item.type())}) {
    const auto kind = Kinds().find(id);
    if (kind != Kinds().end()) FillIn(found, kind->second);
  }
  return found;
}

std::vector<PutItemPtr> ThingKinds::ItemsOf(const BuildingInfoPtr& building)
{
  const auto item = std::make_shared<PutItem>();
  item->itemInfo = building->itemInfo;
  item->buidlingInfo = building;
  const ThingKind kind = Of(*item);
  return kind.items ? kind.items(building) : std::vector<PutItemPtr>{item};
}

std::optional<PutItemOrient> ThingKinds::FacingAt(const PutItem& item, const Grid& cell)
{
  const auto facing = Of(item).facing;
  return facing ? facing(cell) : std::nullopt;
}
