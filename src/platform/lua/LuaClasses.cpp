#include "platform/lua/LuaClasses.h"

#include "platform/base/Reflection.h"
#include "platform/lua/DeclaredMembers.h"
#include "platform/lua/LuaCalls.h"
#include "platform/lua/LuaHandles.h"
#include "platform/lua/LuaMembers.h"
#include "platform/lua/LuaValues.h"

namespace {

// The descriptions of a class: its REFLECT list, the list of the weaver, or both.
struct KnownClass {
  const TypeInfo* listed;
  const ScriptClass* declared;

  // Reads them from the upvalues of the class table's functions.
  explicit KnownClass(lua_State* lua)
      : listed(static_cast<const TypeInfo*>(lua_touserdata(lua, lua_upvalueindex(1)))),
        declared(static_cast<const ScriptClass*>(lua_touserdata(lua, lua_upvalueindex(2))))
  {
  }
  KnownClass(const TypeInfo* listed, const ScriptClass* declared) : listed(listed), declared(declared) {}

  std::string name() const { return listed ? listed->name : std::string(declared->name()); }
  ScriptClass::Found Find(std::string_view member) const
  {
    return declared ? declared->Find(member) : ScriptClass::Found();
  }
};

int GetStatic(lua_State* lua)
{
  const KnownClass type(lua);
  const std::string name = ReadValue(lua, 2).ToText();
  const auto found = type.Find(name);
  if (found.member && found.member->kind != ScriptMember::Kind::Field) {
    PushDeclared(lua, found, true);
  } else if (type.listed && type.listed->FindMethod(name)) {
    PushListedMethod(lua, *type.listed, name);
  } else {
    throw LuaError(type.name() + " has no '" + name + "'");
  }
  return 1;
}

int SetStatic(lua_State* lua)
{
  const KnownClass type(lua);
  const std::string name = ReadValue(lua, 2).ToText();
  const auto found = type.Find(name);
  const bool isField = found.member && found.member->kind == ScriptMember::Kind::StaticField;
  if (!isField) throw LuaError(type.name() + " has no static field '" + name + "'");
  SetDeclared(found, ReadValue(lua, 3));
  return 0;
}

void PushClass(lua_State* lua, const KnownClass& type)
{
  lua_createtable(lua, 0, 0);
  lua_createtable(lua, 0, 2);
  const std::pair<const char*, lua_CFunction> methods[] = {{"__index", ForLua<GetStatic>},
                                                           {"__newindex", ForLua<SetStatic>}};
  for (const auto& [name, method] : methods) {
    lua_pushlightuserdata(lua, const_cast<TypeInfo*>(type.listed));
    lua_pushlightuserdata(lua, const_cast<ScriptClass*>(type.declared));
    lua_pushcclosure(lua, method, 2);
    lua_setfield(lua, -2, name);
  }
  lua_setmetatable(lua, -2);
}

int GetClass(lua_State* lua)
{
  const std::string name = ReadValue(lua, 2).ToText();
  const ScriptClass* declared = ScriptClass::ByName(name);
  const TypeInfo* listed = declared ? TypeInfo::Find(declared->type()) : TypeInfo::Find(name);
  if (!listed && !declared) throw LuaError("there is no class '" + name + "'");
  PushClass(lua, {listed, declared});
  lua_pushvalue(lua, 2);
  lua_pushvalue(lua, -2);
  lua_rawset(lua, 1);
  return 1;
}

}  // namespace

void PushLuaClass(lua_State* lua, const TypeInfo& type)
{
  PushClass(lua, {&type, ScriptClass::ByType(type.type)});
}

void AddLuaClasses(lua_State* lua)
{
  lua_newtable(lua);
  lua_newtable(lua);
  lua_pushcfunction(lua, ForLua<GetClass>);
  lua_setfield(lua, -2, "__index");
  lua_setmetatable(lua, -2);
  lua_setglobal(lua, "game");
}
