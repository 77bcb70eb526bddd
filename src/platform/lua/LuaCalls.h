#pragma once

#include <exception>
#include <memory>

#include <lua.hpp>

#include "platform/lua/LuaError.h"

// Calls between C++ and the interpreter. Errors of the interpreter use a long jump, which must not skip C++
// destructors, and it doesn't know exceptions. So these functions convert errors in both directions.

// The owner of the interpreter. Objects that may live longer check it.
std::shared_ptr<lua_State>& LuaOwner(lua_State* lua);

// Calls the function that is below `arguments` values on the stack. Errors are thrown as `LuaError`.
void CallLua(lua_State* lua, int arguments, int results);

// Makes a function for scripts. An exception of `function` becomes an error in the script.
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

// Restores the size of the stack at the end.
class LuaStackGuard {
 public:
  explicit LuaStackGuard(lua_State* lua) : lua_(lua), top_(lua_gettop(lua)) {}
  ~LuaStackGuard() { lua_settop(lua_, top_); }

 private:
  lua_State* lua_;
  int top_;
};
