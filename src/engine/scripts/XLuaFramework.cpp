/*
 * Sets up the interpreter, runs the boot script, then applies the patches and ticks the
 * interpreter at intervals. Both `DoFile` and the interpreter's own loading go through
 * `CustomerLoader`, so they find scripts in the same place. The order in `Awake` matters: the
 * loader needs its archive or search path before the first script is run.
 */
#include "engine/scripts/XLuaFramework.h"

#include "config/AppConst.h"
#include "config/ConfigManager.h"
#include "core/basics/Debug.h"
#include "engine/scripts/LuaSourceCode.h"
#include "engine/scripts/XLuaHotfixManager.h"
#include "platform/base/Reflection.h"
#include "platform/lua/LuaError.h"

REFLECT(XLuaFramework, Component, luaEnv, DoFile, GetNewEnv, LoadDataToLuaConfigMgr,
        (
            instance, +[] { return instance; }))

Ref<XLuaFramework> XLuaFramework::instance;

void XLuaFramework::Awake()
{
  // Set first, so that the boot script can already reach this object through `instance`.
  instance = this;
  loader = std::make_unique<LuaLoader>();
  InitLuaBundle();
  luaEnv.AddLoader({this, &XLuaFramework::CustomerLoader});
  globalMetaTable = luaEnv.NewTable();
  // Names missing in an environment are looked up in the shared globals. Only reading is
  // redirected, so assignments stay in the environment.
  globalMetaTable.Set("__index", luaEnv.global());
  DoFile("Base.InitLua");
  // Read after the boot script, so that a table which it defines is found.
  xLuaConfigManager = luaEnv.global().Get("ConfigManager").As<LuaTable>();
}

void XLuaFramework::Start()
{
  StartRoutine(PatchAndTick());
}

void XLuaFramework::InitLuaBundle()
{
  if (loader->beZip) {
    loader->AddBundle(Kel::AppConst::LuaBundleName);
  } else {
    loader->AddSearchPath(LuaSourceCode::LuaCodeFolder() + "?" + LuaSourceCode::LuaSourceCodeFileExt);
  }
}

Routine XLuaFramework::PatchAndTick()
{
  try {
    XLuaHotfixManager::HotFixAll();
  } catch (const std::exception& error) {
    Debug::LogException(error);  // the game goes on with the patches that were loaded before
  }
  for (;;) {
    // The interval is read anew in each round, so a changed `GCInterval` counts from the next
    // wait.
    co_await Seconds(GCInterval);
    luaEnv.Tick();
  }
}

bool XLuaFramework::DoFile(std::string filePath, const LuaTable& env)
{
  // The loader may change `filePath`, so the error and the interpreter show the changed name.
  const auto script = CustomerLoader(filePath);
  if (!script) throw LuaError("there is no script '" + filePath + "'");
  luaEnv.Run(*script, filePath, env);
  return true;
}

std::optional<std::string> XLuaFramework::CustomerLoader(std::string& filePath)
{
  return loader->ReadFile(filePath);
}

LuaTable XLuaFramework::GetNewEnv()
{
  const LuaTable env = luaEnv.NewTable();
  env.SetMeta(globalMetaTable);
  return env;
}

// The second argument isn't used. The data comes from `ConfigManager`: the key "Shop" gets the
// table "Verdania.Config.Shop".
void XLuaFramework::LoadDataToLuaConfigMgr(const std::string& keyName, const Value&)
{
  if (xLuaConfigList.contains(keyName)) return;
  const LuaTable data = luaEnv.NewTable();
  xLuaConfigManager.Set(keyName, data);
  data.Set("Datas", ConfigManager::FindTable("Verdania.Config." + keyName));
  // Recorded last, so that a call which throws earlier can be repeated.
  xLuaConfigList.insert(keyName);
}
