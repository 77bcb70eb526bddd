#pragma once

#include "platform/base/Value.h"

struct lua_State;

// What a script holds of a record, a scene object, a component or a callback of C++: a handle through which
// it reads and sets fields, calls methods (`panel:SelectOrder(2)`) and the callback. Two handles to one thing
// are equal. One whose thing is gone answers an error; `alive(handle)` asks before.

void AddLuaHandles(lua_State* lua);  // once for each interpreter
void PushLuaHandle(lua_State* lua, const Value& value);
Value ReadLuaHandle(lua_State* lua, int index);  // none for userdata of another kind
// The first argument of a call; throws when it is no handle, or its thing is gone.
Value LuaReceiver(lua_State* lua, std::string_view member);
Args ReadArguments(lua_State* lua, int first);

// A handle that can be ended, for something that is only lent to the script.
void NewLuaHandle(lua_State* lua, const Value& value);
void EndLuaHandle(lua_State* lua, int index);
