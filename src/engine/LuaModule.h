#pragma once

#include <string>

#include "engine/AppEngine.h"
#include "engine/LuaLoader.h"
#include "platform/base/Value.h"

namespace KelFramework {

// The place of scripts among the modules of the host. The scripts themselves run in `XLuaFramework`.
class LuaModule : public KelEngine::IModuleInitable {
 public:
  static LuaModule* Instance();

  bool IsInited = false;

  Routine Init() override;
  static std::string GetScriptPath(const std::string& scriptRelativePath)
  {
    return scriptRelativePath + ".lua";
  }
  static bool HasScript(const std::string& scriptRelativePath);

  // Runs nothing, and reports it as done.
  bool ExecuteScript(const std::string& scriptCode, Value& ret);
  Value ExecuteScript(const std::string& scriptCode) { return {}; }

  // What a script answered, as a value of the wanted kind. One that can't become that leaves `dst` as it was.
  static void GetLuaTabValue(int& dst, const Value& src);
  static void GetLuaTabValue(float& dst, const Value& src);
  static void GetLuaTabValue(std::string& dst, const Value& src);
  static void GetLuaRetValue(int& dst, const Value& src) {}
  static void GetLuaRetValue(float& dst, const Value& src) {}
  static void GetLuaRetValue(std::string& dst, const Value& src) {}

  // The interpreter of `XLuaFramework` comes with all that these once set up.
  void OpenLibs() {}
  void InitLuaPath() {}
  void InitLuaBundle() {}
  void OpenCJson() {}

 private:
  LuaLoader loader;
};

}  // namespace KelFramework
