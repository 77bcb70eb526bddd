#pragma once

#include <memory>
#include <string>
#include <vector>

#include "boot/AFlower.h"
#include "engine/KStaticAssetLoader.h"

namespace Kel {

// The last step: loads the game data, and then all that must be there before somebody can log in. The bar
// shows how many of these things are done.
class InitResourceFlow : public AFlower {
 public:
  Routine DoFlow() override;

 private:
  Routine LoadConfig();
  void StartLoad();
  void CollectLoadCount();
  void LoadAdvance();
  std::shared_ptr<KelEngine::KStaticAssetLoader> AdvaceLoader(const std::string& name);
  void LoadEnd();

  int loadPrefabCount = 0, loadPrefabTotalCount = 0;
  std::vector<std::shared_ptr<KelEngine::KStaticAssetLoader>> managers;
};

}  // namespace Kel
