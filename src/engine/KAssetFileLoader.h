#pragma once

#include "engine/KAssetBundleFileLoader.h"

namespace KelEngine {

// Loads the one asset of an archive, and keeps the archive open while somebody holds it.
// "Views/UIMask.prefab.unity3d" is the archive of that name, and "uimask.prefab" the asset in it.
class KAssetFileLoader : public KAbstractResourceLoader {
 public:
  using AssetFileBridgeDelegate = Delegate<void(bool isOk, const AssetPtr& resultObj)>;

  static std::shared_ptr<KAssetFileLoader> Load(const std::string& path,
                                                AssetFileBridgeDelegate callback = {},
                                                LoaderMode loaderMode = LoaderMode::Async);
  const AssetPtr& Asset() const { return asset_; }
  float Progress() const override { return bundleLoader_ ? bundleLoader_->Progress() : 0; }

 protected:
  void Init(LoaderMode mode) override;
  void DoDispose() override;

 private:
  static Routine Run(std::shared_ptr<KAssetFileLoader> loader, LoaderMode mode);
  void LetGo();

  std::shared_ptr<KAssetBundleFileLoader> bundleLoader_;
  AssetPtr asset_;
};

}  // namespace KelEngine
