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

// A module of the game that `AppEngine` starts.
class IModuleInitable {
 public:
  virtual ~IModuleInitable() = default;
  virtual Routine Init() = 0;
};

// What the application must offer to `AppEngine`.
class IAppEntry {
 public:
  virtual ~IAppEntry() = default;
  virtual Routine OnBeforeInit() = 0;
  virtual Routine OnGameStart() = 0;
};

// Starts the modules of the game one after another, then the game itself. It also answers the settings of the
// framework; for that no `AppEngine` has to exist.
class AppEngine : public Component {
  REFLECTED
 public:
  static Ref<AppEngine> New(const Ref<Object>& gameObject, IAppEntry* entry,
                            std::vector<IModuleInitable*> modules);
  static Ref<AppEngine> EngineInstance;
  static bool IsDebugBuild;
  static bool IsRootUser;  // whether the program's own folder can be written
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
