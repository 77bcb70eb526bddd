/*
 * Gives C++ access to a Lua table through a shared `LuaRef`. Each access gets its state through
 * `ref()`, which throws after `Dispose`, and then pushes the table. `Get` and `Set` work in a
 * protected call, while `entries` and `SetMeta` bypass metamethods.
 */
#include "platform/lua/LuaTable.h"

#include "platform/base/RecordJson.h"
#include "platform/lua/LuaCalls.h"

namespace {

// These run as protected calls, as reading and writing may call the script's metamethods.
int GetEntry(lua_State* lua)
{
  lua_gettable(lua, 1);
  return 1;
}
int SetEntry(lua_State* lua)
{
  lua_settable(lua, 1);
  return 0;
}

// The assignment runs while statics are initialised and lets `RecordJson` read tables through
// `EntriesOf`.
[[maybe_unused]] const auto isRead = RecordJson::readTable = &LuaTable::EntriesOf;

}  // namespace

const LuaRef& LuaTable::ref() const
{
  if (!table_) throw LuaError("this table of a script was disposed of");
  return *table_;
}

ValueMap LuaTable::entries() const
{
  lua_State* lua = ref().state();
  const LuaStackGuard guard(lua);
  table_->Push(lua);
  ValueMap entries;
  // Popping only the value leaves the key, from which `lua_next` finds the next entry.
  for (lua_pushnil(lua); lua_next(lua, -2); lua_pop(lua, 1))
    entries.emplace_back(ReadValue(lua, -2), ReadValue(lua, -1));
  return entries;
}

std::optional<ValueMap> LuaTable::EntriesOf(const Value& value)
{
  if (const auto table = value.As<std::shared_ptr<LuaTable>>()) return table->entries();
  if (!value.Is<Args>()) return std::nullopt;
  ValueMap entries;
  // The keys count from 1, as in Lua: the list (a, b) becomes (1, a), (2, b).
  for (const Value& element : value.As<Args>())
    entries.emplace_back(static_cast<int>(entries.size() + 1), element);
  return entries;
}

Value LuaTable::Get(std::string_view key) const
{
  lua_State* lua = ref().state();
  const LuaStackGuard guard(lua);
  // The function must lie below its arguments: the table becomes index 1 in `GetEntry`, the key
  // index 2.
  lua_pushcfunction(lua, GetEntry);
  table_->Push(lua);
  lua_pushlstring(lua, key.data(), key.size());
  CallLua(lua, 2, 1);
  return ReadValue(lua, -1);
}

void LuaTable::Set(std::string_view key, const Value& value) const
{
  lua_State* lua = ref().state();
  const LuaStackGuard guard(lua);
  lua_pushcfunction(lua, SetEntry);
  table_->Push(lua);
  lua_pushlstring(lua, key.data(), key.size());
  PushValue(lua, value);
  CallLua(lua, 3, 0);
}

void LuaTable::SetMeta(const LuaTable& meta) const
{
  lua_State* lua = ref().state();
  const LuaStackGuard guard(lua);
  table_->Push(lua);
  meta.ref().Push(lua);
  lua_setmetatable(lua, -2);
}
