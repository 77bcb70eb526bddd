#pragma once

#include <string>

#include "engine/LuaLoader.h"
#include "platform/base/Routine.h"

namespace KelFramework {

// The place of scripts among the modules of the host. The scripts themselves run in `XLuaFramework`.
class LuaModule {
 public:
  static LuaModule* Instance();

  bool IsInited = false;

  Routine Init();
  static std::string GetScriptPath(const std::string& scriptRelativePath)
  {
    return scriptRelativePath + ".lua";
  }
  static bool HasScript(const std::string& scriptRelativePath);

 private:
  LuaLoader loader;
};

}  // namespace KelFramework
