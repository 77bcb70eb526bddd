#pragma once

// Not built yet: the marks by which the makers see how far a start has come.

#include <string>

struct WayLaidTransmitter {
  static void Post(int step, const std::string& act) {}
};
