/*
 * Reads settings tables from a file or a string into rows that already exist. Both public ways end
 * in Reload, which differs only in the function that supplies the table. SettingsManager holds the
 * list of tables and reloads them together.
 */
#include "config/AppSettings.h"

#include "platform/base/Log.h"

using KelEngine::Modules::SettingModule;
using KelEngine::Table::TableFile;

namespace AppSettings {

bool SettingsTable::ReloadAll()
{
  return Reload([this] { return SettingModule::Get(file_, false); });
}

bool SettingsTable::ReloadAllWithString(const std::string& text)
{
  return Reload([&] { return TableFile<>::LoadFromString(text); });
}

bool SettingsTable::Reload(const std::function<SettingModule::TablePtr()>& read)
{
  SettingModule::TablePtr table;
  try {
    // Reading comes before any row is touched, so a table that can't be read leaves the old values
    // in place.
    table = read();
  } catch (const KelEngine::Table::TableError& fault) {
    if (fault_ != fault.what()) Log::Write(Log::Level::Error, std::string(file_) + ": " + fault.what());
    fault_ = fault.what();
    return false;
  }
  for (const auto& row : table->GetAll()) {
    // CellsOf finds or adds the row, and its cells take the columns by position. Rows that the new
    // table lacks are kept with their old values.
    const auto cells = CellsOf(row->GetOrEmpty(0));
    for (size_t i = 0; i < cells.size(); i++) *cells[i] = row->GetOrEmpty(i);
  }
  OnReload();
  // Counts successful reads only, so GetInstance tries again after a failed first one.
  ReloadCount++;
  return true;
}

const std::vector<KelEngine::Modules::IReloadableSettings*>& SettingsManager::SettingsList()
{
  static const std::vector<KelEngine::Modules::IReloadableSettings*> list = {
      GameConfigConnections::GetInstance(), GameConfigDeviceProfiless::GetInstance(),
      GameConfigParameters::GetInstance(), GameConfigTypeDefines::GetInstance()};
  return list;
}

void SettingsManager::AllSettingsReload()
{
  for (auto* settings : SettingsList()) {
    // A table whose first read failed has no rows and is passed over here.
    if (settings->Count() > 0) settings->ReloadAll();
  }
}

}  // namespace AppSettings
