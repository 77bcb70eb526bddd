/*
 * Remembers the last thing built in a row and works out from the map where the next one belongs.
 * Add stores its cell and the step that led to it; NextPlace goes on from there, while FacingAt
 * and WhyOver read the same state. Nothing clears that state when a thing is removed, so IsNext
 * looks on the map whether the last one still stands.
 */
#include "catalogue/ThingRow.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/data/buildings.h"
#include "items/goods/ID.h"
#include "map/ground/MapCtrller.h"
#include "map/things/ConstructionManager.h"
#include "map/things/UtilityItemManager.h"
#include "platform/scene/Camera.h"

namespace {

struct {
  int defId = 0;
  Grid cell;  // of the last thing
  Grid way;   // from the one before it
} row;

// A fence has a direction, a path has none.
bool IsFence(int defId)
{
  const auto* config = ConfigManager::Find(&Vd_buildingConfig::buildingDefId, defId);
  // KindOf has to be asked first: it gives None when there is no config, so a null pointer is
  // never read here.
  return ThingRow::KindOf(defId) == ThingRow::Kind::Joined && config->rotatable;
}

PutItemOrient Along(const Grid& way)
{
  return way.X() != 0 ? PutItemOrient::West : PutItemOrient::East;
}

bool StandsAt(int defId, const Grid& cell)
{
  return MapCtrller::I->GetThingOnMap(
             [&](const ThingOnMap& thing) { return thing.DefID == defId && thing.IsIn(cell); }) != nullptr;
}

// Whether a thing at this cell goes on with the row.
bool IsNext(int defId, const Grid& cell)
{
  constexpr int farthest = 8;  // the next tree must still be seen
  const Grid way = cell - row.cell;
  const int length = std::abs(way.X()) + std::abs(way.Y());
  // Counts steps along both axes: from (5,5) to (7,8) is 2 + 3 = 5, near enough for a tree but not
  // for a path. For row.cell itself the length is 0, which leaves only the question whether the
  // row still exists.
  return row.defId == defId && StandsAt(defId, row.cell) &&
         length <= (ThingRow::KindOf(defId) == ThingRow::Kind::Joined ? 1 : farthest);
}

// The ways on which a path can go on, the best first.
std::vector<Grid> WaysOn(const PutItem& piece)
{
  const int defId = piece.itemDefId();
  const Grid none, ahead = row.way, aside(-ahead.Y(), ahead.X());
  std::vector<Grid> ways{ahead, aside, none - ahead, none - aside};
  if (IsFence(defId))
    std::ranges::stable_partition(ways, [&](const Grid& way) { return Along(way) == piece.orient(); });
  // Runs last, so it outweighs the facing of a fence: ways that lead straight on from a standing
  // piece come first. With row.way (0,-1) the list starts as (0,-1), (1,0), (0,1), (-1,0); if the
  // only neighbour is at (-1,0) from the end, (1,0) moves to the front.
  std::ranges::stable_partition(ways, [&](const Grid& way) { return StandsAt(defId, row.cell - way); });
  return ways;
}

}  // namespace

ThingRow::Kind ThingRow::KindOf(int defId)
{
  constexpr int inRows = 1, pathsAndFences = 2201;
  const auto* config = ConfigManager::Find(&Vd_buildingConfig::buildingDefId, defId);
  if (!config || config->serial != inRows) return Kind::None;
  return ID::ItemSubType(defId) == pathsAndFences ? Kind::Joined : Kind::Apart;
}

void ThingRow::Add(int defId, const Grid& cell)
{
  if (KindOf(defId) == Kind::None) return;
  const bool isSamePlace = cell == row.cell;  // the player has taken the last one back before
  if (IsNext(defId, cell) && !isSamePlace) {
    // Needs the old row.cell, so it comes before the update below. After trees at (5,5) and (5,2)
    // the way is (0,-3), and the next one is tried at (5,-1).
    row.way = cell - row.cell;
  } else if (!IsNext(defId, row.cell)) {
    // Only for another kind or when the last thing is gone. One of the same kind that is too far
    // away keeps the old way.
    row.way = {0, KindOf(defId) == Kind::Joined ? -1 : -2};
  }
  row.defId = defId;
  row.cell = cell;
}

std::optional<Grid> ThingRow::NextPlace(const PutItem& item)
{
  const int defId = item.itemDefId();
  const auto camera = MapMath::MapCamera();
  const bool isSeen = camera && camera->view().Contains(row.cell.Position());
  if (!isSeen || !IsNext(defId, row.cell)) return {};
  const auto ways = KindOf(defId) == Kind::Joined ? WaysOn(item) : std::vector{row.way};
  for (const Grid& way : ways) {
    const Grid cell = row.cell + way;
    if (ConstructionManager::Instance()->CanPut(defId, cell, item.orient(), {}) == 0) return cell;
  }
  const auto near = UtilityItemManager::FindPlace(item, row.cell + row.way, 0);
  // A place found nearby counts only if it still continues the row: directly beside the last piece
  // of a path, or at most 8 steps from the last tree.
  return near && IsNext(defId, *near) ? near : std::nullopt;
}

std::string ThingRow::WhyOver(const PutItem& item)
{
  if (KindOf(item.itemDefId()) != Kind::Joined) return "";
  // The reason given is that of the best way; the other ways may be blocked by something else.
  const Grid end = row.cell + WaysOn(item).front();
  return ConstructionManager::Instance()->WhyNot(item.itemDefId(), end, end, {});
}

std::optional<PutItemOrient> ThingRow::FacingAt(int defId, const Grid& cell)
{
  return IsFence(defId) && IsNext(defId, cell) ? std::optional(Along(cell - row.cell)) : std::nullopt;
}
