#pragma once

#include "platform/base/Value.h"

struct lua_State;

// Converts values between C++ and scripts. Numbers, texts and booleans stay the same. Lists, vectors and JSON
// become tables. Records, objects and callbacks become handles. In the other direction, a table with entries
// 1 to n becomes a list, one with numbers x and y becomes a vector, and other tables become a `LuaTable`. A
// coroutine becomes a routine in which each yield waits for a frame.
void PushValue(lua_State* lua, const Value& value);
Value ReadValue(lua_State* lua, int index);
