#pragma once

#include <memory>

#include "platform/base/RecordJson.h"

// Turns an element of a reply into a typed record, a map or a list. Members are found by their names.
struct DataCopy {
  // None when the source is neither JSON, nor a text with JSON, nor a script's table. Throws when a member
  // has another type.
  template <class T>
  static std::shared_ptr<T> CopyDataStructure(const Value& source)
  {
    const Json* json = Source(source);
    if (!json) return {};
    auto record = std::make_shared<T>();
    RecordJson::Read(*json, TypeOf<T>(), record.get());
    return record;
  }

 private:
  static const Json* Source(const Value& source);
};
