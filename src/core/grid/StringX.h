#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/grid/Grid.h"

// Reads and writes the small text forms in replies, tables and labels.
struct StringX {
  static std::vector<int> ToListInt(std::string_view input);  // ignores quotes and brackets around the list
  static std::string ListIntToString(const std::vector<int>& list);
  static std::optional<Grid> ToGrid(std::string_view key);  // "12x7"; none for any other text
  // Returns exactly as many numbers as asked for. Missing ones get the default.
  static std::vector<int> Split(std::string_view input, std::string_view split, int defaultsize,
                                int defaultvalue);
  static std::string WipeQuotationMark(std::string_view src);
  static std::string Quantize(int count);  // 1500 is "1.5k", 12345 is "1.2w"
  static std::string RemoveEmoji(const std::string& str);
  static std::string GetParam(std::string_view uri,
                              std::string_view key);  // of the query; the first one with this name
};
