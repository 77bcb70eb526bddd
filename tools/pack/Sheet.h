#pragma once

#include <optional>
#include <string>

#include "config/data/Table.h"
#include "tools/pack/Problems.h"

// A sheet that people can edit in any spreadsheet program: lines of cells parted by tabs. The first line
// names the columns as the row type does, in any order; those that it leaves out stay empty. In a cell ";"
// parts the entries of a list, and ":" the fields of an entry that has several.
struct Sheet {
  // None when anything is wrong with it. With `isKeyed` no two rows may begin with the same cell.
  static std::optional<Table> Read(const std::string& file, Table::Maker make, bool isKeyed,
                                   Problems& problems);
};
