#pragma once

#include <string>

#include "platform/base/Reflected.h"
#include "platform/base/Value.h"

namespace Kel {

class ResourceManager;

// Gives scripts the services that are made for them:
//   game['Kel.LuaHelper'].GetResManager():LoadResource('Thing/FlowerItem.prefab', function(flower) ... end)
struct LuaHelper {
  REFLECTED_RECORD
  static ResourceManager* GetResManager();
  // The same as `game[classname]`, but none for an unknown class.
  static Value GetType(const std::string& classname);
};

}  // namespace Kel
