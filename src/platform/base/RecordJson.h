#pragma once

#include "platform/base/Json.h"
#include "platform/base/Type.h"

// Between JSON and records, by the names of their members. Members that the record lacks are skipped; those
// that the JSON lacks keep what the constructor gave them. A null is good for texts, lists, maps and records,
// not for numbers and flags. Numbers and texts change into each other; a number with a fraction is never a
// whole one.
struct RecordJson {
  using Error = Json::Error;

  // Throws an `Error` that names the member; the value is then half filled.
  static void Read(const Json& json, const Type& type, void* value);
  static Json Write(const Type& type, const void* value);
  static Json Write(const Value& value);  // an argument of a request
};
