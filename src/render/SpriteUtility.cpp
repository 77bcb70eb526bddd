/*
 * Measures map pictures and finds the screen points at their top and bottom. The screen functions
 * choose a point in the world, from the bounds or the object's position, and pass it through the
 * map camera. When the sprite, picture or camera they need is missing, the result is zero or empty
 * bounds, not an error.
 */
#include "render/SpriteUtility.h"

#include "core/grid/MapMath.h"
#include "platform/scene/Camera.h"
#include "platform/sprites/MapSprite.h"
#include "render/tk2dMixedSprite.h"

namespace {

// The point of the screen at which a point of the map is seen.
Vec3 OnScreen(Vec3 world)
{
  const auto camera = MapMath::MapCamera();
  // Only x and y are kept; the depth of the result is 0.
  return camera ? Vec3(camera->WorldToScreen(world).xy()) : Vec3();
}

}  // namespace

Vec2 SpriteUtility::GetPixelsDimesions(const Ref<MapSprite>& sprite)
{
  const ImagePtr image = sprite ? sprite->image : nullptr;
  // A rect of 200 by 100 with a scale of 2 gives 100 by 50.
  return image ? Vec2{image->rect.width, image->rect.height} / image->scale : Vec2();
}

Vec2 SpriteUtility::GetUntrimmedPixelsDimesions(const Ref<MapSprite>& sprite)
{
  return sprite && sprite->image ? sprite->image->size() : Vec2();
}

Bounds SpriteUtility::GetWorldBounds(const Ref<MapSprite>& sprite)
{
  Bounds bounds = sprite ? sprite->localBounds() : Bounds();
  if (bounds.empty()) return bounds;
  const Vec3 at = sprite->object()->position();
  return {bounds.min + at, bounds.max + at};
}

Vec3 SpriteUtility::GetTopScreenPos(const Ref<MapSprite>& sprite)
{
  const Bounds bounds = GetWorldBounds(sprite);
  return bounds.empty() ? Vec3() : OnScreen({bounds.center().x, bounds.max.y, bounds.max.z});
}

Vec3 SpriteUtility::GetTopScreenPos(const Ref<tk2dMixedSprite>& sprite)
{
  const Bounds bounds = sprite && sprite->SRenderer ? sprite->SRenderer->localBounds() : Bounds();
  // The object's position is taken as the foot of the picture, as in GetBottomScreenPos, and
  // raised by the full height: at y 10 with a height of 3, the top is at 13.
  return bounds.empty() ? Vec3() : OnScreen(sprite->object()->position() + Vec3(0, bounds.size().y));
}

Vec3 SpriteUtility::GetBottomScreenPos(const Ref<MapSprite>& sprite)
{
  const Bounds bounds = GetWorldBounds(sprite);
  return bounds.empty() ? Vec3() : OnScreen({bounds.center().x, bounds.min.y, bounds.min.z});
}

Vec3 SpriteUtility::GetBottomScreenPos(const Ref<tk2dMixedSprite>& sprite)
{
  const bool isShown = sprite && sprite->SRenderer && sprite->SRenderer->image;
  return isShown ? OnScreen(sprite->object()->position()) : Vec3();
}
