#pragma once

#include <vector>

#include "engine/loaders/AppEngine.h"

namespace KelFramework {

class LuaModule;

// Base of the application that the host runs. It gives the host the modules of the game.
class KelGame : public Component, public KelEngine::IAppEntry {
  REFLECTED
 public:
  static Ref<KelGame> Instance;
  KelFramework::LuaModule* LuaModule = nullptr;
  virtual std::vector<KelEngine::IModuleInitable*> CreateModules();

 protected:
  void Awake() override;
};

struct KSFrameworkInfo {
  static constexpr const char* Version = "0.11.119";
};

}  // namespace KelFramework
