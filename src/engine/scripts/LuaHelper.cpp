#include "engine/scripts/LuaHelper.h"

#include "engine/loaders/ResourceManager.h"
#include "engine/tools/KTool.h"
#include "platform/base/Reflection.h"

REFLECT_RECORD(Kel::LuaHelper, GetResManager, GetType)

Kel::ResourceManager* Kel::LuaHelper::GetResManager()
{
  return ResourceManager::Instance();
}

const TypeInfo* Kel::LuaHelper::GetType(const std::string& classname)
{
  return KelEngine::KTool::FindType(classname);
}
