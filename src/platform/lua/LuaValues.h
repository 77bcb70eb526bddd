#pragma once

#include "platform/base/Value.h"

struct lua_State;

// Values on their way between C++ and scripts. Numbers, texts and booleans are what they are; lists, vectors
// and JSON become tables; records, things and callbacks become handles. A table of 1..n comes back as a list,
// one with numbers x and y as a vector, any other as a `LuaTable`; a coroutine comes back as a routine in
// which each yield waits for a frame.
void PushValue(lua_State* lua, const Value& value);
Value ReadValue(lua_State* lua, int index);
