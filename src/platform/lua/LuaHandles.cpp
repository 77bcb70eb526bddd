/*
 * Wraps C++ values as Lua userdata, so that scripts can read, set, call and compare them and
 * listen to their events. `AddLuaHandles` has to run first, as it makes the metatable and the
 * table of known handles that the rest takes from the registry. Whole objects go out through
 * `PushLuaHandle`, records inside them through `PushLuaPart`, and records that last for one call
 * through `PushLuaLoan` and `EndLuaLoan`. When a script uses a member, `LuaReceiver` checks with
 * `IsAlive` that the object still exists, and then `LuaMembers` does the work.
 */
#include "platform/lua/LuaHandles.h"

#include <new>

#include "platform/lua/CallableFields.h"
#include "platform/lua/LuaCalls.h"
#include "platform/lua/LuaMembers.h"
#include "platform/lua/LuaValues.h"
#include "platform/lua/ScriptClass.h"

namespace {

constexpr const char* metatable = "handle";

Value* HandleAt(lua_State* lua, int index)
{
  return static_cast<Value*>(luaL_testudata(lua, index, metatable));
}

// A record inside another object exists only as long as that object. So its handle refers to the outer
// handle.
bool IsAlive(lua_State* lua, int index)
{
  const LuaStackGuard guard(lua);
  lua_pushvalue(lua, index);
  // Goes from a part to the handle it depends on, until a handle has no userdata as its user
  // value. One empty handle on the way ends the whole chain, even if the part's own value is still
  // set.
  for (;;) {
    const Value* handle = HandleAt(lua, -1);
    if (!handle || handle->isNone()) return false;
    if (lua_getiuservalue(lua, -1, 1) != LUA_TUSERDATA) return true;
    lua_remove(lua, -2);
  }
}

int GetMember(lua_State* lua)
{
  const std::string name = ReadValue(lua, 2).ToText();
  LuaMembers(LuaReceiver(lua, name)).Push(lua, name);
  return 1;
}

int SetMember(lua_State* lua)
{
  const std::string name = ReadValue(lua, 2).ToText();
  LuaMembers(LuaReceiver(lua, name)).Set(name, ReadValue(lua, 3));
  return 0;
}

// The arguments are the object or the class, the name of its event, and the function.
template <bool isOn>
int Listen(lua_State* lua)
{
  // Missing arguments become nil, so the call below can count on exactly three.
  lua_settop(lua, 3);
  // A metatable may bring its own function for this. It is moved below the three arguments, where
  // Lua expects it for a call.
  if (luaL_getmetafield(lua, 1, isOn ? "listen" : "unlisten") != LUA_TNIL) {
    lua_insert(lua, 1);
    CallLua(lua, 3, 0);
    return 0;
  }
  const std::string name = ReadValue(lua, 2).ToText();
  LuaMembers(LuaReceiver(lua, name)).Listen(name, ReadValue(lua, 3), isOn);
  return 0;
}

int CallHandle(lua_State* lua)
{
  const Value callback = ReadLuaHandle(lua, 1);
  if (callback.kind() != Value::Kind::Callback) return AnswerItself(lua);
  PushValue(lua, callback.Call(ReadArguments(lua, 2)));
  return 1;
}

bool AreSame(const Value& a, const Value& b)
{
  if (a.kind() != b.kind()) return false;
  if (const auto* record = a.Get<Value::RecordHandle>()) {
    const auto* other = b.Get<Value::RecordHandle>();
    // The type counts too, because a record and its first field can have the same address.
    return record->record == other->record && record->type == other->type;
  }
  if (const auto* callback = a.Get<Value::CallbackHandle>()) {
    return callback->callback == b.Get<Value::CallbackHandle>()->callback;
  }
  return a.As<Tracked*>() == b.As<Tracked*>();
}

int AreEqual(lua_State* lua)
{
  const Value *a = HandleAt(lua, 1), *b = HandleAt(lua, 2);
  lua_pushboolean(lua, a && b && AreSame(*a, *b));
  return 1;
}

int AskAlive(lua_State* lua)
{
  luaL_checkany(lua, 1);
  lua_pushboolean(lua, HandleAt(lua, 1) ? IsAlive(lua, 1) : !lua_isnil(lua, 1));
  return 1;
}

int Describe(lua_State* lua)
{
  lua_pushstring(lua, IsAlive(lua, 1) ? LuaMembers(*HandleAt(lua, 1)).name().c_str() : "gone");
  return 1;
}

int Free(lua_State* lua)
{
  // Lua frees only the raw memory of a userdata. Without this call, a `Value` that owns a record
  // would never release it.
  HandleAt(lua, 1)->~Value();
  return 0;
}

const void* AddressOf(const Value& value)
{
  if (const auto* record = value.Get<Value::RecordHandle>()) return record->record;
  if (const auto* callback = value.Get<Value::CallbackHandle>()) return callback->callback.get();
  return value.As<Tracked*>();
}

const void* OwnerOf(const Value& value)
{
  const auto* record = value.Get<Value::RecordHandle>();
  return record ? record->owner.get() : nullptr;
}

void NewLuaHandle(lua_State* lua, const Value& value)
{
  // The metatable is set after the value is constructed. If the order were reversed, an exception
  // here would leave `Free` to destroy a `Value` that doesn't exist.
  new (lua_newuserdatauv(lua, sizeof(Value), 1)) Value(ScriptClass::Resolve(value));
  luaL_setmetatable(lua, metatable);
}

constexpr const char* known = "known handles";  // a table with weak references, by address

}  // namespace

