#pragma once

#include "platform/scene/Object.h"

class MapSprite;
class tk2dMixedSprite;

// The size of pictures on the map, and their place on the screen.
struct SpriteUtility {
  static Vec2 GetPixelsDimesions(const Ref<MapSprite>& sprite);
  static Vec2 GetUntrimmedPixelsDimesions(const Ref<MapSprite>& sprite);  // includes transparent edges
  static Bounds GetWorldBounds(const Ref<MapSprite>& sprite);             // without scale and rotation
  static Vec3 GetTopScreenPos(const Ref<MapSprite>& sprite);
  static Vec3 GetBottomScreenPos(const Ref<MapSprite>& sprite);
  static Vec3 GetTopScreenPos(const Ref<tk2dMixedSprite>& sprite);
  static Vec3 GetBottomScreenPos(const Ref<tk2dMixedSprite>& sprite);
};
