/*
 * Copies the place and kind of a `PutItem` into a record, and compares records with cells and
 * items.
 */
#include "map/things/ThingOnMap.h"

#include <algorithm>

void ThingOnMap::UpdateItem(const PutItem& pi)
{
  DefID = pi.itemDefId();
  Type = pi.type();
  Subtype = pi.subtype();
  Start = pi.startGrid();
  End = pi.endGrid();
  Layer = pi.layer();
  Orient = pi.orient();
}

bool ThingOnMap::IsIn(const Grid& g) const
{
  // The rows may run either way: from (2,5) to (4,3) covers rows 3 to 5. Columns aren't sorted, so
  // Start.X must not exceed End.X.
  const auto [low, high] = std::minmax({Start.Y(), End.Y()});
  return Start.X() <= g.X() && g.X() <= End.X() && low <= g.Y() && g.Y() <= high;
}

bool ThingOnMap::Equal(const PutItem& item) const
{
  return Equal(item.type(), item.startGrid(), item.endGrid(), item.layer());
}

bool ThingOnMap::Equal(ThingType type, const Grid& start, const Grid& end, PutItemLayer layer) const
{
  return Type == type && Start == start && End == end && Layer == layer;
}
