/*
 * Turns C++ values into Lua values and back. `PushValue` and `Read` switch on the kind of a value
 * and come back to themselves for the elements of lists, while checks of stack space and depth
 * stop endless nesting. `IsSame` pushes a C++ value once more and compares the result with what
 * the script holds. `ReadJson` builds on that, so that it converts only the parts of a JSON value
 * that a script has changed. The loops rely on each push leaving exactly one value on top of the
 * stack.
 */
#include "platform/lua/LuaValues.h"

#include <cmath>
#include <limits>

#include "platform/base/RecordJson.h"
#include "platform/base/Reflection.h"
#include "platform/lua/LuaCalls.h"
#include "platform/lua/LuaClasses.h"
#include "platform/lua/LuaFunction.h"
#include "platform/lua/LuaHandles.h"
#include "platform/lua/LuaTable.h"
#include "platform/lua/PatchSlot.h"

namespace {

// Every nested level keeps its table, and perhaps a key, on the stack while it pushes the next, so
// each level has to ask for room again.
void MakeRoom(lua_State* lua)
{
  if (!lua_checkstack(lua, 10)) throw LuaError("lists are nested too deep for a script");
}

void PushJson(lua_State* lua, const Json& json)
{
  MakeRoom(lua);
  switch (json.kind()) {
    case Json::Kind::None:
      return lua_pushnil(lua);
    case Json::Kind::Bool:
      return lua_pushboolean(lua, json.flag());
    case Json::Kind::Whole:
      return lua_pushinteger(lua, json.whole());
    case Json::Kind::Fraction:
      return lua_pushnumber(lua, json.number());
    case Json::Kind::Text:
      lua_pushlstring(lua, json.text().data(), json.text().size());
      return;
    case Json::Kind::List: {
      lua_createtable(lua, static_cast<int>(json.size()), 0);
      lua_Integer place = 0;
      for (const Json& element : json.list()) {
        PushJson(lua, element);
        // Pops the element and stores it under 1, 2 and so on. A null stores nil but still uses up
        // its place, so later elements keep theirs.
        lua_rawseti(lua, -2, ++place);
      }
      return;
    }
    case Json::Kind::Object:
      lua_createtable(lua, 0, static_cast<int>(json.size()));
      for (const auto& [name, member] : json.members()) {
        lua_pushlstring(lua, name.data(), name.size());
        PushJson(lua, member);
        // A null member is pushed as nil, so it leaves no entry in the table. `ReadJson` therefore
        // has to restore it from the original.
        lua_rawset(lua, -3);
      }
      return;
  }
}

// Colours are vectors, too, so the parts have a second name.
constexpr const char* colorNames = R"(
  local names = {r = 'x', g = 'y', b = 'z', a = 'w'}
  return {
    __index = function(color, name) return rawget(color, names[name]) end,
    __newindex = function(color, name, value) rawset(color, names[name] or name, value) end
  })";

void PushVector(lua_State* lua, const Vec4& vector)
{
  lua_createtable(lua, 0, 4);
  const std::pair<const char*, float> parts[] = {
      {"x", vector.x}, {"y", vector.y}, {"z", vector.z}, {"w", vector.w}};
  for (const auto& [name, number] : parts) {
    lua_pushnumber(lua, number);
    lua_setfield(lua, -2, name);
  }
  // The metatable is made once for each interpreter and kept in its registry, with the address of
  // `colorNames` as the key. With it, reading `r` finds no such entry, calls `__index` and returns
  // `x`.
  if (lua_rawgetp(lua, LUA_REGISTRYINDEX, colorNames) == LUA_TNIL) {
    lua_pop(lua, 1);
    luaL_dostring(lua, colorNames);
    // `lua_rawsetp` pops what it stores, so a second copy stays for `lua_setmetatable`.
    lua_pushvalue(lua, -1);
    lua_rawsetp(lua, LUA_REGISTRYINDEX, colorNames);
  }
  lua_setmetatable(lua, -2);
}

// The record, if it has just this type. `Value::As` would also search all bases of its class.
template <class T>
const T* Exactly(const Value& value)
{
  const auto* handle = value.Get<Value::RecordHandle>();
  return handle && handle->type == typeid(T) ? static_cast<const T*>(handle->record) : nullptr;
}

