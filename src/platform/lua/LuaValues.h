#pragma once

#include <utility>
#include <vector>

#include "platform/base/Value.h"

class Json;
struct lua_State;

// The entries of a map. For scripts they become a table.
using ValueMap = std::vector<std::pair<Value, Value>>;

// Converts values between C++ and scripts. Numbers, texts and booleans stay the same. Lists, vectors and JSON
// become tables. Records, objects and callbacks become handles. In the other direction, a table with entries
// 1 to n becomes a list, one with numbers x and y becomes a vector, and other tables become a `LuaTable`. A
// coroutine becomes a routine in which each yield waits for a frame.
void PushValue(lua_State* lua, const Value& value);
Value ReadValue(lua_State* lua, int index);
// Whether the script still has just what `PushValue` gave it for this value.
bool IsSame(lua_State* lua, int index, const Value& value);
// Makes JSON again from the table that a script got for `own` and has changed. What it hasn't changed stays
// exactly the same.
Json ReadJson(lua_State* lua, int index, const Json& own, int depth = 0);

// Convert a script's number for a place that needs a whole number or a text. Other values stay as they are.
void CutFraction(Value& value);
void WriteNumber(Value& value);
// Converts a number, or each number in a list, for a place that needs a `T`.
template <class T>
void ConvertNumbers(Value& value)
{
  if constexpr (std::is_same_v<T, std::string>) {
    WriteNumber(value);
  } else if constexpr ((std::is_integral_v<T> && !std::is_same_v<T, bool>) || std::is_enum_v<T>) {
    CutFraction(value);
  } else if constexpr (std::is_same_v<T, std::vector<int>> || std::is_same_v<T, std::vector<std::string>>) {
    Args list = value.As<Args>();
    for (Value& element : list) ConvertNumbers<typename T::value_type>(element);
    value = std::move(list);
  }
}
