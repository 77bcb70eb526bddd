#include "platform/lua/LuaHandles.h"

#include <new>

#include "platform/base/Reflection.h"
#include "platform/lua/LuaCalls.h"
#include "platform/lua/LuaValues.h"
#include "platform/scene/Component.h"

namespace {

constexpr const char* metatable = "handle";

// What a handle stands for, with the type that lists its members; both none when it is gone.
struct Target {
  void* object = nullptr;
  const TypeInfo* type = nullptr;
};

Value* HandleAt(lua_State* lua, int index)
{
  return static_cast<Value*>(luaL_testudata(lua, index, metatable));
}

// A record inside of another thing is there as long as that is: its handle knows the handle of the outer one.
bool IsAlive(lua_State* lua, int index)
{
  const Value* handle = HandleAt(lua, index);
  if (!handle || handle->isNone()) return false;
  const LuaStackGuard guard(lua);
  return lua_getiuservalue(lua, index, 1) != LUA_TUSERDATA || IsAlive(lua, lua_gettop(lua));
}

Target TargetOf(const Value& value)
{
  if (const auto* record = value.Get<Value::RecordHandle>())
    return {record->record, TypeInfo::Find(record->type)};
  Tracked* thing = value.As<Tracked*>();
  if (!thing) return {};
  if (auto* component = dynamic_cast<Component*>(thing)) return {component, &component->typeInfo()};
  return {dynamic_cast<void*>(thing), TypeInfo::Find(typeid(*thing))};
}

std::string_view TextAt(lua_State* lua, int index)
{
  size_t size = 0;
  const char* text = lua_type(lua, index) == LUA_TSTRING ? lua_tolstring(lua, index, &size) : "";
  return {text, size};
}

// The receiver of a call or access, the first argument.
Target Receiver(lua_State* lua, std::string_view member)
{
  if (!HandleAt(lua, 1))
    throw LuaError("'" + std::string(member) + "' needs an object before it, with a colon");
  if (!IsAlive(lua, 1)) throw LuaError("'" + std::string(member) + "' was asked of something that is gone");
  return TargetOf(*HandleAt(lua, 1));
}

Args ReadArguments(lua_State* lua, int first)
{
  Args arguments;
  for (int i = first; i <= lua_gettop(lua); i++) arguments.push_back(ReadValue(lua, i));
  return arguments;
}

const std::string& NameOf(const Target& target)
{
  static const std::string unlisted = "this object";
  return target.type ? target.type->name : unlisted;
}

// Upvalues: the type and the name of the method; of overloads the one is called that the arguments fit.
int CallMethod(lua_State* lua)
{
  const auto* type = static_cast<const TypeInfo*>(lua_touserdata(lua, lua_upvalueindex(1)));
  const std::string_view name = TextAt(lua, lua_upvalueindex(2));
  const bool isStatic = type->FindMethod(name)->isStatic;
  const Args arguments = ReadArguments(lua, isStatic ? 1 : 2);
  Target target;
  if (!isStatic) {
    target = Receiver(lua, name);
    if (!target.type || !target.type->Is(*type))
      throw LuaError("'" + std::string(name) + "' isn't of " + NameOf(target));
  }
  PushValue(lua, type->FindMethod(name, arguments)->call(target.object, arguments));
  return 1;
}

void PushMethod(lua_State* lua, const TypeInfo& type, std::string_view name)
{
  lua_pushlightuserdata(lua, const_cast<TypeInfo*>(&type));
  lua_pushlstring(lua, name.data(), name.size());
  lua_pushcclosure(lua, ForLua<CallMethod>, 2);
}

void PushTyped(lua_State* lua, const Type& type, void* value);

void PushElements(lua_State* lua, const Type& type, void* list)
{
  const size_t count = type.count(list);
  lua_createtable(lua, static_cast<int>(count), 0);
  for (size_t i = 0; i < count; i++) {
    if (type.kind == Type::Kind::Map) {
      const std::string key = type.keyAt(list, i);
      lua_pushlstring(lua, key.data(), key.size());
    } else {
      lua_pushinteger(lua, static_cast<lua_Integer>(i + 1));
    }
    PushTyped(lua, type.element(), type.at(list, i));
    lua_rawset(lua, -3);
  }
}

// A value inside of a list, which may move or go at any time: records are copied.
void PushTyped(lua_State* lua, const Type& type, void* value)
{
  if (!lua_checkstack(lua, 10)) throw LuaError("lists are nested too deep for a script");
  if (type.kind == Type::Kind::Record && type.make && type.assign) {
    const std::shared_ptr<void> copy = type.make();
    type.assign(copy.get(), value);
    PushLuaHandle(lua, Value::OfRecord(copy, type.record().type));
  } else if (type.get) {
    PushValue(lua, type.get(value));
  } else if (type.count && type.at) {
    PushElements(lua, type, value);
  } else {
    lua_pushnil(lua);
  }
}

void PushField(lua_State* lua, const Field& field, void* object)
{
  if (field.isProperty() || field.type->kind != Type::Kind::Record) {
    if (field.type->get) return PushValue(lua, field.Get(object));
    return PushTyped(lua, *field.type, field.In(object));
  }
  NewLuaHandle(lua, field.Get(object));
  lua_pushvalue(lua, 1);
  lua_setiuservalue(lua, -2, 1);
}

int GetMember(lua_State* lua)
{
  const std::string_view name = TextAt(lua, 2);
  const Target target = Receiver(lua, name);
  if (!target.type) {
    lua_pushnil(lua);
  } else if (const Field* field = target.type->FindField(name)) {
    PushField(lua, *field, target.object);
  } else if (target.type->FindMethod(name)) {
    PushMethod(lua, *target.type, name);
  } else {
    lua_pushnil(lua);
  }
  return 1;
}

int SetMember(lua_State* lua)
{
  const std::string_view name = TextAt(lua, 2);
  const Target target = Receiver(lua, name);
  const Field* field = target.type ? target.type->FindField(name) : nullptr;
  if (!field || !field->type->set) {
    throw LuaError(NameOf(target) + " has no field '" + std::string(name) + "' that a script can set");
  }
  field->Set(target.object, ReadValue(lua, 3));
  return 0;
}

// Arguments: the thing, the name of its event, the function.
template <bool isOn>
int Listen(lua_State* lua)
{
  const std::string_view name = TextAt(lua, 2);
  const Target target = Receiver(lua, name);
  const Field* event = target.type ? target.type->FindField(name) : nullptr;
  if (!event || !event->type->listen) {
    throw LuaError(NameOf(target) + " has no event '" + std::string(name) + "' for scripts");
  }
  event->type->listen(event->In(target.object), ReadValue(lua, 3), isOn);
  return 0;
}

int CallHandle(lua_State* lua)
{
  const Value callback = ReadLuaHandle(lua, 1);
  if (callback.kind() != Value::Kind::Callback) throw LuaError("this object isn't a function");
  PushValue(lua, callback.Call(ReadArguments(lua, 2)));
  return 1;
}

bool AreSame(const Value& a, const Value& b)
{
  if (a.kind() != b.kind()) return false;
  if (const auto* record = a.Get<Value::RecordHandle>()) {
    const auto* other = b.Get<Value::RecordHandle>();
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
  lua_pushstring(lua, IsAlive(lua, 1) ? NameOf(TargetOf(*HandleAt(lua, 1))).c_str() : "gone");
  return 1;
}

int Free(lua_State* lua)
{
  HandleAt(lua, 1)->~Value();
  return 0;
}

// `game.DataManager.Instance()`: a listed class by name, then its static methods.
int GetStaticMethod(lua_State* lua)
{
  const auto* type = static_cast<const TypeInfo*>(lua_touserdata(lua, lua_upvalueindex(1)));
  const std::string_view name = TextAt(lua, 2);
  const Method* method = type->FindMethod(name);
  if (!method) throw LuaError(type->name + " has no method '" + std::string(name) + "'");
  PushMethod(lua, *type, name);
  return 1;
}

int GetClass(lua_State* lua)
{
  const std::string_view name = TextAt(lua, 2);
  const TypeInfo* type = TypeInfo::Find(name);
  if (!type) throw LuaError("there is no class '" + std::string(name) + "'");
  PushLuaClass(lua, *type);
  lua_pushvalue(lua, 2);
  lua_pushvalue(lua, -2);
  lua_rawset(lua, 1);
  return 1;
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

constexpr const char* known = "known handles";  // weak, by address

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
  lua_setfield(lua, -2, "__metatable");  // out of reach for scripts
  lua_pop(lua, 1);

  lua_newtable(lua);
  lua_newtable(lua);
  lua_pushstring(lua, "v");
  lua_setfield(lua, -2, "__mode");
  lua_setmetatable(lua, -2);
  lua_setfield(lua, LUA_REGISTRYINDEX, known);

  lua_newtable(lua);
  lua_newtable(lua);
  lua_pushcfunction(lua, ForLua<GetClass>);
  lua_setfield(lua, -2, "__index");
  lua_setmetatable(lua, -2);
  lua_setglobal(lua, "game");
  lua_register(lua, "alive", AskAlive);
  lua_register(lua, "listen", ForLua<Listen<true>>);
  lua_register(lua, "unlisten", ForLua<Listen<false>>);
}

void PushLuaClass(lua_State* lua, const TypeInfo& type)
{
  lua_createtable(lua, 0, 0);
  lua_createtable(lua, 0, 1);
  lua_pushlightuserdata(lua, const_cast<TypeInfo*>(&type));
  lua_pushcclosure(lua, ForLua<GetStaticMethod>, 1);
  lua_setfield(lua, -2, "__index");
  lua_setmetatable(lua, -2);
}

void PushLuaHandle(lua_State* lua, const Value& value)
{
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

void NewLuaHandle(lua_State* lua, const Value& value)
{
  new (lua_newuserdatauv(lua, sizeof(Value), 1)) Value(value);
  luaL_setmetatable(lua, metatable);
}

void EndLuaHandle(lua_State* lua, int index)
{
  *HandleAt(lua, index) = Value();
}
