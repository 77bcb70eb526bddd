#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "config/data/Table.h"

// Packs tables in the format that `TableReader` describes.
struct TableWriter {
  static std::string WriteFile(const std::vector<std::pair<std::string, std::string>>& tables);
  // Without rows it writes the mark for "no table".
  static std::string WriteTable(const std::optional<Table>& table);
};
