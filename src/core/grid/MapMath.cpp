/*
 * Converts between cells, world units and screen points of a map with slanted axes. A cell's place
 * is the sum of its steps along `XVector` and `YVector`; `InCells` reverses that sum, and rounding
 * then picks a cell. Screen functions pass through the world and fetch the map camera at each
 * call, while world conversions need none.
 */
#include "core/grid/MapMath.h"

#include <cmath>
#include <limits>

#include "platform/input/TouchCamera.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Object.h"

namespace {

// The place of a point of the world, counted in cells and not rounded.
Vec2 InCells(Vec3 world)
{
  // 1 / (2 x 1.28 x 0.64). One step in X, (1.28, 0.64), makes x and y both 0.8192 and so gives (1,
  // 0). Change these numbers only together with `XVector` and `YVector`.
  constexpr float perCell = 0.6103515625f;
  const float x = world.x * 0.64f, y = world.y * 1.28f;
  return {(y + x) * perCell, (y - x) * perCell};
}

}  // namespace

Ref<Camera> MapMath::MapCamera()
{
  const auto touchCamera = TouchCamera::main();
  return touchCamera ? touchCamera->object()->Get<Camera>() : Ref<Camera>();
}

Vec2 MapMath::Grid2WorldPosition(const Grid& grid, bool useSingle)
{
  const float x = useSingle ? grid.SingleX() : static_cast<float>(grid.X());
  const float y = useSingle ? grid.SingleY() : static_cast<float>(grid.Y());
  return XVector * x + YVector * y;
}

Vec3 MapMath::Grid2ScreenPosition(const Grid& grid)
{
  const auto camera = MapCamera();
  if (!camera) return {};
  const Vec3 screen = camera->WorldToScreen(Vec3(Grid2WorldPosition(grid)));
  return {screen.x, screen.y};
}

Vec2 MapMath::ScreenToWorldPoint(Vec2 pos)
{
  const auto camera = MapCamera();
  return camera ? camera->ScreenToWorld(Vec3(pos)).xy() : Vec2();
}

Grid MapMath::ScreenPosToGrid(Vec2 pos, const std::vector<Grid>* constrain2Grids)
{
  // Tests the camera first: otherwise the zero vector would count as a real point, and a list
  // would answer with its cell nearest to that.
  return MapCamera() ? WorldPosToGrid(Vec3(ScreenToWorldPoint(pos)), constrain2Grids) : Grid::Zero();
}

Grid MapMath::WorldPosToGrid(Vec3 worldPos, const std::vector<Grid>* constrain2Grids)
{
  const Vec2 cells = InCells(worldPos);
  // `floor` and not a plain cast, which would put -0.3 into cell 0 instead of -1.
  const Grid grid(static_cast<int>(std::floor(cells.x)), static_cast<int>(std::floor(cells.y)));
  // An empty list has no nearest cell, so the cell under the point is returned.
  return constrain2Grids ? nearestGrid(grid, *constrain2Grids).value_or(grid) : grid;
}

Grid MapMath::WorldPosToGrid2(Vec3 worldPos)
{
  const Vec2 cells = InCells(worldPos);
  return {static_cast<int>(std::ceil(cells.x)), static_cast<int>(std::ceil(cells.y))};
}

std::optional<Grid> MapMath::nearestGrid(const Grid& grid, const std::vector<Grid>& grids)
{
  std::optional<Grid> nearest;
  float best = std::numeric_limits<float>::max();
  for (const Grid& candidate : grids) {
    // Measured in world units, not in cells: the neighbour at (+1,+1) is 1.28 away, the one at
    // (+1,-1) 2.56.
    const float distance = (candidate.Position() - grid.Position()).length();
    // Among equally near cells the first in the list wins.
    if (distance >= best) continue;
    best = distance;
    nearest = candidate;
  }
  return nearest;
}

Bounds MapMath::AreaOf(const Grid& first, const Grid& last)
{
  // A position is the lowest corner of a cell, so the area must reach one cell past `last`: (2,2)
  // to (3,4) has the size (2,3) and ends at the corner of (4,5).
  const Grid size = last - first + Grid(1, 1);
  Bounds area;
  for (const Grid& corner : {Grid(), Grid(size.X(), 0), Grid(0, size.Y()), size})
    area.Add(Vec3((first + corner).Position()));
  return area;
}