void AddLuaHandles(lua_State* lua)
{
  const luaL_Reg methods[] = {{"__index", ForLua<GetMember>},
                              {"__newindex", ForLua<SetMember>},
                              {"__call", ForLua<CallHandle>},
                              {"__eq", AreEqual},
                              {"__tostring", Describe},
                              {"__gc", Free},
                              {nullptr, nullptr}};
  luaL_newmetatable(lua, metatable);
  luaL_setfuncs(lua, methods, 0);
  lua_pushboolean(lua, 0);
  lua_setfield(lua, -2, "__metatable");  // so that scripts can't change the metatable
  lua_pop(lua, 1);

  lua_newtable(lua);
  lua_newtable(lua);
  // With weak values the table doesn't keep handles from being collected. Lua also removes such an
  // entry before it calls `__gc`, so a destroyed `Value` is never found here.
  lua_pushstring(lua, "v");
  lua_setfield(lua, -2, "__mode");
  lua_setmetatable(lua, -2);
  lua_setfield(lua, LUA_REGISTRYINDEX, known);

  lua_register(lua, "alive", AskAlive);
  lua_register(lua, "listen", ForLua<Listen<true>>);
  lua_register(lua, "unlisten", ForLua<Listen<false>>);
}

// Reuses the handle made before for this address, so a script gets the same userdata again while
// it is in use and can take it as a table key. The address alone isn't enough: another object may
// be there by now, or the new value may own the record while the old one doesn't. Then a new
// handle replaces the entry.
void PushLuaHandle(lua_State* lua, const Value& seen)
{
  const Value value = ScriptClass::Resolve(seen);
  lua_getfield(lua, LUA_REGISTRYINDEX, known);
  lua_rawgetp(lua, -1, AddressOf(value));
  const Value* handle = HandleAt(lua, -1);
  if (!handle || !AreSame(*handle, value) || OwnerOf(*handle) != OwnerOf(value)) {
    lua_pop(lua, 1);
    NewLuaHandle(lua, value);
    lua_pushvalue(lua, -1);
    lua_rawsetp(lua, -3, AddressOf(value));
  }
  lua_remove(lua, -2);
}

Value ReadLuaHandle(lua_State* lua, int index)
{
  return IsAlive(lua, index) ? *HandleAt(lua, index) : Value();
}

Value ReadListedHandle(lua_State* lua, int index)
{
  const Value value = ReadLuaHandle(lua, index);
  if (value.isNone()) return value;
  lua_getiuservalue(lua, index, 1);
  const Value* second = HandleAt(lua, -1);
  // A loan's user value is a handle of the same record, but that of a part is a handle of its
  // outer object. So parts aren't copied here.
  const bool isLent = second && AreSame(*second, value);  // see `PushLuaLoan`
  lua_pop(lua, 1);
  const Value copy = isLent ? CopyRecord(value) : Value();
  // A loan that can't be copied is passed on as it is.
  return copy.isNone() ? value : copy;
}

Value LuaReceiver(lua_State* lua, std::string_view member)
{
  const std::string name = "'" + std::string(member) + "'";
  if (!HandleAt(lua, 1)) throw LuaError(name + " needs an object before it, with a colon");
  if (!IsAlive(lua, 1)) throw LuaError(name + " was asked of something that is gone");
  return *HandleAt(lua, 1);
}

Args ReadArguments(lua_State* lua, int first)
{
  Args arguments;
  for (int i = first; i <= lua_gettop(lua); i++) arguments.push_back(ReadValue(lua, i));
  return arguments;
}

void PushLuaPart(lua_State* lua, const Value& part)
{
  NewLuaHandle(lua, part);
  const int made = lua_gettop(lua);
  // If the object is itself only a part of another one, use that. Otherwise the handles become a longer and
  // longer chain when a script goes on from object to object.
  const auto* object = HandleAt(lua, 1)->Get<Value::RecordHandle>();
  // The value that this reads stays on top of the stack and becomes the user value of the new
  // handle. If the first handle is a loan, that is its second handle, so the part ends with the
  // loan.
  const bool isPart = object && !object->owner && lua_getiuservalue(lua, 1, 1) == LUA_TUSERDATA;
  if (!isPart) lua_pushvalue(lua, 1);
  lua_setiuservalue(lua, made, 1);
  lua_settop(lua, made);
}

Value CopyRecord(const Value& record)
{
  const Value actual = ScriptClass::Resolve(record);
  const auto* handle = actual.Get<Value::RecordHandle>();
  const ScriptClass* type = handle ? ScriptClass::ByType(handle->type) : nullptr;
  return type ? type->Copy(handle->record) : Value();
}

// The parts of the record exist as long as the second handle, see `PushLuaPart`.
void PushLuaLoan(lua_State* lua, const Value& record)
{
  // The first handle is for the script and can later refer to a copy. The second stays hidden as
  // its user value and is emptied at the end, which ends the parts without touching the first.
  NewLuaHandle(lua, record);
  NewLuaHandle(lua, record);
  lua_setiuservalue(lua, -2, 1);
}

void EndLuaLoan(lua_State* lua, int index, const Value& kept)
{
  lua_getiuservalue(lua, index, 1);
  *HandleAt(lua, -1) = Value();
  lua_pop(lua, 1);
  // The link has to go as well. `IsAlive` would otherwise follow it to the emptied handle and
  // report the kept copy as gone.
  lua_pushnil(lua);
  lua_setiuservalue(lua, index, 1);
  *HandleAt(lua, index) = kept;
}
