#pragma once

#include <memory>
#include <optional>
#include <string>
#include <unordered_set>

#include "engine/scripts/LuaLoader.h"
#include "platform/lua/LuaEnv.h"
#include "platform/scene/Component.h"

// Runs the game's scripts: the boot script in its Awake, the patches in its Start. Windows and components
// with a script run it through this class, each with global variables of its own:
//   const LuaTable env = XLuaFramework::instance->GetNewEnv();
//   XLuaFramework::instance->DoFile("Views.Notice", env);
class XLuaFramework : public Component {
  REFLECTED
 public:
  static Ref<XLuaFramework> instance;
  static inline float GCInterval = 1;

  LuaEnv luaEnv;

  // Runs a script with the global variables of `env`. Without `env` it uses those that all scripts share.
  // Throws when the script is missing.
  bool DoFile(std::string filePath, const LuaTable& env = {});
  // A new table for global variables. It also sees the shared ones, but values set in it stay in it.
  LuaTable GetNewEnv();
  // Gives scripts a table of the game data as `ConfigManager[keyName].Datas`. Later calls do nothing.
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
