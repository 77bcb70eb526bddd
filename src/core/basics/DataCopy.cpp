#include "core/basics/DataCopy.h"

#include "platform/base/Json.h"

const Json* DataCopy::Source(const Value& source)
{
  if (source.Is<std::shared_ptr<Json>>()) return source.As<std::shared_ptr<Json>>().get();
  static Json parsed;  // the caller reads it before the next call
  if (!source.Is<std::string>()) {
    parsed = source.As<Json>();  // a script gives a table
    return parsed.isNone() ? nullptr : &parsed;
  }
  auto json = Json::Parse(source.As<std::string>());
  if (!json) throw RecordJson::Error("a reply's text isn't JSON");
  parsed = std::move(*json);
  return &parsed;
}
