#pragma once

#include <string>

#include "platform/base/Reflected.h"
#include "platform/scene/Object.h"

// An object and the name under which a script finds it.
struct LuaField {
  REFLECTED_RECORD
  std::string name;
  Ref<Object> value;
};
