#pragma once

#include <optional>
#include <string>

#include "platform/base/Vector.h"

class Object;

// Touches the screen like a player, for pictures and tests.
struct Finger {
  // A point where a widget or a thing on the map can be touched: its middle, or another point if something
  // covers that. If there is none, `obstacle` tells why: "lies under UI Root/ShopPanel/Mask".
  struct Spot {
    std::optional<Vec2> point;
    std::string obstacle;
  };
  static Spot Find(const Object& object);

  static void Tap(Vec2 point);
  // Taps a widget, named by its path: "UI Root/Login/Start". False when it can't be touched, when it has only
  // just come under the finger, or while the last tap isn't over.
  static bool Tap(const std::string& path);
};
