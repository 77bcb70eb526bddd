#pragma once

#include <string>

// Tells what the player is doing.
class PlayerActivity {
 public:
  // Whether something may speak, open or move the camera by itself now. The player touches and drags nothing,
  // no window or question is open, the player isn't on the way to another town, no pop-up or scene of a new
  // level waits or runs, and no button like "Go" has just led the player to a thing. `own` is the window or
  // the scene that asks, as it mustn't wait for itself.
  static bool IsFree(const std::string& own = "");
  // Whether the player uses a window, drags something or watches a scene. June's light goes out then, but not
  // while the player only touches the town, as they may touch the thing that she shows.
  static bool IsAtWork(const std::string& except = "");
  // A button like "Go" has led the player to a thing, and they haven't done anything there yet. So the build
  // shop must go on showing that thing.
  static bool IsLed();
};
