#pragma once

#include <optional>
#include <vector>

#include "core/grid/Grid.h"
#include "platform/base/Ref.h"
#include "platform/base/Vector.h"

class Camera;

// Converts between cells, the world of the map and the screen of its camera. Without a map camera it returns
// the zero vector for points of the screen.
struct MapMath {
  static constexpr Vec2 XVector{1.28f, 0.64f};           // one cell in X
  static constexpr Vec2 YVector{-1.28f, 0.64f};          // one cell in Y
  static constexpr Vec2 MoveRangeOnClicked{0.1f, 0.1f};  // at the edges of the screen

  static Ref<Camera> MapCamera();  // none before the town is open

  static Vec2 Grid2WorldPosition(const Grid& grid, bool useSingle = false);
  static Vec3 Grid2ScreenPosition(const Grid& grid);
  static Vec2 ScreenToWorldPoint(Vec2 pos);
  // The cell under a point. With a list of cells it returns the nearest cell of the list.
  static Grid ScreenPosToGrid(Vec2 pos, const std::vector<Grid>* constrain2Grids = nullptr);
  static Grid WorldPosToGrid(Vec3 worldPos, const std::vector<Grid>* constrain2Grids = nullptr);
  static Grid WorldPosToGrid2(Vec3 worldPos);  // a cell's own corner gives that cell
  static std::optional<Grid> nearestGrid(const Grid& grid, const std::vector<Grid>& grids);
  static Bounds AreaOf(const Grid& first, const Grid& last);  // the place of all cells between these two
};
