#pragma once

#include <string>

#include "engine/loaders/AppEngine.h"
#include "engine/scripts/LuaLoader.h"
#include "platform/base/Value.h"

namespace KelFramework {

// The module for scripts that `AppEngine` starts. The scripts themselves run in `XLuaFramework`.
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

  // Runs nothing and reports success.
  bool ExecuteScript(const std::string& scriptCode, Value& ret);
  Value ExecuteScript(const std::string& scriptCode) { return {}; }

  // Converts the result of a script to the type of `dst`. When that isn't possible, `dst` stays as it was.
  static void GetLuaTabValue(int& dst, const Value& src);
  static void GetLuaTabValue(float& dst, const Value& src);
  static void GetLuaTabValue(std::string& dst, const Value& src);
  static void GetLuaRetValue(int& dst, const Value& src) {}
  static void GetLuaRetValue(float& dst, const Value& src) {}
  static void GetLuaRetValue(std::string& dst, const Value& src) {}

  // Nothing to do: the interpreter of `XLuaFramework` already has these libraries.
  void OpenLibs() {}
  void InitLuaPath() {}
  void InitLuaBundle() {}
  void OpenCJson() {}

 private:
  LuaLoader loader_;
};

}  // namespace KelFramework
