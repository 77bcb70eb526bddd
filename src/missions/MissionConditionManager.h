#pragma once

// Not built yet: what the player does counts for missions, achievements and stories.

#include "config/data/MissionConditionType.h"
#include "core/Singleton.h"

class MissionConditionManager : public SingletonProvider<MissionConditionManager> {
 public:
  void BroadcastCondition(MissionConditionType type, float delay) {}  // they look after so many seconds
};
