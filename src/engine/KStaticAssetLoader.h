#pragma once

#include "engine/KAssetFileLoader.h"

namespace KelEngine {

// A shared asset of any kind, loaded once and kept while somebody holds it: windows, things of the map,
// skeletons.
class KStaticAssetLoader : public KAbstractResourceLoader {
 public:
  static std::shared_ptr<KStaticAssetLoader> Load(const std::string& url,
                                                  KAssetFileLoader::AssetFileBridgeDelegate callback = {},
                                                  LoaderMode loaderMode = LoaderMode::Async);
  AssetPtr TheAsset() const { return file_ ? file_->Asset() : nullptr; }
  float Progress() const override { return file_ ? file_->Progress() : 0; }

 protected:
  void Init(LoaderMode mode) override;
  void DoDispose() override;

 private:
  std::shared_ptr<KAssetFileLoader> file_;
};

}  // namespace KelEngine
