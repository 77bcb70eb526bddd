#pragma once

#include <string>
#include <string_view>

#include "platform/base/OrderedMap.h"

// Reads settings: [sections] with lines "key = value", and comments after ";". Several texts can be read one
// after another. Later values replace earlier ones.
struct Ini {
  OrderedMap<std::string, OrderedMap<std::string, std::string>> sections;

  Ini() = default;
  explicit Ini(std::string_view text) { Read(text); }
  void Read(std::string_view text);
  // None when the section or the key is missing.
  const std::string* Find(const std::string& section, const std::string& key) const;
};
