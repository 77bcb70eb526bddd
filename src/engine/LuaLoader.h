#pragma once

#include "engine/LuaFileUtils.h"

// Reads the game's scripts from their archive: "Base.InitLua" is its entry "InitLua.lua.bytes".
class LuaLoader : public LuaFileUtils {
 public:
  LuaLoader() { beZip = true; }

  void AddBundle(const std::string& bundleName);  // of the archives in "BundleLua"
  std::optional<std::string> ReadFile(std::string& fileName) override;
};
