/*
 * Gives a component a script environment of its own and turns script functions into callbacks.
 * `Open` must come first, as it stores the component and makes the table that the other methods
 * use. Introduce values before `Run` if the script's top-level code needs them.
 */
#include "engine/scripts/LuaScript.h"

#include "engine/scripts/XLuaFramework.h"
#include "platform/scene/Guard.h"

void LuaScript::Open(Component* driven)
{
  driven_ = driven;
  scriptEnv = XLuaFramework::instance->GetNewEnv();
}

void LuaScript::Introduce(const std::string& name)
{
  scriptEnv.Set(name, driven_);
  scriptEnv.Set("gameObject", driven_->object());
  scriptEnv.Set("transform", driven_->object());
}

void LuaScript::Introduce(const std::vector<LuaField>& fields)
{
  for (const auto& field : fields) scriptEnv.Set(field.name, field.value);
}

void LuaScript::Run(const std::string& name)
{
  XLuaFramework::instance->DoFile(name, scriptEnv);
}

Delegate<void()> LuaScript::Find(const std::string& function) const
{
  const auto found = scriptEnv.Get(function).As<Delegate<void()>>();
  if (!found) return {};
  // The callback keeps its own copies of the function and the object, so it doesn't refer to this
  // `LuaScript`.
  return [found, object = driven_->object()] { Guard(object.get(), found); };
}
