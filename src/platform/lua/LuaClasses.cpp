/*
 * Gives scripts the table `game`, whose classes are made when they are first read. The table of a
 * class stays empty: the functions in its metatable carry the descriptions of the class as
 * upvalues and look up the member at each access. A field that needs an object is taken from the
 * only object of the class, if there is one, and is otherwise refused with an error.
 */
#include "platform/lua/LuaClasses.h"

#include "platform/base/Reflection.h"
#include "platform/lua/DeclaredMembers.h"
#include "platform/lua/LuaCalls.h"
#include "platform/lua/LuaHandles.h"
#include "platform/lua/LuaMembers.h"
#include "platform/lua/LuaTable.h"
#include "platform/lua/LuaValues.h"

namespace {

// The descriptions of a class: its REFLECT list, the list of the weaver, or both.
struct KnownClass {
  // One of the two may be null, but not both, as `name()` relies on it.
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
  [[noreturn]] void Refuse(const std::string& member) const
  {
    if (Find(member).member)
      throw LuaError("'" + member + "' needs an object, as there isn't just one " + name());
    throw LuaError(name() + " has no '" + member + "'");
  }
};

bool PushNamed(lua_State* lua, const std::string& name);

// Makes a record of the server, and sets the members that the table has.
int MakeRecord(lua_State* lua)
{
  const auto* type = static_cast<const TypeInfo*>(lua_touserdata(lua, lua_upvalueindex(1)));
  if (IsLuaClass(lua, 1)) lua_remove(lua, 1);  // it was called with a colon
  const Value record = Value::OfRecord(type->makeRecord(), type->type);
  // An argument without entries leaves the record as `makeRecord` made it.
  LuaMembers(record).Fill(LuaTable::EntriesOf(ReadValue(lua, 1)).value_or(ValueMap()));
  PushValue(lua, record);
  return 1;
}

int GetStatic(lua_State* lua)
{
  const KnownClass type(lua);
  const std::string name = ReadValue(lua, 2).ToText();
  const auto found = type.Find(name);
  // A method is pushed as one of the class even if it needs an object, since CallMethod looks for
  // the only object when the call comes.
  const bool isOfObject =
      found.member ? found.member->kind == ScriptMember::Kind::Field : name == "gameObject";
  const Value only = isOfObject && type.declared ? type.declared->OnlyObject() : Value();
  if (!only.isNone()) {
    PushValue(lua, only);
    // The object replaces the class at the bottom of the stack, where PushDeclared needs the
    // handle.
    lua_replace(lua, 1);
    LuaMembers(only).Push(lua, name);
  } else if (found.member && !isOfObject) {
    PushDeclared(lua, found, true);
  } else if (type.listed && type.listed->FindMethod(name)) {
    PushListedMethod(lua, *type.listed, name);
  } else if (name == "new" && type.listed && type.listed->makeRecord) {
    lua_pushlightuserdata(lua, const_cast<TypeInfo*>(type.listed));
    lua_pushcclosure(lua, ForLua<MakeRecord>, 1);
  } else if (const ScriptClass* inside = type.declared ? type.declared->Inside(name) : nullptr) {
    PushLuaClass(lua, *inside);
  } else if (!PushNamed(lua, type.name() + "." + name)) {
    // By now `game.A.B` has also been tried as a class with the full name "A.B".
    type.Refuse(name);
  }
  return 1;
}

// Writing, listening and unlistening get the same three arguments: the class, the name and the
// value. A static member is tried before the only object.
template <ScriptCall::Use use>
int SetStatic(lua_State* lua)
{
  const KnownClass type(lua);
  const std::string name = ReadValue(lua, 2).ToText();
  const Value value = ReadValue(lua, 3);
  if (type.declared && SetDeclared({type.declared}, name, value, use)) return 0;
  const Value only = type.declared ? type.declared->OnlyObject() : Value();
  if (only.isNone()) type.Refuse(name);
  const LuaMembers members(only);
  use == ScriptCall::Use::Write ? members.Set(name, value)
                                : members.Listen(name, value, use == ScriptCall::Use::Listen);
  return 0;
}

void PushClass(lua_State* lua, const KnownClass& type)
{
  // Nothing may be stored in this table, because Lua asks `__index` and `__newindex` only for keys
  // that a table lacks.
  lua_createtable(lua, 0, 0);
  lua_createtable(lua, 0, 2);
  using Use = ScriptCall::Use;
  const std::pair<const char*, lua_CFunction> methods[] = {{"__index", ForLua<GetStatic>},
                                                           {"__newindex", ForLua<SetStatic<Use::Write>>},
                                                           {"listen", ForLua<SetStatic<Use::Listen>>},
                                                           {"unlisten", ForLua<SetStatic<Use::Unlisten>>}};
  for (const auto& [name, method] : methods) {
    // KnownClass reads the upvalues in this order. A description that doesn't exist is passed as a
    // null pointer.
    lua_pushlightuserdata(lua, const_cast<TypeInfo*>(type.listed));
    lua_pushlightuserdata(lua, const_cast<ScriptClass*>(type.declared));
    lua_pushcclosure(lua, method, 2);
    lua_setfield(lua, -2, name);
  }
  lua_setmetatable(lua, -2);
}

// False when there is no class with this name.
bool PushNamed(lua_State* lua, const std::string& name)
{
  const ScriptClass* declared = ScriptClass::ByName(name);
  // A declared class finds its REFLECT list by type, so the two lists may use different names.
  const TypeInfo* listed = declared ? TypeInfo::Find(declared->type()) : TypeInfo::Find(name);
  if (!listed && !declared) return false;
  PushClass(lua, {listed, declared});
  return true;
}

int GetClass(lua_State* lua)
{
  const std::string name = ReadValue(lua, 2).ToText();
  if (!PushNamed(lua, name)) throw LuaError("scripts reach no class '" + name + "'");
  // `game` is at 1, the name at 2 and the class on top. Storing the class in `game` means that
  // GetClass isn't called for this name again, and the original stays on top as the result.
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

void PushLuaClass(lua_State* lua, const ScriptClass& type)
{
  PushClass(lua, {TypeInfo::Find(type.type()), &type});
}

bool IsLuaClass(lua_State* lua, int index)
{
  // A metatable alone doesn't make a class, as MakeCallable gives one to other tables, too;
  // `listen` tells them apart. The guard removes the field that the test pushes.
  const LuaStackGuard guard(lua);
  return lua_istable(lua, index) && luaL_getmetafield(lua, index, "listen") != LUA_TNIL;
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
