#pragma once

#include "engine/scripts/LuaFileUtils.h"

// Reads the game's scripts from their archive. "Base.InitLua" is the file "InitLua.lua.bytes" there.
class LuaLoader : public LuaFileUtils {
 public:
  LuaLoader() { beZip = true; }

  void AddBundle(const std::string& bundleName);  // the name of an archive in "BundleLua"
  std::optional<std::string> ReadFile(std::string& fileName) override;
};
