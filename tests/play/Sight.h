#pragma once

#include <functional>
#include <string>

#include "tests/play/Player.h"

// What a player sees of the town and its windows, for those who look for something to do.
struct Sight {
  static constexpr const char* top = "UI Root/";  // of all windows

  static int Coins();
  static int Gems();
  static Target Thing(const Grid& start);  // what stands there
  // What a window shows with the picture of an item; none on other pages of it.
  static Ref<Object> Picture(const std::string& folder, int item);
  // Moves a list on until a finger gets there.
  static Ref<Object> Reach(const std::function<Ref<Object>()>& find, Vec2 from, Vec2 to);
};
