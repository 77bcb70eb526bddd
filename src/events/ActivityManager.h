#pragma once

// Not built yet: what goes on for a time.

#include "core/Singleton.h"

enum class GEType { Sign = 1, LevelGiftPack = 2 };

class ActivityManager : public SingletonProvider<ActivityManager> {
 public:
  void OpenActivityPanel(GEType type) {}
  void OnUserLevelUp() {}  // what a new level opens joins the pop-ups
};
