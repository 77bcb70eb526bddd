#pragma once

#include "engine/loaders/KTypedAssetLoader.h"

namespace KelEngine {

// A shared asset of any type, loaded once and kept while somebody uses it: windows, things of the map,
// skeletons.
class KStaticAssetLoader : public KTypedAssetLoader {
 public:
  static std::shared_ptr<KStaticAssetLoader> Load(
      const std::string& url, const KAssetFileLoader::AssetFileBridgeDelegate& callback = {},
      LoaderMode loaderMode = LoaderMode::Async);
  AssetPtr TheAsset() const { return file_ ? file_->Asset() : nullptr; }
  std::shared_ptr<Archive> assetBundle() const { return file_ ? file_->assetBundle() : nullptr; }
};

}  // namespace KelEngine
