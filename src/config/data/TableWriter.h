#pragma once

#include <string>
#include <utility>
#include <vector>

#include "config/data/Table.h"

// Packs tables in the form that `TableReader` describes.
struct TableWriter {
  static std::string WriteFile(const std::vector<std::pair<std::string, std::string>>& tables);
  static std::string WriteTable(const Table* table);  // without a table: the mark for none
};
