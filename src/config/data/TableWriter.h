#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "config/data/Table.h"

// Packs tables in the form that `TableReader` describes.
struct TableWriter {
  static std::string WriteFile(const std::vector<std::pair<std::string, std::string>>& tables);
  static std::string WriteTable(const std::optional<Table>& table);  // without one: the mark for none
};
