#pragma once

struct lua_State;
struct TypeInfo;

// A class for scripts: a table of its static members and enumerators, and of its methods, which get the
// object as their first argument.
void PushLuaClass(lua_State* lua, const TypeInfo& type);
// Makes `game`, the table of all classes by name, and `builtin`, the method that a patch stands in for.
void AddLuaClasses(lua_State* lua);
