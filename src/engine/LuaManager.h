#pragma once

#include <string>

#include "platform/base/Value.h"

namespace Kel {

// The start-up's own door to scripts, which leads nowhere: the game's scripts run in `XLuaFramework`.
struct LuaManager {
  void DoFile(const std::string& filename) {}
  Value CallMethod(const std::string& function, const Args& args = {}) { return {}; }
  void Close() {}
};

struct LuaLoader {
  void AddBundle(const std::string& bundleName);  // opens it, and keeps nothing of it
};

}  // namespace Kel
