#pragma once

#include <memory>

#include "platform/base/RecordJson.h"

// Turns an element of a reply into a typed record, a map or a list, by the names of its members.
struct DataCopy {
  // None for a source that is neither JSON nor the text of one. Throws when a member doesn't fit.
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
