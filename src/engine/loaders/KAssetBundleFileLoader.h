#pragma once

#include "engine/loaders/KAbstractResourceLoader.h"
#include "platform/assets/Archive.h"

namespace KelEngine {

// Opens an archive and all archives that it needs. Each time it looks for a downloaded copy first, then in
// the package.
class KAssetBundleFileLoader : public KAbstractResourceLoader {
 public:
  using Callback = Delegate<void(bool isOk, const std::shared_ptr<Archive>& ab)>;
  using Loaders = std::vector<std::shared_ptr<KAssetBundleFileLoader>>;

  static std::shared_ptr<KAssetBundleFileLoader> Load(const std::string& url, const Callback& callback = {},
                                                      LoaderMode loaderMode = LoaderMode::Async);
  static void ClearData();  // forgets which archives need which, so that the list is read again
  // All archives that this one needs, directly or through others.
  static std::vector<std::string> DependenciesOf(const std::string& url);
  static std::string AssetBundleFormatPath(const std::string& path);
  static std::shared_ptr<Archive> LoadFromFile(const std::string& path);
  static Operation LoadFromFileAsync(const std::string& path, Delegate<void(std::shared_ptr<Archive>)> then);

  const std::shared_ptr<Archive>& Bundle() const { return bundle_; }
  const Loaders& depLoaders() const { return depLoaders_; }
  void DisposeBundle(bool unloadAllLoadedObjects);  // closes the archive although others may still use it

 protected:
  void Init(LoaderMode mode) override;
  void DoDispose() override;

 private:
  static Routine Open(std::shared_ptr<KAssetBundleFileLoader> loader);

  std::shared_ptr<Archive> bundle_;
  Loaders depLoaders_;
};

}  // namespace KelEngine
