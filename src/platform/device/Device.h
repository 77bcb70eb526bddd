#pragma once

#include <string>

// Facts about the machine, for statistics and the choice of picture quality. What a desktop doesn't tell is
// "" or 0.
struct Device {
  static std::string id;  // made at random once, and kept in the preferences
  static std::string imei, model, type, cpuName, gpuName, gpuVersion, address;
  static std::string languageName;  // in English
  static int osNumber, memoryMB, gpuMemoryMB;

  enum class Network { None, Carrier, Local };
  static Network network() { return Network::Local; }

  static void Find();  // after the preferences are open
};
