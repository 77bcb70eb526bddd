#pragma once

#include <exception>
#include <memory>

#include <lua.hpp>

#include "platform/lua/LuaError.h"

// Crossing the border between C++ and the interpreter. The interpreter ends a call by a long jump, which must
// not leap over C++ objects, and knows no exceptions.

// The interpreter that a state belongs to, for those who outlive it.
std::shared_ptr<lua_State>& LuaOwner(lua_State* lua);

// Calls the function below `arguments` values on the stack; throws what goes wrong as a `LuaError`.
void CallLua(lua_State* lua, int arguments, int results);

// A function for scripts: what `function` throws becomes the script's error.
template <int (*function)(lua_State*)>
int ForLua(lua_State* lua)
{
  try {
    return function(lua);
  } catch (const std::exception& error) {
    luaL_where(lua, 1);
    lua_pushstring(lua, error.what());
    lua_concat(lua, 2);
  }
  return lua_error(lua);
}

// Leaves the stack as it was.
class LuaStackGuard {
 public:
  explicit LuaStackGuard(lua_State* lua) : lua_(lua), top_(lua_gettop(lua)) {}
  ~LuaStackGuard() { lua_settop(lua_, top_); }

 private:
  lua_State* lua_;
  int top_;
};
