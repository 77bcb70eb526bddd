/*
 * Packs test rows into the file format that ConfigManager::Fill reads, so tests pass through the
 * real reader. Add packs at once and collects, and nothing reaches ConfigManager before Use.
 */
#include "tests/config/GameData.h"

#include <filesystem>

#include "config/ConfigManager.h"
#include "config/data/TableWriter.h"
#include "platform/assets/Archive.h"

GameData& GameData::Add(const Table& table)
{
  tables_.emplace_back(table.row().name, TableWriter::WriteTable(table));
  return *this;
}

void GameData::Use() const
{
  ConfigManager::Fill(TableWriter::WriteFile(tables_));
}

void GameData::UseReal()
{
  // Starts from the running program, so the working directory doesn't matter.
  const std::string build = std::filesystem::read_symlink("/proc/self/exe").parent_path();
  const auto data =
      Archive::Open(build + "/package/BundleResources/bundlesettinginfo/configuration/data.unity3d");
  ConfigManager::Fill(data->Read("configuration.txt").value());
}
