#pragma once

#include <string>

#include "platform/base/Value.h"

namespace Kel {

// Runs nothing. Old scripts and the start-up still call it; the game's scripts run in `XLuaFramework`.
struct LuaManager {
  void DoFile(const std::string& filename) {}
  Value CallMethod(const std::string& function, const Args& args = {}) { return {}; }
  void Close() {}
};

struct LuaLoader {
  void AddBundle(const std::string& bundleName);  // opens the archive and doesn't keep it
};

}  // namespace Kel
