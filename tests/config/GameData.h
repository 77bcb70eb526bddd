#pragma once

#include <string>
#include <utility>
#include <vector>

#include "config/data/Table.h"

// Replaces the real game data in a test:
//   GameData().Add<Vd_coc_levelConfig>({{1, 0, 0}, {2, 50, 0}}).Use();
// Tests of the server's answers need the real data: `GameData::UseReal();`
class GameData {
 public:
  template <class T>
  GameData& Add(std::vector<T> rows)
  {
    return Add(Table::Of(std::move(rows)));
  }
  GameData& Add(const Table& table);
  void Use() const;
  static void UseReal();  // the tables that the practice server reads

 private:
  std::vector<std::pair<std::string, std::string>> tables_;
};
