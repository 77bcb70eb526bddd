/*
 * Gives scripts the resource manager through one reflected static function.
 */
#include "engine/LuaHelper.h"

#include "engine/ResourceManager.h"

REFLECT_RECORD(Kel::LuaHelper, GetResManager)

Kel::ResourceManager* Kel::LuaHelper::GetResManager()
{
  return ResourceManager::Instance();
}
