#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "config/TableFile.h"

namespace KelEngine::Modules {

// Reads the settings tables, each out of an archive of its own, by paths such as "GameConfig/Connection.txt".
class SettingModule {
 public:
  using TablePtr = std::shared_ptr<Table::TableFile<>>;

  // With `useCache` it returns the table that was read last, if there is one. It throws when the table can't
  // be read.
  static TablePtr Get(const std::string& path, bool useCache,
                      const std::function<void(TablePtr)>& callBack = {});
  static std::string LoadSetting(const std::string& path);

 private:
  static std::map<std::string, TablePtr> _tableFilesCache;
};

}  // namespace KelEngine::Modules
