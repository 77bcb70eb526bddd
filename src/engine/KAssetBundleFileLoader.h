#pragma once

#include "engine/KAbstractResourceLoader.h"
#include "platform/assets/Archive.h"

namespace KelEngine {

// Opens an archive together with those that it needs. A downloaded copy wins over the one in the package;
// that is looked up at each opening.
class KAssetBundleFileLoader : public KAbstractResourceLoader {
 public:
  using Callback = Delegate<void(bool isOk, const std::shared_ptr<Archive>& ab)>;
  using Loaders = std::vector<std::shared_ptr<KAssetBundleFileLoader>>;

  static std::shared_ptr<KAssetBundleFileLoader> Load(const std::string& url, const Callback& callback = {},
                                                      LoaderMode loaderMode = LoaderMode::Async);
  static void ClearData();  // the list of what needs what is read anew
  // All archives that one needs, also by way of others.
  static std::vector<std::string> DependenciesOf(const std::string& url);
  static std::string AssetBundleFormatPath(const std::string& path);
  static std::shared_ptr<Archive> LoadFromFile(const std::string& path);
  static Operation LoadFromFileAsync(const std::string& path, Delegate<void(std::shared_ptr<Archive>)> then);

  const std::shared_ptr<Archive>& Bundle() const { return bundle_; }
  const Loaders& depLoaders() const { return depLoaders_; }
  void DisposeBundle(bool unloadAllLoadedObjects);  // closes it before its holders are done

 protected:
  void Init(LoaderMode mode) override;
  void DoDispose() override;

 private:
  static Routine Open(std::shared_ptr<KAssetBundleFileLoader> loader);

  std::shared_ptr<Archive> bundle_;
  Loaders depLoaders_;
};

}  // namespace KelEngine
