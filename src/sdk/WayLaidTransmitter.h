#pragma once

#include <string>

#include "core/SingleInstance.h"
#include "platform/base/OrderedMap.h"
#include "sdk/analyte.h"

// Tells the makers how far each start comes, until the player is in the town:
//   WayLaidTransmitter::Post(9, "activate");
// Nobody waits for it, and what doesn't arrive is lost.
class WayLaidTransmitter : public SingleInstance<WayLaidTransmitter> {
  REFLECTED
 public:
  std::string json, md5;  // what was posted last, and its signature
  OrderedMap<std::string, std::string> httpHead{{"Content-Type", "application/json"}};

  static void Post(int step, const std::string& act) { Instance()->Post(analyte(step, act)); }
  void Post(const analyte& a);

 private:
  Routine post(std::string content, std::string md5);
};
