/*
 * Runs a script in an environment of its own and forwards the component's events to the functions
 * found there.
 */
#include "engine/LuaComponent.h"

#include "engine/XLuaFramework.h"
#include "platform/base/Reflection.h"

REFLECT(LuaComponent, Component, luaScriptName, luaFields)

void LuaComponent::Awake()
{
  scriptEnv = XLuaFramework::instance->GetNewEnv();
  scriptEnv.Set("luaComponent", this);
  scriptEnv.Set("gameObject", object());
  scriptEnv.Set("transform", object());
  // Set before the file runs, so its top-level code sees them; a field named "gameObject" replaces
  // the one above.
  for (const auto& field : luaFields) scriptEnv.Set(field.name, field.value);
  if (luaScriptName.empty()) luaScriptName = object()->name;
  XLuaFramework::instance->DoFile(luaScriptName, scriptEnv);
  const auto function = [this](const char* name) { return scriptEnv.Get(name).As<Delegate<void()>>(); };
  // Looked up once, after the file has defined them.
  luaStart = function("Start");
  luaUpdate = function("Update");
  luaOnDestroy = function("OnDestroy");
  function("Awake")();
}

void LuaComponent::Update()
{
  if (!luaUpdate) return Component::Update();
  luaUpdate();
}

void LuaComponent::OnDestroy()
{
  luaOnDestroy();
  // The delegates into the script go before its environment does.
  luaStart = luaUpdate = luaOnDestroy = {};
  luaFields.clear();
  scriptEnv.Dispose();
}
