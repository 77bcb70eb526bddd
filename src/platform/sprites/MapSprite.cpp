/*
 * Calculates the rectangle of a picture around the object's position and fills in its quads, at
 * the size of the art or stretched to `dimensions`. Bounds and drawing both start from `place` and
 * mirror about its middle when flipped.
 */
#include "platform/sprites/MapSprite.h"

#include "platform/base/Reflection.h"

REFLECT(MapSprite, Renderer, image, flipX, dimensions)

ImagePtr MapSprite::FromTexture(TexturePtr texture, Pivot pivot)
{
  return Image::Whole(std::move(texture), PivotOffset(pivot));
}

Rect MapSprite::place() const
{
  if (!image) return {};
  const Vec2 size = dimensions == Vec2() ? image->size() / image->pixelsPerUnit : dimensions / 100;
  // With pivot 0.25 and width 2, the left edge is at -0.5, or at -1.5 when flipped, so the pivot
  // stays at the object's position.
  const float left = flipX ? -(1 - image->pivot.x) * size.x : -image->pivot.x * size.x;
  return {left, -image->pivot.y * size.y, size.x, size.y};
}

// Only the part that isn't cut off.
Bounds MapSprite::localBounds() const
{
  Bounds bounds;
  if (!image || !image->texture) return bounds;
  const Rect full = place();
  Rect seen = dimensions == Vec2() ? image->placeIn(full) : full;
  // In a full width from 0 to 10, a part from 1 to 4 moves to 6 to 9.
  if (flipX) seen.x = full.x + full.right() - seen.right();
  bounds.Add({seen.x, seen.y});
  bounds.Add({seen.right(), seen.top()});
  return bounds;
}

void MapSprite::OnFill(Quads& quads)
{
  if (!image) return;
  const Rect full = place();
  if (dimensions == Vec2()) {
    quads.AddImage(*image, full, color);
  } else {
    // Borders are in pixels but the quads are in units, so calculate in pixels and divide.
    const float unit = 100;
    quads.AddSliced(*image, {full.x * unit, full.y * unit, full.width * unit, full.height * unit}, color);
    // Changes all vertices in `quads`, so it must hold only those of this sprite.
    for (Vertex& vertex : quads.vertices) {
      vertex.x /= unit;
      vertex.y /= unit;
    }
  }
  if (!flipX) return;
  for (Vertex& vertex : quads.vertices) vertex.x = full.x + full.right() - vertex.x;
}
