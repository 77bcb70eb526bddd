#pragma once

#include <optional>
#include <utility>
#include <vector>

#include "platform/base/Json.h"
#include "platform/base/Type.h"
#include "platform/base/Value.h"

// Converts between JSON and records, by the names of the members. Unknown members are skipped. Missing
// members keep their default. Null is accepted for texts, lists, maps and records, but not for numbers and
// flags. Numbers and texts are converted into each other. A number with a fraction can't become a whole
// number. A flag can also be a number, a text any value (as its JSON), and an empty record an empty list. A
// map leaves out keys without a record, so the game can use each record in it.
struct RecordJson {
  using Error = Json::Error;

  // Throws an `Error` with the name of the wrong member. Then some members are already changed.
  static void Read(const Json& json, const Type& type, void* value);
  static Json Write(const Type& type, const void* value);
  // For an argument of a request. `depth` is the number of lists around it.
  static Json Write(const Value& value, int depth = 0);
  // Reads the tables of scripts. `LuaTable` sets it.
  static inline std::optional<std::vector<std::pair<Value, Value>>> (*readTable)(const Value&) = nullptr;
};
