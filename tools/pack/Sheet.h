#pragma once

#include <optional>
#include <string>

#include "config/data/Table.h"
#include "tools/pack/Problems.h"

// A table that people can edit in any spreadsheet program. Each line is a row, with tabs between the cells.
// The first line holds the names of the columns, which are fields of the row type, in any order. Fields
// without a column stay empty. In a cell, ";" separates the entries of a list, and ":" the fields of an entry
// that has several.
struct Sheet {
  // Returns nothing when there is any mistake in the sheet. With `isKeyed` no two rows may begin with the
  // same cell.
  static std::optional<Table> Read(const std::string& file, Table::Maker make, bool isKeyed,
                                   Problems& problems);
};
