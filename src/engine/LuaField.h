#pragma once

#include <string>

#include "platform/base/Reflected.h"
#include "platform/scene/Object.h"

// An object handed to a script under a name.
struct LuaField {
  REFLECTED_RECORD
  std::string name;
  Ref<Object> value;
};
