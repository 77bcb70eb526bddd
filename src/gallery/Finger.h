#pragma once

#include <optional>
#include <string>

#include "platform/base/Vector.h"

class Object;

// Does with the screen what a player would, where nobody plays: in pictures and tests.
struct Finger {
  // Where a touch reaches a widget, or a thing on the map: in its middle, or beside what covers that. Without
  // such a point there is a reason: "lies under UI Root/ShopPanel/Mask".
  struct Spot {
    std::optional<Vec2> point;
    std::string obstacle;
  };
  static Spot Find(const Object& object);

  static void Tap(Vec2 point);
  // A widget, told by its path from the top: "UI Root/Login/Start". False when it can't be reached, or the
  // finger is still on the last one.
  static bool Tap(const std::string& path);
};
