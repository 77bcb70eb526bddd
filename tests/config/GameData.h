#pragma once

#include <string>
#include <utility>
#include <vector>

#include "config/ConfigManager.h"
#include "config/data/TableWriter.h"

// Game data for a test, instead of the real one:
//   GameData().Add<Vd_coc_levelConfig>({{1, 0, 0}, {2, 50, 0}}).Use();
class GameData {
 public:
  template <class T>
  static Table ToTable(std::vector<T> rows)
  {
    const Table table = Table::Of<T>(rows.size());
    for (size_t i = 0; i < rows.size(); i++) *static_cast<T*>(table[i]) = std::move(rows[i]);
    return table;
  }
  template <class T>
  GameData& Add(std::vector<T> rows)
  {
    tables_.emplace_back(T::StaticType().name, TableWriter::WriteTable(ToTable(std::move(rows))));
    return *this;
  }
  void Use() const { ConfigManager::Fill(TableWriter::WriteFile(tables_)); }

 private:
  std::vector<std::pair<std::string, std::string>> tables_;
};
