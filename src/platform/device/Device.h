#pragma once

#include <string>

// Information about the machine, for statistics and for the picture quality. Unknown values are "" or 0.
struct Device {
  static std::string id;       // chosen by chance at the first start and kept in the preferences
  static std::string name;     // by which other machines in the network know it
  static std::string address;  // in the local network
  static std::string imei, model, type, cpuName;
  static std::string gpuName, gpuVersion, gpuVendor;
  static std::string gpuId, gpuVendorId;  // hexadecimal numbers, known only on Linux
  static std::string languageName;        // the language's English name
  static int osNumber, memoryMB, gpuMemoryMB;

  enum class Network { None, Carrier, Local };
  static Network network() { return Network::Local; }

  static void Find();  // call it after `Preferences::Open`
};
