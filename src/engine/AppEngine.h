#pragma once

#include <string>
#include <vector>

#include "config/EngineConfigs.h"
#include "platform/base/Enum.h"
#include "platform/scene/Component.h"

namespace KelEngine {

// Settings of the section "KelEngine".
ENUM(KEngineDefaultConfigs, AssetBundleExt, ProductRelPath, AssetBundleBuildRelPath,
     StreamingBundlesFolderName)

// A part of the game that the host starts.
class IModuleInitable {
 public:
  virtual ~IModuleInitable() = default;
  virtual Routine Init() = 0;
};

// What the host asks of the application that it runs.
class IAppEntry {
 public:
  virtual ~IAppEntry() = default;
  virtual Routine OnBeforeInit() = 0;
  virtual Routine OnGameStart() = 0;
};

// The small host of the game: starts its modules one after another, then the game. It also answers the
// framework's own configuration, with or without a host.
class AppEngine : public Component {
  REFLECTED
 public:
  static Ref<AppEngine> New(const Ref<Object>& gameObject, IAppEntry* entry,
                            std::vector<IModuleInitable*> modules);
  static Ref<AppEngine> EngineInstance;
  static bool IsDebugBuild;
  static bool IsRootUser;  // the program's own folder can be written
  bool IsInited = false;

  static std::string GetConfig(const std::string& section, const std::string& key, bool throwError = true)
  {
    return EngineConfigs::Preload().GetConfig(section, key, throwError);
  }
  static std::string GetConfig(KEngineDefaultConfigs key) { return GetConfig("KelEngine", EnumName(key)); }
  static const EngineConfigs& PreloadConfigs(bool forceReload) { return EngineConfigs::Preload(forceReload); }

 protected:
  void Awake() override;

 private:
  Routine DoInit();
  static Routine DoInitModules(std::vector<IModuleInitable*> modules);  // one after another

  IAppEntry* AppEntry = nullptr;
  std::vector<IModuleInitable*> GameModules;
};

}  // namespace KelEngine
