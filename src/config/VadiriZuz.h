#pragma once

#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "config/GuideProgress.h"
#include "core/grid/Grid.h"
#include "platform/base/Enum.h"

// Reads single values of the settings tables and never throws. A missing, empty or unreadable value becomes
// "" for texts, false for flags and the smallest 32-bit integer for numbers.
struct VadiriZuz {
  static constexpr int noNumber = -2147483647 - 1;

  static std::string ConnectionString(const std::string& key);

  static std::string ParameterizeString(const std::string& key);
  static int ParameterizeInt(const std::string& key);
  static float ParameterizeFloat(const std::string& key);
  static bool ParameterizeBool(const std::string& key);  // only "1" is true
  // A list such as "[a,b]". An empty value gives an empty list.
  static std::vector<std::string> ParameterizeStringArray(const std::string& key);

  static int ConstValue(const std::string& key);
  template <class E>
  requires std::is_enum_v<E>
  static int ConstValue(E thingType) { return ConstValue(EnumName(thingType)); }
  static std::string ConstString(const std::string& key);

  // None unless the list has exactly two numbers.
  static std::optional<Grid> ToGrid(const std::vector<int>& pair);
  // The last one of several places written as "group_step".
  static GuideProgress GetLast(const std::vector<std::string>& history);
};
