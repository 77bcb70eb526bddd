#pragma once

#include <string>

#include "core/basics/SingleInstance.h"
#include "platform/base/OrderedMap.h"
#include "sdk/analyte.h"

// Reports each step of the game's start, until the player is in the town:
//   WayLaidTransmitter::PostStep(9, "activate");
// The game doesn't wait for an answer. A report that doesn't arrive isn't sent again.
class WayLaidTransmitter : public SingleInstance<WayLaidTransmitter> {
  REFLECTED
 public:
  std::string json, md5;  // the last report and its signature
  OrderedMap<std::string, std::string> httpHead{{"Content-Type", "application/json"}};

  static void PostStep(int step, const std::string& act) { Instance()->Post(analyte(step, act)); }
  void Post(const analyte& a);

 private:
  Routine post(std::string content, std::string md5);
};
