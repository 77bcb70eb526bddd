#pragma once

#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "config/data/Table.h"

// Packed tables that can't be read; the message names the place.
struct BadTable : std::runtime_error {
  using runtime_error::runtime_error;
};

// Reads packed tables. They come from downloaded files, so every length, count and offset is held against the
// bytes that are left before it is used.
//
// All numbers are little-endian, without gaps between them. -1 in place of a length stands for no value.
//   file    count, then for each table its key and its bytes, both with their length before them
//   table   length, count, the offset of each row; the rows
//   row     length, number n of the last property, n + 1 offsets (the first is unused, 0 is a missing value);
//           the values
//   value   int 4 bytes, bool 1, double 8; text its length and UTF-8; a list its count and the entries; a row
//           within a row is one as above
// A row with fewer properties than its type has now leaves the others at their defaults; surplus ones are
// skipped.
struct TableReader {
  using Entry = std::pair<std::string, std::optional<std::string_view>>;

  static std::vector<Entry> ReadFile(std::string_view bytes);
  // None for the mark that stands for no table.
  static std::optional<Table> ReadTable(Table::Maker make, std::string_view bytes);
};
