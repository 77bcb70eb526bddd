#include "platform/lua/CallableFields.h"

#include "platform/lua/LuaCalls.h"

namespace {

constexpr const char* callable = "callable";

}  // namespace

void AddCallableFields(lua_State* lua)
{
  luaL_newmetatable(lua, callable);
  lua_pushcfunction(lua, ForLua<AnswerItself>);
  lua_setfield(lua, -2, "__call");
  lua_pop(lua, 1);

  // All numbers share a metatable, and so do all booleans. Texts already have one.
  lua_pushinteger(lua, 0);
  MakeCallable(lua);
  lua_pushboolean(lua, 0);
  MakeCallable(lua);
  lua_pushstring(lua, "");
  MakeCallable(lua);
  lua_pop(lua, 3);
}

void MakeCallable(lua_State* lua)
{
  if (!lua_getmetatable(lua, -1)) return luaL_setmetatable(lua, callable);
  lua_pushcfunction(lua, ForLua<AnswerItself>);
  lua_setfield(lua, -2, "__call");
  lua_pop(lua, 1);
}

int AnswerItself(lua_State* lua)
{
  // `for x in list`, where `pairs` was forgotten, would never end.
  if (lua_gettop(lua) > 2) throw LuaError("this isn't a function");
  lua_settop(lua, 1);
  return 1;
}
