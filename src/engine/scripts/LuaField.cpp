#include "engine/scripts/LuaField.h"

#include "platform/base/Reflection.h"

// Lets reflection reach a field's name and object by name.
REFLECT_RECORD(LuaField, name, value)
