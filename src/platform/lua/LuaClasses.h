#pragma once

class ScriptClass;
struct lua_State;
struct TypeInfo;

// Puts a table for a class on the stack. It has the static members, the enum values and the methods, which
// get the object as their first argument.
void PushLuaClass(lua_State* lua, const TypeInfo& type);
void PushLuaClass(lua_State* lua, const ScriptClass& type);
bool IsLuaClass(lua_State* lua, int index);
// Adds `game`, a table with all classes by their names.
void AddLuaClasses(lua_State* lua);
