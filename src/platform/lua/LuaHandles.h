#pragma once

#include "platform/base/Value.h"

struct lua_State;

// A handle lets a script use a record, a scene object, a component or a callback of C++. The script can read
// and set fields, call methods (`panel:SelectOrder(2)`) and call the callback. Two handles of the same object
// are equal. Using a handle after its object was destroyed is an error; `alive(handle)` tells before.

void AddLuaHandles(lua_State* lua);  // call it once for each interpreter
void PushLuaHandle(lua_State* lua, const Value& value);
Value ReadLuaHandle(lua_State* lua, int index);  // none when the value isn't a handle
// The same for an element of a list. The game may keep the list, so a record that exists only during a call
// is copied.
Value ReadListedHandle(lua_State* lua, int index);
// Reads the first argument of a method call. Throws when it isn't a handle or its object doesn't exist any
// more.
Value LuaReceiver(lua_State* lua, std::string_view member);
Args ReadArguments(lua_State* lua, int first);

// Makes a handle for a part of the object at the bottom of the stack. It is valid only as long as that.
void PushLuaPart(lua_State* lua, const Value& part);

Value CopyRecord(const Value& record);  // none if it can't be copied
// A handle for a record that exists only during a call.
void PushLuaLoan(lua_State* lua, const Value& record);
// From now on the handle refers to `kept`, which may be none. The handles of parts of the record end.
void EndLuaLoan(lua_State* lua, int index, const Value& kept);
