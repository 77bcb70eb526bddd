#pragma once

#include <functional>

#include "config/data/MissionConditionType.h"

// Reports what the player has done, as missions may count it:
//   MissionReports::Send(MissionConditionType::CollectFlower, 2);
// `MissionConditionManager`, in a higher folder, receives the reports. When it throws, the caller still goes
// on.
struct MissionReports {
  static inline std::function<void(MissionConditionType done, float delay)> receiver;
  // Asks the server for these missions, `delay` seconds after the last report.
  static void Send(MissionConditionType done, float delay);
};
