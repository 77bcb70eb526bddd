#pragma once

#include <string>

#include "platform/base/Reflected.h"

struct TypeInfo;

namespace Kel {

class ResourceManager;

// Gives scripts the services that are made for them:
//   game['Kel.LuaHelper'].GetResManager():LoadResource('Thing/FlowerItem.prefab', function(flower) ... end)
struct LuaHelper {
  REFLECTED_RECORD
  static ResourceManager* GetResManager();
  static const TypeInfo* GetType(
      const std::string& classname);  // nil for an unknown class, while `game[name]` throws
};

}  // namespace Kel
