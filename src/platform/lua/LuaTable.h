#pragma once

#include <memory>
#include <optional>
#include <string_view>

#include "platform/base/Value.h"
#include "platform/lua/LuaRef.h"
#include "platform/lua/LuaValues.h"

// A table of the interpreter. Copies refer to the same table.
class LuaTable {
 public:
  LuaTable() = default;
  // The table on top of the stack.
  explicit LuaTable(lua_State* lua) : table_(std::make_shared<LuaRef>(lua)) {}

  explicit operator bool() const { return table_ != nullptr; }
  Value Get(std::string_view key) const;
  void Set(std::string_view key, const Value& value) const;
  void SetMeta(const LuaTable& meta) const;
  void Dispose() { table_.reset(); }
  const LuaRef& ref() const;  // throws after `Dispose`
  ValueMap entries() const;
  // The entries of a list or another table that a script gave, which are different values. None for others.
  static std::optional<ValueMap> EntriesOf(const Value& value);

 private:
  std::shared_ptr<LuaRef> table_;
};

template <>
struct ValueCast<LuaTable> {
  static Value::Storage To(const LuaTable& value)
  {
    return ValueCast<std::shared_ptr<LuaTable>>::To(value ? std::make_shared<LuaTable>(value) : nullptr);
  }
  static bool Holds(const Value& value) { return value.Is<std::shared_ptr<LuaTable>>(); }
  static LuaTable From(const Value& value, LuaTable otherwise)
  {
    const auto table = value.As<std::shared_ptr<LuaTable>>();
    return table ? *table : otherwise;
  }
};
