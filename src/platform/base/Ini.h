#pragma once

#include <string>
#include <string_view>

#include "platform/base/OrderedMap.h"

// Settings text of [sections] with "key = value" lines and comments after ";". Several texts may be read into
// one: what comes later adds to the earlier ones and wins.
struct Ini {
  OrderedMap<std::string, OrderedMap<std::string, std::string>> sections;

  Ini() = default;
  explicit Ini(std::string_view text) { Read(text); }
  void Read(std::string_view text);
  // None when there is no such section or key.
  const std::string* Find(const std::string& section, const std::string& key) const;
};
