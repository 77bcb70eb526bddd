#pragma once

#include <functional>
#include <string>

#include "core/basics/KelSingleInstance.h"
#include "platform/base/OrderedMap.h"

namespace Kel {

// The cells of a settings table by key and column.
struct SettingInfoCache {
  std::string tableName;
  OrderedMap<std::string, OrderedMap<std::string, std::string>> contentList;
};

// Keeps whole settings tables by their names, for scripts.
class SettingInfoManager : public KelSingleInstance<SettingInfoManager> {
  REFLECTED
 public:
  void LoadTable(const std::string& name) { LoadTableModule(name, {}); }
  void LoadTableModule(const std::string& name, const Delegate<void()>& callback);
  // For a missing value it returns "not find" and the name.
  std::string GetTableValue(const std::string& tableName, const std::string& key,
                            const std::string& column) const;
  void DisposeTable() { tableDict.clear(); }

 private:
  OrderedMap<std::string, SettingInfoCache> tableDict;
};

}  // namespace Kel
