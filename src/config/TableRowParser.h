#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <vector>

#include "platform/base/OrderedMap.h"
#include "platform/base/Text.h"

namespace KelEngine::Table {

// What is wrong with a settings table or one of its cells.
struct TableError : std::runtime_error {
  using runtime_error::runtime_error;
};

// Reads cells as values. For an empty cell it reads the default text. It throws when a cell has no value of
// that type.
class TableRowParser {
 public:
  virtual ~TableRowParser() = default;

  static std::string Get_String(const std::string& cell, const std::string& otherwise);
  static std::string Get_string(const std::string& cell, const std::string& otherwise);
  static std::int32_t Get_Int32(const std::string& cell, const std::string& otherwise);
  static std::int32_t Get_int(const std::string& cell, const std::string& otherwise);
  static std::uint32_t Get_uint(const std::string& cell, const std::string& otherwise);
  static std::uint16_t Get_ushort(const std::string& cell, const std::string& otherwise);
  static std::uint8_t Get_byte(const std::string& cell, const std::string& otherwise);
  static double Get_double(const std::string& cell, const std::string& otherwise);
  static float Get_float(const std::string& cell, const std::string& otherwise);
  // Accepts "true" and "false" in upper or lower case. Any other text is a number, and 0 means false.
  static bool Get_bool(const std::string& cell, const std::string& otherwise);
  static bool Get_Boolean(const std::string& cell, const std::string& otherwise);
  // Commas stand between the elements.
  static std::vector<std::int32_t> Get_int_array(const std::string& cell, const std::string& otherwise);
  static std::vector<std::uint16_t> Get_ushort_array(const std::string& cell, const std::string& otherwise);
  static std::vector<std::string> Get_string_array(const std::string& cell, const std::string& otherwise);
  static OrderedMap<std::string, std::int32_t> Get_Dictionary_string_int(const std::string& cell,
                                                                         const std::string& otherwise);

  // Reads "key:value" pairs. When a key stands there twice, the last one counts.
  template <class K, class V>
  static OrderedMap<K, V> GetDictionary(const std::string& cell, const std::string& otherwise)
  {
    OrderedMap<K, V> values;
    for (const auto& [key, value] : Pairs(cell.empty() ? otherwise : cell)) {
      values[ConvertString<K>(key)] = ConvertString<V>(value);
    }
    return values;
  }
  template <class T>
  static T ConvertString(const std::string& text)
  {
    if constexpr (std::is_same_v<T, std::string>) {
      return text;
    } else {
      if (text.empty()) return T();
      const auto number = Text::ToNumber<T>(text);
      if (!number) throw TableError("not a number: " + text);
      return *number;
    }
  }

 private:
  static std::vector<std::pair<std::string, std::string>> Pairs(const std::string& text);
};

}  // namespace KelEngine::Table