void PushRecord(lua_State* lua, const Value& value)
{
  if (const auto* json = Exactly<Json>(value)) {
    PushJson(lua, *json);
  } else if (const auto* table = Exactly<LuaTable>(value)) {
    table->ref().Push(lua);
  } else if (const auto* entries = Exactly<ValueMap>(value)) {
    lua_createtable(lua, 0, static_cast<int>(entries->size()));
    for (const auto& [key, element] : *entries) {
      PushValue(lua, key);
      PushValue(lua, element);
      lua_rawset(lua, -3);
    }
  } else if (const auto* type = Exactly<TypeInfo>(value)) {
    PushLuaClass(lua, *type);
  } else if (const auto* declared = Exactly<ScriptClass>(value)) {
    PushLuaClass(lua, *declared);
  } else {
    PushLuaHandle(lua, value);
  }
}

Value WholeNumber(std::int64_t whole)
{
  // 3000000000 would become -1294967296 in 32 bits, which differs from `whole`, so it stays a
  // 64-bit value. 7 survives the cast and becomes a 32-bit one.
  const auto narrow = static_cast<std::int32_t>(whole);
  return narrow == whole ? Value(narrow) : Value(whole);
}

Value ReadNumber(lua_State* lua, int index)
{
  // A number without a fraction is always treated as a whole number.
  int isWhole = 0;
  // 3.0 counts as whole and gives 3, while 2.5 leaves `isWhole` at 0 and is read as a double.
  const lua_Integer whole = lua_tointegerx(lua, index, &isWhole);
  return isWhole ? WholeNumber(whole) : Value(lua_tonumber(lua, index));
}

// Reads parts with these names, each one letter, from a table. It needs at least the first two.
bool ReadVector(lua_State* lua, int table, const char* names, Vec4& vector)
{
  int count = 0;
  for (float* number : {&vector.x, &vector.y, &vector.z, &vector.w}) {
    lua_pushlstring(lua, names++, 1);
    if (lua_rawget(lua, table) == LUA_TNUMBER) {
      *number = static_cast<float>(lua_tonumber(lua, -1));
      count++;
    }
    lua_pop(lua, 1);
    // Without a number under the first name the table is no vector, so the other names needn't be
    // looked up. Parts that are absent later keep the value that the caller has set.
    if (count == 0) return false;
  }
  return count >= 2;
}

bool IsList(lua_State* lua, int table)
{
  const lua_Unsigned length = lua_rawlen(lua, table);
  lua_Unsigned count = 0;
  for (lua_pushnil(lua); lua_next(lua, table); lua_pop(lua, 1)) {
    // More entries than the length means that some key is outside 1 to n: {5, 6, x = 7} has length
    // 2, and its third entry ends the loop. The key and the value are both popped, as `lua_next`
    // won't take the key any more.
    if (++count > length) {
      lua_pop(lua, 2);
      return false;
    }
  }
  // An empty table isn't a list, so `ReadTable` gives it back as a `LuaTable`, which the script
  // and C++ then share.
  return length > 0;
}

// `depth` is the number of tables around this one.
void BeginTable(lua_State* lua, int depth)
{
  // A list that holds itself would otherwise be read without end.
  if (depth > 50) throw LuaError("lists of a script are nested too deep, or hold themselves");
  MakeRoom(lua);
}

Value Read(lua_State* lua, int index, int depth);

Value ReadTable(lua_State* lua, int table, int depth)
{
  BeginTable(lua, depth);
  if (IsList(lua, table)) {
    Args list;
    for (lua_Unsigned i = 1; i <= lua_rawlen(lua, table); i++) {
      lua_rawgeti(lua, table, static_cast<lua_Integer>(i));
      list.push_back(Read(lua, -1, depth + 1));
      lua_pop(lua, 1);
    }
    return list;
  }
  // A colour without `a` is opaque, since `w` starts at 1: {r = 1, g = 0, b = 0} gives (1, 0, 0,
  // 1).
  Vec4 vector, color{0, 0, 0, 1};
  if (ReadVector(lua, table, "xyzw", vector)) return vector;
  if (ReadVector(lua, table, "rgba", color)) return color;
  // `LuaRef` pops the value that it takes, so it gets a copy and the caller's stack stays as it
  // was.
  lua_pushvalue(lua, table);
  return LuaTable(lua);
}

