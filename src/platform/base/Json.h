#pragma once

#include <optional>
#include <string>
#include <string_view>

// Asking a constant object for a member that it lacks is an error to catch, not the end of the program.
[[noreturn]] void FailJson();
#define JSON_ASSERT(condition) ((condition) ? void() : FailJson())
#define JSON_USE_IMPLICIT_CONVERSIONS 0
#include <nlohmann/json.hpp>

#include "platform/base/JsonFwd.h"
#include "platform/base/JsonObject.h"
#include "platform/base/Value.h"

// JSON values: nlohmann's `basic_json` whose objects keep the order of their members. Heavy to compile:
// headers include JsonFwd.h instead.

// None when the text isn't JSON or is nested deeper than anything sensible.
std::optional<Json> ParseJson(std::string_view text);
// Without spaces, or indented. Bytes that aren't UTF-8 are replaced.
std::string JsonText(const Json& json, int indent = -1);
// The member of an object; a JSON null when there is none.
const Json& JsonMember(const Json& object, std::string_view name);

// By value a JSON becomes one that the `Value` owns.
template <>
struct ValueCast<Json> {
  static Value::Storage To(Json value)
  {
    return ValueCast<std::shared_ptr<Json>>::To(std::make_shared<Json>(std::move(value)));
  }
  static bool Holds(const Value& value) { return value.Is<std::shared_ptr<Json>>(); }
  static Json From(const Value& value, Json otherwise)
  {
    const auto json = value.As<std::shared_ptr<Json>>();
    return json ? *json : otherwise;
  }
};
