#include "engine/scripts/LuaComponent.h"

#include "platform/base/Reflection.h"

REFLECT(LuaComponent, Component, luaScriptName, luaFields)

void LuaComponent::Awake()
{
  script.Open(this);
  script.Introduce("luaComponent");
  script.Introduce(luaFields);
  if (luaScriptName.empty()) luaScriptName = object()->name;
  script.Run(luaScriptName);
  luaStart = script.Find("Start");
  luaUpdate = script.Find("Update");
  luaOnDestroy = script.Find("OnDestroy");
  script.Find("Awake")();
}

void LuaComponent::Update()
{
  if (!luaUpdate) return Component::Update();
  luaUpdate();
}

void LuaComponent::OnDestroy()
{
  luaOnDestroy();
  luaStart = luaUpdate = luaOnDestroy = {};
  luaFields.clear();
  script.Close();
}