Routine RunCoroutine(std::shared_ptr<LuaRef> coroutine)
{
  for (;;) {
    // The state is fetched again after every frame, because the interpreter may have been closed
    // in between; `state` then throws.
    lua_State* lua = coroutine->state();
    coroutine->Push(lua);
    lua_State* thread = lua_tothread(lua, -1);
    lua_pop(lua, 1);  // the reference keeps the value
    int results = 0;
    const int status = lua_resume(thread, lua, 0, &results);
    if (status == LUA_OK) co_return;
    if (status != LUA_YIELD) {
      // The message lies on the stack of the failed coroutine, and the traceback is put on the
      // main one. The error is built before the pop, while Lua still holds the text.
      luaL_traceback(lua, thread, lua_tostring(thread, -1), 0);
      const LuaError error(lua_tostring(lua, -1));
      lua_pop(lua, 1);
      throw error;
    }
    // Yielded values are dropped, as they would otherwise be left on the coroutine's stack at the
    // next resume.
    lua_pop(thread, results);
    co_await Frame();
  }
}

Value Read(lua_State* lua, int index, int depth)
{
  // Pushing would shift what a negative index refers to, so it is made absolute first.
  index = lua_absindex(lua, index);
  switch (lua_type(lua, index)) {
    case LUA_TBOOLEAN:
      return lua_toboolean(lua, index) != 0;
    case LUA_TNUMBER:
      return ReadNumber(lua, index);
    case LUA_TSTRING: {
      size_t size = 0;
      const char* text = lua_tolstring(lua, index, &size);
      return std::string(text, size);
    }
    case LUA_TTABLE:
      return ReadTable(lua, index, depth);
    case LUA_TFUNCTION:
      lua_pushvalue(lua, index);
      return std::shared_ptr<const AnyCallback>(std::make_shared<LuaFunction>(lua));
    case LUA_TTHREAD:
      lua_pushvalue(lua, index);
      return RunCoroutine(std::make_shared<LuaRef>(lua));
    case LUA_TUSERDATA:
      return depth > 0 ? ReadListedHandle(lua, index) : ReadLuaHandle(lua, index);
    default:
      return Value();
  }
}

// Tables are equal if all their entries are.
bool HaveSameEntries(lua_State* lua, int a, int b, int depth = 0)
{
  // Anything but two different tables is left to Lua's own `==`, which also ends the comparison
  // early for one and the same table.
  if (!lua_istable(lua, a) || !lua_istable(lua, b) || lua_rawequal(lua, a, b))
    return lua_compare(lua, a, b, LUA_OPEQ);
  // Too deep counts as different, so here nothing is thrown and the value is treated as changed.
  if (depth > 50) return false;
  MakeRoom(lua);
  const LuaStackGuard guard(lua);
  int missing = 0;
  // Counts the entries of `a`; each equal one in `b` takes one off. With {1, 2, 3} and {1, 2}, one
  // is left over, so they differ. An entry that only `b` has is compared with nil and fails at
  // once.
  for (lua_pushnil(lua); lua_next(lua, a); lua_pop(lua, 1)) missing++;
  // Two values are popped, the one of `b` and the one looked up in `a`, so that the key is on top
  // for `lua_next`.
  for (lua_pushnil(lua); lua_next(lua, b); lua_pop(lua, 2)) {
    const int value = lua_gettop(lua);
    lua_pushvalue(lua, value - 1);
    lua_rawget(lua, a);
    if (!HaveSameEntries(lua, value, value + 1, depth + 1)) return false;
    missing--;
  }
  return missing == 0;
}

}  // namespace

void PushValue(lua_State* lua, const Value& value)
{
  MakeRoom(lua);
  switch (value.kind()) {
    case Value::Kind::None:
      return lua_pushnil(lua);
    case Value::Kind::Bool:
      return lua_pushboolean(lua, value.As<bool>());
    case Value::Kind::Int:
    case Value::Kind::Long:
      return lua_pushinteger(lua, value.As<std::int64_t>());
    case Value::Kind::Float:
    case Value::Kind::Double:
      return lua_pushnumber(lua, value.As<double>());
    case Value::Kind::Text: {
      const auto text = value.As<std::string_view>();
      lua_pushlstring(lua, text.data(), text.size());
      return;
    }
    case Value::Kind::Vector:
      return PushVector(lua, value.As<Vec4>());
    case Value::Kind::List: {
      const Args& list = **value.Get<std::shared_ptr<Args>>();
      lua_createtable(lua, static_cast<int>(list.size()), 0);
      for (size_t i = 0; i < list.size(); i++) {
        PushValue(lua, list[i]);
        lua_rawseti(lua, -2, static_cast<lua_Integer>(i + 1));
      }
      return;
    }
    case Value::Kind::Callback: {
      const auto callback =
          std::dynamic_pointer_cast<const LuaFunction>(value.As<std::shared_ptr<const AnyCallback>>());
      // A function that came from a script goes back as the same function, not as a handle around
      // it.
      if (callback) return callback->ref().Push(lua);
      return PushLuaHandle(lua, value);
    }
    case Value::Kind::Json:
    case Value::Kind::Record:
      return PushRecord(lua, value);
    case Value::Kind::Thing:
      return PushLuaHandle(lua, value);
  }
}

