/*
 * Stores a script path and marks the component as properly made, either in Create or in Awake when
 * a path is already set; Start throws if neither has happened.
 */
#include "engine/scripts/LuaBehaviour.h"

#include <stdexcept>

#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"

REFLECT(KelFramework::LuaBehaviour, Component, LuaPath)

namespace KelFramework {

Ref<LuaBehaviour> LuaBehaviour::Create(const Ref<Object>& attach, const std::string& luaPath)
{
  const auto behaviour = attach->Add<LuaBehaviour>();
  // Awake can't be relied on for this, as the path is only set by Init below.
  behaviour->_safeCreate = true;
  behaviour->Init(luaPath);
  return behaviour;
}

void LuaBehaviour::Init(const std::string& luaPath)
{
  LuaPath = luaPath;
  Reload();
}

Value LuaBehaviour::CallLuaFunction(const std::string& function, const Args& args)
{
  if (!CacheMode) Reload();
  return {};
}

void LuaBehaviour::Awake()
{
  if (!LuaPath.empty()) _safeCreate = true;  // a layout has set it
  CallLuaFunction("Awake");
}

void LuaBehaviour::Start()
{
  if (!_safeCreate) {
    throw std::logic_error(
        "LuaBehaivour error! would you AddComponent<LuaBehaivour> ? use LuaBehaivour.Create() instead!");
  }
  CallLuaFunction("Start");
}

}  // namespace KelFramework
