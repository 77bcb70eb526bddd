#pragma once

#include <memory>
#include <string>
#include <vector>

#include "boot/AFlower.h"
#include "engine/loaders/KStaticAssetLoader.h"

namespace Kel {

// The last step: loads the game data and then everything that is needed before the login. The bar shows how
// many parts are loaded.
class InitResourceFlow : public AFlower {
 public:
  Routine DoFlow() override;

 private:
  Routine LoadConfig();
  void StartLoad();
  void CollectLoadCount();
  void LoadAdvance();
  std::shared_ptr<KelEngine::KStaticAssetLoader> AdvaceLoader(const std::string& name);
  void LoadAssetFileCallback(bool isOk, const AssetPtr& resultObj);
  void LoadUI();
  void LoadNPC();
  void LoadMap();
  void LoadEnd();
  void SetProgress(float progress);

  // The other managers are part of the scene.
  static inline std::vector<std::string> PrefabArray = {"XLuaHotfixManager", "TPSpritesManager",
                                                        "BeginnerGuidance", "SFX"};
  int loadPrefabCount = 0, loadPrefabTotalCount = 0;
  std::vector<std::shared_ptr<KelEngine::KStaticAssetLoader>> managers_;
};

}  // namespace Kel