Value ReadValue(lua_State* lua, int index)
{
  return Read(lua, index, 0);
}

// `index` must count from the bottom of the stack, as the push would shift a negative one.
bool IsSame(lua_State* lua, int index, const Value& value)
{
  const LuaStackGuard guard(lua);
  PushValue(lua, value);
  return HaveSameEntries(lua, index, lua_gettop(lua));
}

Json ReadJson(lua_State* lua, int index, const Json& own, int depth)
{
  index = lua_absindex(lua, index);
  // An unchanged part is returned as it was, including nulls and exact numbers that the script's
  // table can't show.
  if (IsSame(lua, index, &own)) return own;
  if (!lua_istable(lua, index)) {
    Value value = ReadValue(lua, index);
    // A whole number stays whole: if a script turns 5 into 5.5, 5 is written.
    if (own.isWhole()) CutFraction(value);
    return RecordJson::Write(value);
  }
  BeginTable(lua, depth);
  const size_t length = lua_rawlen(lua, index);
  if (!own.isObject() && length > 0) {
    std::vector<Json> elements;
    for (size_t i = 0; i < length; i++) {
      lua_rawgeti(lua, index, static_cast<lua_Integer>(i + 1));
      // If the script has removed or added an element before this one, it had another place.
      size_t place = own.size() + i - length;
      // Elements are matched from the start if they are equal there, otherwise from the end. If
      // (a, b, c) became (b, c), then b differs from a, and its place is 3 + 0 - 2 = 1, where b
      // was. The first test catches places before the start, which would wrap around.
      if (own.size() + i < length || IsSame(lua, lua_gettop(lua), &own[i])) place = i;
      elements.push_back(ReadJson(lua, -1, own[place], depth + 1));
      lua_pop(lua, 1);
    }
    return Json::List(std::move(elements));
  }
  Json object = Json::Object();
  if (own.isObject()) {
    for (const auto& [name, member] : own.members()) {
      lua_pushlstring(lua, name.data(), name.size());
      // The order stays the same. Scripts don't see a null, so it stays too.
      if (lua_rawget(lua, index) != LUA_TNIL || member.isNone()) object[name] = Json();
      lua_pop(lua, 1);
    }
  }
  // The names of JSON are texts, also "12". If the script has set the entry 12 too, it must count, so numbers
  // come last.
  for (const bool isNumber : {false, true}) {
    for (lua_pushnil(lua); lua_next(lua, index); lua_pop(lua, 1)) {
      if ((lua_type(lua, -2) == LUA_TNUMBER) != isNumber) continue;
      // The key is read by its type and turned into text in C++. `lua_tolstring` on a number would
      // change the key on the stack and confuse `lua_next`.
      const std::string name = ReadValue(lua, -2).ToText();
      object[name] = ReadJson(lua, -1, own[name], depth + 1);
    }
  }
  // Records and maps can be read from an empty list, but lists can't be read from an empty object.
  if (object.size() == 0 && !own.isObject()) return Json::List();
  return object;
}

void CutFraction(Value& value)
{
  if (value.kind() != Value::Kind::Double) return;
  const double whole = std::trunc(value.As<double>());
  // The limit keeps the cast within 64 bits. Larger numbers, infinity and NaN fail the test and
  // stay doubles; -2.7 becomes -2.
  if (std::abs(whole) < 1e18) value = WholeNumber(static_cast<std::int64_t>(whole));
}

void WriteNumber(Value& value)
{
  if (value.Is<double>()) {
    char text[64];
    lua_number2str(text, sizeof text, value.As<double>());  // 50 * 1.1 becomes 55, not 55.00000000000001
    value = std::string(text);
  } else if (value.isNumber()) {
    value = value.ToText();
  }
}
