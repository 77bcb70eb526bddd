#pragma once

#include <functional>

#include "config/data/MissionConditionType.h"

// Tells the missions that the player did something which one of them may count:
//   MissionReports::Send(MissionConditionType::CollectFlower, 2);
// `MissionConditionManager`, which stands above most features, receives it. If it fails, the caller goes on.
struct MissionReports {
  static inline std::function<void(MissionConditionType done, float delay)> receiver;
  // The server is asked for these missions `delay` seconds after the last report.
  static void Send(MissionConditionType done, float delay);
};
