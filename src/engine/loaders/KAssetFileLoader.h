#pragma once

#include "engine/loaders/KAssetBundleFileLoader.h"

namespace KelEngine {

// Loads the only asset of an archive and keeps the archive open while the asset is used. The path
// "Views/UIMask.prefab.unity3d" names the archive; the asset in it is "uimask.prefab". With the setting
// `IsLoadAssetBundle` off it reads the loose file "Views/UIMask.prefab" of the package instead.
class KAssetFileLoader : public KAbstractResourceLoader {
 public:
  using AssetFileBridgeDelegate = Delegate<void(bool isOk, const AssetPtr& resultObj)>;

  static std::shared_ptr<KAssetFileLoader> Load(const std::string& path,
                                                const AssetFileBridgeDelegate& callback = {},
                                                LoaderMode loaderMode = LoaderMode::Async);
  const AssetPtr& Asset() const { return asset_; }
  std::shared_ptr<Archive> assetBundle() const { return bundleLoader_ ? bundleLoader_->Bundle() : nullptr; }
  float Progress() const override { return bundleLoader_ ? bundleLoader_->Progress() : 0; }

 protected:
  void Init(LoaderMode mode) override;
  void DoDispose() override;

 private:
  void OnBundleLoaded(bool isOk);
  void Take(AssetPtr asset);
  void LetGo();
  std::string AssetName() const;

  std::shared_ptr<KAssetBundleFileLoader> bundleLoader_;
  AssetPtr asset_;
};

}  // namespace KelEngine
