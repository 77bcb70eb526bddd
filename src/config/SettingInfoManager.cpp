/*
 * Copies settings tables cell by cell into maps, so that scripts can ask for a cell with three
 * strings. LoadTableModule has to run before GetTableValue finds anything. A second load of the
 * same name throws, so DisposeTable, which drops all the tables at once, must come before a
 * reload.
 */
#include "config/SettingInfoManager.h"

#include "config/SettingModule.h"
#include "platform/base/Text.h"

using KelEngine::Modules::SettingModule;
using KelEngine::Table::TableError;
using KelEngine::Table::TableRow;

REFLECT(Kel::SettingInfoManager, Component, LoadTable, GetTableValue, DisposeTable)

namespace {

// A column with "id" in its name holds the keys, the last one if there are several.
std::string KeyOf(const TableRow& row)
{
  std::string key;
  // The test is for a part of the name, so `ItemId` and `Width` both match. If the last match has
  // an empty cell, the row's first cell becomes the key.
  for (const auto& [name, header] : *row.HeaderInfos) {
    if (Text::ToLower(name).find("id") != std::string::npos) {
      key = row.GetOrEmpty(static_cast<size_t>(header.ColumnIndex));
    }
  }
  return key.empty() ? row.GetOrEmpty(0) : key;
}

}  // namespace

void Kel::SettingInfoManager::LoadTableModule(const std::string& name, const Delegate<void()>& callback)
{
  if (tableDict.contains(name)) throw TableError(name + " is loaded already");
  SettingInfoCache cache{name, {}};
  // With false the file is read anew, but `Get` still puts the table into its cache, and that
  // keeps the rows alive while the loop walks over them.
  for (const auto& row : SettingModule::Get(name + ".txt", false)->GetAll()) {
    const std::string key = KeyOf(*row);
    if (cache.contentList.contains(key)) throw TableError(name + " has two rows " + key);
    auto& cells = cache.contentList[key];
    for (const auto& [column, header] : *row->HeaderInfos) {
      cells[column] = row->GetOrEmpty(static_cast<size_t>(header.ColumnIndex));
    }
  }
  // Stored only when all rows are in, so a throw above leaves no half-filled table behind.
  tableDict[name] = std::move(cache);
  callback();
}

std::string Kel::SettingInfoManager::GetTableValue(const std::string& tableName, const std::string& key,
                                                   const std::string& column) const
{
  const auto* table = tableDict.Get(tableName);
  // The message is an ordinary string, so a caller must compare the text to notice a miss.
  if (!table) return "not find " + tableName;
  const auto* row = table->contentList.Get(key);
  if (!row) return "not find " + key;
  const auto* cell = row->Get(column);
  return cell ? *cell : "not find " + column;
}
