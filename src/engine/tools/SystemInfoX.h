#pragma once

#include <string>

// Describes the device in one line, for statistics.
struct SystemInfoX {
  static std::string Formatted();
  static int formatOS();
  static std::string internetReachability();
};
