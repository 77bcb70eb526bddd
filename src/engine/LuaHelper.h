#pragma once

#include "platform/base/Reflected.h"

namespace Kel {

class ResourceManager;

// Where scripts find the services made for them:
//   game['Kel.LuaHelper'].GetResManager():LoadResource('Things/Lamp.prefab', function(lamp) ... end)
struct LuaHelper {
  REFLECTED_RECORD
  static ResourceManager* GetResManager();
};

}  // namespace Kel
