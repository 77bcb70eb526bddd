/*
 * Gives cells their places through `MapMath`, their text forms and the geometry of footprints.
 * Screen places depend on the map camera, so they are zero vectors without one.
 */
#include "core/grid/Grid.h"

#include "core/grid/MapMath.h"

Vec2 Grid::Position() const
{
  return MapMath::Grid2WorldPosition(*this);
}

Vec2 Grid::SinglePosition() const
{
  return MapMath::Grid2WorldPosition(*this, true);
}

Vec3 Grid::ScreenPosition() const
{
  return MapMath::Grid2ScreenPosition(*this);
}

std::string Grid::ToServerGridId() const
{
  return std::to_string(X()) + "x" + std::to_string(Y());
}

std::string Grid::ToString() const
{
  return "[" + std::to_string(X()) + "," + std::to_string(Y()) + "]";
}

Grid Grid::RotateAround(const Grid& start) const
{
  const Grid offset = *this - start;
  // Swaps the two offsets: around (5,5), the cell (7,6) is (2,1) away and lands on (6,7).
  return start + Grid(offset.Y(), offset.X());
}

Grid Grid::GetEndGridByOrient(int width, int height, PutItemOrient orient) const
{
  // The last cell belongs to the rectangle, hence the - 1. From (10,10), 3 by 2 ends at (12,11),
  // or for East at (11,12).
  return orient == PutItemOrient::East ? Grid(X() + height - 1, Y() + width - 1)
                                       : Grid(X() + width - 1, Y() + height - 1);
}

Vec3 Grid::GetCenterScreenPosition(const Grid& start, const Grid& end)
{
  return (start.ScreenPosition() + end.ScreenPosition()) * 0.5f;
}
