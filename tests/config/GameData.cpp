#include "tests/config/GameData.h"

#include "config/ConfigManager.h"
#include "config/data/TableWriter.h"

GameData& GameData::Add(const Table& table)
{
  tables_.emplace_back(table.row().name, TableWriter::WriteTable(table));
  return *this;
}

void GameData::Use() const
{
  ConfigManager::Fill(TableWriter::WriteFile(tables_));
}
