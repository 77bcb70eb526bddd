#pragma once

// Not built yet: the drawing order of the things on the map.

class ThingDepthManager {
 public:
  static ThingDepthManager* Instance()
  {
    static ThingDepthManager manager;
    return &manager;
  }
  void ResetThings() {}
};
