#pragma once

#include <memory>
#include <optional>
#include <string>
#include <unordered_set>

#include "engine/LuaLoader.h"
#include "platform/lua/LuaEnv.h"
#include "platform/scene/Component.h"

// Runs the game's scripts. As it wakes it runs the boot script, as it starts the patches; windows and
// components with a script run theirs through it, each with globals of its own:
//   const LuaTable env = XLuaFramework::instance->GetNewEnv();
//   XLuaFramework::instance->DoFile("Views.Notice", env);
class XLuaFramework : public Component {
  REFLECTED
 public:
  static Ref<XLuaFramework> instance;
  static constexpr float GCInterval = 1;

  LuaEnv luaEnv;

  // Runs a script whose globals are those of `env`, or of all when it is none. A missing one is an error too.
  bool DoFile(std::string filePath, const LuaTable& env = {});
  // A table that sees the globals of all, and keeps what is set in it to itself.
  LuaTable GetNewEnv();
  // Gives scripts a table of the game data as `ConfigManager[keyName].Datas`, once.
  void LoadDataToLuaConfigMgr(const std::string& keyName, const Value& sourceData = {});

 protected:
  void Awake() override;
  void Start() override;

 private:
  void InitLuaBundle();
  std::optional<std::string> CustomerLoader(std::string& filePath);
  Routine PatchAndTick();

  std::unique_ptr<LuaLoader> loader;
  LuaTable globalMetaTable, xLuaConfigManager;
  std::unordered_set<std::string> xLuaConfigList;
};
