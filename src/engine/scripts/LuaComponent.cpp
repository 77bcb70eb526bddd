/*
 * Opens a script, gives it its names, runs it and keeps its functions for the later calls of the
 * component.
 */
#include "engine/scripts/LuaComponent.h"

#include "platform/base/Reflection.h"

REFLECT(LuaComponent, Component, luaScriptName, luaFields)

void LuaComponent::Awake()
{
  script_.Open(this);
  script_.Introduce("luaComponent");
  script_.Introduce(luaFields);
  if (luaScriptName.empty()) luaScriptName = object()->name;
  script_.Run(luaScriptName);
  // The functions can be found only once the script has run.
  luaStart = script_.Find("Start");
  luaUpdate = script_.Find("Update");
  luaOnDestroy = script_.Find("OnDestroy");
  script_.Find("Awake")();
}

void LuaComponent::Update()
{
  if (!luaUpdate) return Component::Update();
  luaUpdate();
}

void LuaComponent::OnDestroy()
{
  luaOnDestroy();
  // The functions are let go before the script closes.
  luaStart = luaUpdate = luaOnDestroy = {};
  luaFields.clear();
  script_.Close();
}
