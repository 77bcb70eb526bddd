/*
 * Offers scripts two static lookups through reflection: the shared resource manager, and a type by
 * its class name.
 */
#include "engine/scripts/LuaHelper.h"

#include "engine/loaders/ResourceManager.h"
#include "engine/tools/KTool.h"
#include "platform/base/Reflection.h"
#include "platform/lua/ScriptClass.h"

REFLECT_RECORD(Kel::LuaHelper, GetResManager, GetType)

Kel::ResourceManager* Kel::LuaHelper::GetResManager()
{
  return ResourceManager::Instance();
}

Value Kel::LuaHelper::GetType(const std::string& classname)
{
  const ScriptClass* type = ScriptClass::ByName(classname);
  // A script class takes precedence over a type that `KTool` finds by the same name.
  return type ? Value(type) : Value(KelEngine::KTool::FindType(classname));
}
