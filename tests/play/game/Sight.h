#pragma once

#include <functional>
#include <string>

#include "tests/play/game/Player.h"

// Finds things on the screen, for players that look for something to do.
struct Sight {
  static constexpr const char* top = "UI Root/";  // the path of all windows

  static int Coins();
  static int Gems();
  static Target Thing(const Grid& start);  // the thing on this cell
  // The entry of a window that has an item's picture. None when it is on another page.
  static Ref<Object> Picture(const std::string& folder, int item);
  // Scrolls a list until the object can be touched.
  static Ref<Object> Reach(const std::function<Ref<Object>()>& find, Vec2 from, Vec2 to);
};
