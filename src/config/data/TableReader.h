#pragma once

#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "config/data/Table.h"

// Thrown for packed tables that can't be read. The message names the place.
struct BadTable : std::runtime_error {
  using runtime_error::runtime_error;
};

// Reads packed tables. They come from downloaded files, so every length, count and offset is compared with
// the number of remaining bytes before it is used.
//
// All numbers are little-endian and follow each other without gaps. A length of -1 means that there is no
// value.
//   file    count; then for each table its key and its bytes, each after its length
//   table   length, count, the offset of each row; then the rows
//   row     length, the number n of the last property, n + 1 offsets; then the values.
//           The first offset isn't used. An offset of 0 means a missing value.
//   value   int: 4 bytes, bool: 1 byte, double: 8 bytes, text: length and UTF-8,
//           list: count and entries, a row inside a row: like a row above
// If a row has fewer properties than its type, the others keep their defaults. Additional ones are skipped.
struct TableReader {
  using Entry = std::pair<std::string, std::optional<std::string_view>>;

  static std::vector<Entry> ReadFile(std::string_view bytes);
  // None when the bytes are the mark for "no table".
  static std::optional<Table> ReadTable(Table::Maker make, std::string_view bytes);
};
