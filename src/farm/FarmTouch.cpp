/*
 * Turns the movement of a finger into points on the screen and finds the crop or tree at such a
 * point. Way splits a fast movement into small steps and remembers where it ended. At combines two
 * kinds of search: by what is drawn there, through the touch colliders, and by the map cell below.
 * In both cases the plant itself comes from PlantProxy, by its start cell.
 */
#include "farm/FarmTouch.h"

#include <algorithm>
#include <cmath>

#include "farm/FlowerCtrller.h"
#include "farm/PlantProxy.h"
#include "farm/TreeCtrller.h"
#include "items/town/BuildingProxy.h"
#include "map/ground/MapCtrller.h"
#include "platform/drawing/Screen.h"
#include "platform/sprites/TouchItem.h"

namespace {

// The trees whose trunk or crown is at this point of the screen, the front one first.
std::vector<BuildablePtr> TreesAt(Vec2 point)
{
  const auto camera = MapMath::MapCamera();
  std::vector<BuildablePtr> trees;
  if (!camera) return trees;
  for (const auto& collider : TouchItems::At(*camera, point)) {
    const auto tree = collider->object()->GetInParents<TreeCtrller>();
    if (!tree || !tree->Item()) continue;
    // The collider leads to the drawn tree; its record, which the callers need, is kept under the
    // start cell.
    const auto found = PlantProxy::Automatic()->GetBuildableObject(tree->Item()->startGrid());
    if (found) trees.push_back(found);
  }
  return trees;
}

// The ripe crop whose flowers are visible at this point of the screen.
PlantInfoPtr RipeCropAt(Vec2 point)
{
  const auto camera = MapMath::MapCamera();
  if (!camera) return {};
  for (const auto& collider : TouchItems::At(*camera, point)) {
    const auto crop = collider->object()->Get<FlowerCtrller>();
    // Something else in front hides the crops behind it, so the search ends. An unripe crop
    // doesn't end it, and the next collider is tried.
    if (!crop || !crop->Item()) break;
    const auto plant = PlantProxy::Automatic()->GetPlant(crop->Item()->startGrid());
    if (plant && plant->Status() == BuildableObject::ObjectStatus::Completed) return plant;
  }
  return {};
}

}  // namespace

std::vector<Vec2> FarmTouch::Way(Vec2 to)
{
  // Shorter than half a bed, also when zoomed out.
  const float step = static_cast<float>(Screen::height) / 40;
  // Without a Begin or an earlier call the way starts at its own end, and one point comes out.
  const Vec2 from = last_.value_or(to);
  // On a screen 800 high a step is 20. A movement of 50 needs 2.5 steps, rounded up to 3, so the
  // points lie at one third, two thirds and the end. The start is left out, as it was the last
  // point of the previous call.
  const int steps = std::max(1, static_cast<int>(std::ceil((to - from).length() / step)));
  std::vector<Vec2> points;
  for (int i = 1; i <= steps; i++)
    points.push_back(from + (to - from) * (static_cast<float>(i) / static_cast<float>(steps)));
  last_ = to;
  return points;
}

BuildablePtr FarmTouch::At(Vec2 point)
{
  // Ripe flowers come first because they can rise above their bed and cover the cell of another
  // one on the screen.
  if (const auto ripe = RipeCropAt(point)) return ripe;
  const Grid cell = MapMath::ScreenPosToGrid(point);
  const auto* plants = PlantProxy::Automatic();
  if (const auto here = plants->GetBuildableObject(cell)) return here;
  const auto building = BuildingProxy::Automatic()->GetBuildingInfoByGrid2(cell);
  if (building) {
    // A building can cover several cells, but its plant is kept under the start cell, so the
    // lookup is repeated with that one.
    if (const auto on = plants->GetBuildableObject(building->startGrid)) return on;
    // An empty bed ends the search. Otherwise a tree whose crown overlaps it would be found in its
    // place.
    if (building->itemInfo && building->itemInfo->itemDef &&
        building->itemInfo->itemDef->category == static_cast<int>(ThingType::Field))
      return {};
  }
  const std::vector<BuildablePtr> trees = TreesAt(point);
  return trees.empty() ? BuildablePtr() : trees.front();
}

bool FarmTouch::IsOnTree(const BuildableObject& tree, Vec2 point)
{
  const auto isIt = [&](const BuildablePtr& found) { return found.get() == &tree; };
  // At alone isn't enough, since a bed behind the crown wins there. Comparing addresses works
  // because both searches return the objects held by PlantProxy.
  return isIt(At(point)) || std::ranges::any_of(TreesAt(point), isIt);
}
