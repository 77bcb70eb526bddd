#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "config/SettingModule.h"
#include "config/TableRow.h"
#include "platform/base/Event.h"
#include "platform/base/OrderedMap.h"

namespace KelEngine::Modules {

// A settings table that can be read again while the game runs.
class IReloadableSettings {
 public:
  virtual ~IReloadableSettings() = default;
  virtual bool ReloadAll() = 0;  // false, with the fault in the log, when it can't be read
  virtual int Count() const = 0;
};

}  // namespace KelEngine::Modules

// The settings tables of the game. When a table is read again, its rows stay the same objects with new
// values, so pointers to them stay valid.
namespace AppSettings {

// The columns of each row type, in order; the first is the key.
struct GameConfigConnection {
  std::string Id, Value;
  static constexpr const char* file = "GameConfig/Connection.txt";
  std::vector<std::string*> Cells() { return {&Id, &Value}; }
};
struct GameConfigParameter {
  std::string Id, Value;
  static constexpr const char* file = "GameConfig/Parameter.txt";
  std::vector<std::string*> Cells() { return {&Id, &Value}; }
};
struct GameConfigTypeDefine {
  std::string TypeName, Value;
  static constexpr const char* file = "GameConfig/TypeDefine.txt";
  std::vector<std::string*> Cells() { return {&TypeName, &Value}; }
};
struct GameConfigDeviceProfiles {
  std::string DeviceName, GPU_RegexMatchString, GLVersion_RegexMatchString, DeviceCPU_RegexMatchString,
      DeviceModel_RegexMatchString, RenderQuality;
  static constexpr const char* file = "GameConfig/DeviceProfiles.txt";
  std::vector<std::string*> Cells()
  {
    return {&DeviceName,
            &GPU_RegexMatchString,
            &GLVersion_RegexMatchString,
            &DeviceCPU_RegexMatchString,
            &DeviceModel_RegexMatchString,
            &RenderQuality};
  }
};

// What all tables have in common, whatever their rows.
class SettingsTable : public KelEngine::Modules::IReloadableSettings {
 public:
  Event<> OnReload;
  int ReloadCount = 0;

  bool ReloadAll() override;
  bool ReloadAllWithString(const std::string& text);

 protected:
  explicit SettingsTable(const char* file) : file_(file) {}
  // Adds a row if there is none with this key.
  virtual std::vector<std::string*> CellsOf(const std::string& key) = 0;

 private:
  bool Reload(const std::function<KelEngine::Modules::SettingModule::TablePtr()>& read);

  const char* file_;
  std::string fault_;  // the last problem that was logged, so that it is logged only once
};

template <class Row>
class Settings : public SettingsTable {
 public:
  // Reads the table at the first call.
  static Settings* GetInstance()
  {
    static Settings instance;
    if (instance.ReloadCount == 0) instance.ReloadAll();
    return &instance;
  }

  const Row* Get(const std::string& key) const
  {
    const auto* row = rows_.Get(key);
    return row ? row->get() : nullptr;
  }
  std::vector<const Row*> GetAll() const
  {
    std::vector<const Row*> all;
    for (const auto& [key, row] : rows_) all.push_back(row.get());
    return all;
  }
  int Count() const override { return static_cast<int>(rows_.size()); }

 private:
  Settings() : SettingsTable(Row::file) {}
  std::vector<std::string*> CellsOf(const std::string& key) override
  {
    auto& row = rows_[key];
    if (!row) row = std::make_shared<Row>();
    return row->Cells();
  }

  OrderedMap<std::string, std::shared_ptr<Row>> rows_;
};

using GameConfigConnections = Settings<GameConfigConnection>;
using GameConfigParameters = Settings<GameConfigParameter>;
using GameConfigTypeDefines = Settings<GameConfigTypeDefine>;
using GameConfigDeviceProfiless = Settings<GameConfigDeviceProfiles>;

struct SettingsManager {
  static const std::vector<KelEngine::Modules::IReloadableSettings*>& SettingsList();
  static void AllSettingsReload();  // of those tables that have been read
};

}  // namespace AppSettings
