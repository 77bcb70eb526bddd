/*
 * Keeps a Lua value alive through a registry reference, which the destructor gives back only if
 * the interpreter still exists.
 */
#include "platform/lua/LuaRef.h"

#include "platform/lua/LuaCalls.h"

// `luaL_ref` pops the value, so its address is read first; the order of the fields in the class
// ensures this.
LuaRef::LuaRef(lua_State* lua)
    : lua_(LuaOwner(lua)), address_(lua_topointer(lua, -1)), reference_(luaL_ref(lua, LUA_REGISTRYINDEX))
{
}

LuaRef::~LuaRef()
{
  if (const auto lua = lua_.lock()) luaL_unref(lua.get(), LUA_REGISTRYINDEX, reference_);
}

lua_State* LuaRef::state() const
{
  const auto lua = lua_.lock();
  if (!lua) throw LuaError("the interpreter of this script has ended");
  if (!lua_checkstack(lua.get(), 20)) throw LuaError("a script calls too deep");
  return lua.get();
}

void LuaRef::Push(lua_State* lua) const
{
  if (lua_.lock() != LuaOwner(lua)) throw LuaError("a script was given something of another interpreter");
  lua_rawgeti(lua, LUA_REGISTRYINDEX, reference_);
}
