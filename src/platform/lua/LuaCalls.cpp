/*
 * Runs script functions under a handler that adds a traceback, and throws their errors as C++
 * exceptions once the stack is tidy.
 */
#include "platform/lua/LuaCalls.h"

#include <string>

namespace {

int AddTraceback(lua_State* lua)
{
  const char* message = luaL_tolstring(lua, 1, nullptr);
  // An error that has passed through an inner call may have its traceback already.
  const bool isComplete = std::string_view(message).find("\nstack traceback:") != std::string_view::npos;
  if (!isComplete) luaL_traceback(lua, lua, message, 1);
  return 1;
}

}  // namespace

std::shared_ptr<lua_State>& LuaOwner(lua_State* lua)
{
  return **static_cast<std::shared_ptr<lua_State>**>(lua_getextraspace(lua));
}

void CallLua(lua_State* lua, int arguments, int results)
{
  // With 5 values and 2 arguments the function is at 3; the handler takes that place and moves it
  // to 4.
  const int function = lua_gettop(lua) - arguments;
  lua_pushcfunction(lua, AddTraceback);
  lua_insert(lua, function);
  const int status = lua_pcall(lua, arguments, results, function);
  lua_remove(lua, function);
  if (status == LUA_OK) return;
  const char* message = lua_tostring(lua, -1);
  const LuaError error(message ? message : "unknown error in a script");
  lua_pop(lua, 1);
  throw error;
}
